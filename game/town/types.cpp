#include "base/Type.h"

namespace rooms {

void town(engine::TypeList& types) {
    types.Module("game");
}

}  // namespace rooms
