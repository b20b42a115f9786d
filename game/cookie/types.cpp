#include "base/Type.h"

namespace rooms {

void cookie(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
