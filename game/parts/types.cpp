#include "parts/AnimationStateMachine.h"
#include "parts/Effects.h"
#include "parts/FixArText.h"
#include "parts/HideInCases.h"
#include "parts/LightbeamSettings.h"
#include "parts/LineRenderer.h"
#include "parts/NumericCountdown.h"
#include "parts/PausePanel.h"
#include "parts/SceneLoader.h"
#include "parts/Screens.h"
#include "parts/Timed.h"
#include "parts/VELMOShaderData.h"
#include "parts/ZRKTTweens.h"

namespace rooms {

void parts(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<SceneLoader>();
    types.Add<ControlUV>();
    types.Add<UV_Animation_N>();
    types.Add<UV_Animation>();
    types.Add<NumericCountdown>();
    types.Add<PauseState>();
    types.Add<PausePanel>();
    types.Add<EffectPlay>();
    types.Add<AnimationPlay>();
    types.Add<AudoHideEffect>();
    types.Add<AnimationStateMachine>();
    types.Add<BackgroudCamera>();
    types.Add<CameraScaleToAspectController>();
    types.Add<UIScaleController>();
    types.Add<UIScaleAdapter>();
    types.Add<FixArText>();
    types.Add<HideInCases>();
    types.Add<LightbeamSettings>();
    types.Add<SimpleCameraManager>();
    types.Add<VELMOShaderData>();
    types.Add<LineRenderer>();
    types.Add<ZRKTTweenPosition>();
    types.Add<ZRKTTweenWorldPosition>();
    types.Add<ZRKTTweenRotation>();
    types.Add<ZRKTTweenWorldRotation>();
    types.Add<ZRKTTweenScale>();
    types.Add<ZRKTTweenUIAnchoredPosition>();
    types.Add<ZRKTTweenUICanvasGroup>();
    types.Add<ZRKTTweenCameraFieldOfView>();
    types.Add<ZRKTTweenCameraSize>();
    types.Add<ZRKTTweenColor>();
    types.Add<ZRKTTweenMaterialColorAlpha>();
    types.Add<ZRKTTweenUV>();
    types.Add<timed::Delay>();
    types.Add<timed::DelayToEnable>();
    types.Add<timed::Destroy>();
}

}  // namespace rooms
