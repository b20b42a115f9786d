#include "base/Type.h"

namespace rooms {

void device(engine::TypeList&) {}

}  // namespace rooms
