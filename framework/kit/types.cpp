#include "kit/ScreenDebug.h"
#include "kit/VelmoWindow.h"

namespace rooms {

void kit(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<VelmoWindow>();
    types.Add<ScreenDebug>();
}

}  // namespace rooms
