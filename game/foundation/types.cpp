#include "foundation/EffectCloths.h"
#include "foundation/InputBases.h"
#include "foundation/SceneLoader.h"
#include "foundation/SoundManager.h"

namespace rooms {

void foundation(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<DataManage>();
    types.Add<SoundManager>();
    types.Add<PlayBGM>();
    types.Add<ClickUISound>();
    types.Add<EnterNative>();
    types.Add<AppContrplBgMusic>();
    types.Add<SceneLoader>();
    types.Add<ControlUV>();
    types.Add<UV_Animation_N>();
    types.Add<EffectCloths>();
    types.Add<EventTriggerListener>();
    types.Add<BaseClick>();
    types.Add<BaseDrag>();
}

}  // namespace rooms
