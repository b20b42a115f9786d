/*
 * Enters the classes of this folder in the type list that the caller hands over, so that the
 * engine knows them by type. The function is a plain sequence without conditions, and each class
 * needs its header included above as well as a line of its own. Helpers with only static members,
 * such as ConfigData and Utility, are not entered.
 */
#include "foundation/AnimationStateMachine.h"
#include "foundation/BannerUtility.h"
#include "foundation/CaseMemory.h"
#include "foundation/ControlMaskDiving.h"
#include "foundation/DragRota.h"
#include "foundation/EffectCloths.h"
#include "foundation/Effects.h"
#include "foundation/InputBases.h"
#include "foundation/LineRenderer.h"
#include "foundation/PausePanel.h"
#include "foundation/SceneLoader.h"
#include "foundation/Shadows.h"
#include "foundation/SoundManager.h"
#include "foundation/SmallThings.h"
#include "foundation/Timed.h"
#include "foundation/TownTables.h"
#include "foundation/VELMOShaderData.h"
#include "foundation/WideScreens.h"
#include "foundation/ZRKTTweens.h"

namespace rooms {

void foundation(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<DataManage>();
    types.Add<BannerUtility>();
    types.Add<CluesDataConfig>();
    types.Add<KeepScreen>();
    types.Add<SoundManager>();
    types.Add<PlayBGM>();
    types.Add<PlayVictorySound>();
    types.Add<PlaySoundOfEnd>();
    types.Add<PlayIntervalSound>();
    types.Add<ClickUISound>();
    types.Add<EnterNative>();
    types.Add<AppContrplBgMusic>();
    types.Add<SceneLoader>();
    types.Add<ControlUV>();
    types.Add<UV_Animation_N>();
    types.Add<UV_Animation>();
    types.Add<EffectCloths>();
    types.Add<EventTriggerListener>();
    types.Add<BaseClick>();
    types.Add<BaseDrag>();
    types.Add<BaseDragDirection>();
    types.Add<DragRota>();
    types.Add<NumericCountdown>();
    types.Add<PauseState>();
    types.Add<PausePanel>();
    types.Add<ControlMaskDiving>();
    types.Add<EffectPlay>();
    types.Add<AnimationPlay>();
    types.Add<AudoHideEffect>();
    types.Add<AnimationStateMachine>();
    types.Add<BackgroudCamera>();
    types.Add<CameraScaleToAspectController>();
    // The type named in a table's file, such as "MainTaskConfigData", is one of these classes.
    // Their rows, such as TaskConfigItem, have no line here, as they are reached through the
    // fields that the tables describe. RecordTest adds the same two by itself, so a table that it
    // is to read must be added there too.
    types.Add<MainTaskConfigData>();
    types.Add<PlaceUnlockConfigData>();
    types.Add<TavikShadow>();
    types.Add<FollowerShadow>();
    types.Add<LockShadow>();
    types.Add<ButtonScaleUGUI>();
    types.Add<UIScaleController>();
    types.Add<UIScaleAdapter>();
    types.Add<FixArText>();
    types.Add<OnTriggerEvent>();
    types.Add<DynamicMeshCollider>();
    types.Add<GPoolManger>();
    types.Add<NimsaCloth>();
    types.Add<NumTags>();
    types.Add<LightbeamSettings>();
    types.Add<SimpleCameraManager>();
    types.Add<UseGravity>();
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
    // These keep their namespace in front, since names as general as Delay and Destroy could
    // easily mean something else.
    types.Add<timed::Delay>();
    types.Add<timed::DelayToEnable>();
    types.Add<timed::Destroy>();
}

}  // namespace rooms
