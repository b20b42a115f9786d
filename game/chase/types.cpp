#include "base/Type.h"

namespace rooms {

void chase(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
