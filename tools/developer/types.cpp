#include "base/Type.h"

namespace rooms {

void developer(engine::TypeList& types) {
    types.Module("game");
}

}  // namespace rooms
