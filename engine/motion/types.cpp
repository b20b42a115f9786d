#include "base/Type.h"

namespace rooms {

void motion(engine::TypeList&) {}

}  // namespace rooms
