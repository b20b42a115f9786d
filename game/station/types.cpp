#include "station/Dressed.h"

namespace rooms {

void station(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<ClothsDataConfig>();
    types.Add<DressedCloths>();
    types.Add<TavikDress>();
    types.Add<TavikDresss>();
}

}  // namespace rooms
