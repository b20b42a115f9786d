#include "base/Type.h"

namespace rooms {

void securitycheck(engine::TypeList& types) { types.Module("game"); }

}  // namespace rooms
