#include "device/Phone.h"

namespace rooms {

void device(engine::TypeList& types) { types.Add<engine::Phone>(); }

}  // namespace rooms
