#include "base/Type.h"

namespace rooms {

void ui(engine::TypeList&) {}

}  // namespace rooms
