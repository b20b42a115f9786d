#include "base/Type.h"

namespace rooms {

void traffic(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
