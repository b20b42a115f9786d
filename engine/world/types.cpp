/*
 * Adds five engine types to the type list that the caller passes in.
 */
#include "world/SpawnPool.h"

namespace rooms {

void world(engine::TypeList& types) {
    types.Add<engine::Component>();
    types.Add<engine::Template>();
    types.Add<engine::Table>();
    types.Add<engine::TextFile>();
    types.Add<engine::SpawnPool>();
}

}  // namespace rooms
