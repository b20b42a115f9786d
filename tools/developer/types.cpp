/*
 * Registers DownloadRehearsal with the engine's type list, in the module "game".
 */
#include "developer/DownloadRehearsal.h"

namespace rooms {

void developer(engine::TypeList& types) {
    types.Module("game");
    types.Add<::developer::DownloadRehearsal>();
}

}  // namespace rooms
