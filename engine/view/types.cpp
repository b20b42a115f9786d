#include "base/Type.h"

namespace rooms {

void view(engine::TypeList&) {}

}  // namespace rooms
