#include "bridge/Switches.h"

namespace rooms {

void bridge(engine::TypeList& types) {
    types.Module("product");
    types.Add<quillo::QLProductSwitches>();
}

}  // namespace rooms
