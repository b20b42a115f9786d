#include "base/Type.h"

namespace rooms {

void monitor(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
