#include "base/Type.h"

namespace rooms {

void ads(engine::TypeList& types) {
    types.Module("game");
}

}  // namespace rooms
