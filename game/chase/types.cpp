#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "chase/ParkourProgress.h"
#include "chase/ParkourRoad.h"
#include "chase/ParkourStartAnimation.h"

namespace rooms {

void chase(engine::TypeList& types) {
    using namespace police::chase;
    types.Module("game");
    types.Add<ColliderTrigger>();
    types.Add<BaseObsTrigger>();
    types.Add<AutoDisbale>();
    types.Add<HighBar>();
    types.Add<APlayerAnimator>();
    types.Add<ScreenFiTo2>();
    types.Add<ScreenFiTo>();
    types.Add<StartStageManager>();
    types.Add<CharVoiceManage>();
    types.Add<CharVoiceManager>();
    types.Add<CameraManafer>();
    types.Add<ParkourCameraController>();
    types.Add<ParkourUIManager>();
    types.Add<ParkourGameController>();
    types.Add<ParkourInputManager>();
    types.Add<ParkourPlayerAnimationHash>();
    types.Add<ParkourPlayerAnimatorController>();
    types.Add<ParkourPlayerController>();
    types.Add<KeyValue>();
    types.Add<KeyValueConfigure>();
    types.Add<DataController>();
    types.Add<ParkourObstacleGroup>();
    types.Add<ParkourObstacleCreator>();
    types.Add<ParkourRoadScript>();
    types.Add<ParkourRoadCreator>();
    types.Add<ParkourObstacle>();
    types.Add<AddForceEffect>();
    types.Add<AddDisEffect>();
    types.Add<AddDisappear>();
    types.Add<AddDefence>();
    types.Add<AddExplosion>();
    types.Add<ParkourWord>();
    types.Add<RobSpeedUp>();
    types.Add<GuildCollider>();
    types.Add<BaseBuff>();
    types.Add<BuffSystem>();
    types.Add<Defend>();
    types.Add<SpeedBuff>();
    types.Add<SubDefend>();
    types.Add<DefendBuff>();
    types.Add<CommonBuff>();
    types.Add<ParkourGuideScript>();
    types.Add<ParkourGuideObstacleGroup>();
    types.Add<Player>();
    types.Add<GRob>();
    types.Add<FPlayer>();
    types.Add<PlayerSuceed>();
    types.Add<BaseState>();
    types.Add<SubStateOne>();
    types.Add<CutSceneManager>();
    types.Add<ParkourStartAnimationHash>();
    types.Add<ParkourStartAnimationAnimationController>();
    types.Add<ParkourStartAnimationWord>();
    types.Add<ParkourStartAnimationManager>();
    types.Add<ParkourProgressItem>();
    types.Add<ParkourProgressUI>();
}

}  // namespace rooms
