#include "station/CallBubble.h"
#include "station/Dressed.h"
#include "station/GoogleChannelBack.h"
#include "station/PhoneRoom.h"
#include "station/WallDisplay.h"

namespace rooms {

void station(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<BreakDialog>();
    types.Add<CameraPhone>();
    types.Add<ChooseCasePhone>();
    types.Add<ClickPhone>();
    types.Add<ClickTavikPhone>();
    types.Add<ClothsDataConfig>();
    types.Add<DialogPhone>();
    types.Add<DressedCloths>();
    types.Add<GoogleChannelBack>();
    types.Add<MapControlPhone>();
    types.Add<MapTipsEffectPhone>();
    types.Add<NPCPhone>();
    types.Add<TavikControlPhone>();
    types.Add<TavikDress>();
    types.Add<TavikDresss>();
    types.Add<TeacherPhone>();
    types.Add<UIControlPhone>();
}

}  // namespace rooms
