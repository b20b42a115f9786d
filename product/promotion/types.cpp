#include "base/Type.h"

namespace rooms {

void promotion(engine::TypeList& types) {
    types.Module("game");
}

}  // namespace rooms
