#include "station/DragCloths.h"
#include "station/Dressed.h"
#include "station/Dressing.h"

namespace rooms {

void station(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<ClickTavikCloths>();
    types.Add<ClothsDataConfig>();
    types.Add<DragCloths>();
    types.Add<DressedCloths>();
    types.Add<EnableYiJiaCloths>();
    types.Add<HideTavikMesh>();
    types.Add<SetShaderQueue>();
    types.Add<ShakeCloths>();
    types.Add<TavikControlCloths>();
    types.Add<TavikDress>();
    types.Add<TavikDresss>();
    types.Add<TeacherCloths>();
}

}  // namespace rooms
