#include "base/Type.h"

namespace rooms {

void woodcabin(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
