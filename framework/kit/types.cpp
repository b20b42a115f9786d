#include "kit/AntiSpamClicker.h"
#include "kit/SceneBehaviours.h"
#include "kit/SceneObjectLookAt.h"
#include "kit/ScreenDebug.h"
#include "kit/VelmoWindow.h"

namespace rooms {

void kit(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AnimationLock>();
    types.Add<AntiSpamClicker>();
    types.Add<AntiSpamClicker3D>();
    types.Add<ButtonEvent>();
    types.Add<Reminder>();
    types.Add<SceneObjectLookAt>();
    types.Add<ScreenDebug>();
    types.Add<SmartParticleFx>();
    types.Add<UIScreenBoundary>();
    types.Add<VelmoWindow>();
}

}  // namespace rooms
