#include "base/Type.h"

namespace rooms {

void account(engine::TypeList& types) {
    types.Module("game");
}

}  // namespace rooms
