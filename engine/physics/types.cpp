#include "base/Type.h"

namespace rooms {

void physics(engine::TypeList&) {}

}  // namespace rooms
