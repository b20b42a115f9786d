#include "base/Type.h"

namespace rooms {

void lostway(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
