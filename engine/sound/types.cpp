#include "base/Type.h"

namespace rooms {

void sound(engine::TypeList&) {}

}  // namespace rooms
