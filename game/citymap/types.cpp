#include "citymap/AStarMap.h"
#include "citymap/Arrivals.h"
#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/Doors.h"
#include "citymap/JoystackCcMap.h"
#include "citymap/MapProps.h"
#include "citymap/NpcControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/Reporters.h"
#include "citymap/RoadBlockMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/ShowTipsMap.h"
#include "citymap/Stories.h"
#include "citymap/TavikControlMap.h"
#include "citymap/TeacherMap.h"
#include "citymap/roadTips.h"

namespace rooms {

void citymap(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<AStarBlockMap>();
    types.Add<AStarMap>();
    types.Add<BankDoorMap>();
    types.Add<BaseMoveToMap>();
    types.Add<BirdMap>();
    types.Add<CameraFollowMap>();
    types.Add<CameraMap>();
    types.Add<CameraRayHideMap>();
    types.Add<CarControlMap>();
    types.Add<ClickBoatMap>();
    types.Add<CluesMap>();
    types.Add<ControlMap>();
    types.Add<DoorMap>();
    types.Add<EffectPosiMap>();
    types.Add<IdleCarPosiMap>();
    types.Add<JoystackCcMap>();
    types.Add<LoseEventInMap>();
    types.Add<LosePetOver>();
    types.Add<LoseStation>();
    types.Add<LosthingsAnimaMap>();
    types.Add<LosthingsMap>();
    types.Add<LostInitMap>();
    types.Add<MoveCarMap>();
    types.Add<NimsaMap>();
    types.Add<NpcControlMap>();
    types.Add<NpcPatrol>();
    types.Add<OnSceneManage>();
    types.Add<OnTriggerMap>();
    types.Add<OpenDoor>();
    types.Add<OpenHeMaDoor>();
    types.Add<PlayerControlMap>();
    types.Add<PlayerMoveMap>();
    types.Add<PlayNPCSoundMap>();
    types.Add<PointOfRoadMap>();
    types.Add<ReporterMannageMap>();
    types.Add<ReporterMap>();
    types.Add<RoadBlockMap>();
    types.Add<RoadTipsMap>();
    types.Add<RobMap>();
    types.Add<RotaMinitorMap>();
    types.Add<Rotate>();
    types.Add<ShowTipsByAStarMap>();
    types.Add<ShowTipsMap>();
    types.Add<SpawnLose>();
    types.Add<SpawnLoseThings>();
    types.Add<StationEvent>();
    types.Add<StealCompleteStory>();
    types.Add<StepAside>();
    types.Add<StoryMap>();
    types.Add<TavikControlMap>();
    types.Add<TavikMoveToLosthingsMap>();
    types.Add<TavikMoveToPet>();
    types.Add<TavikMoveToRoblMap>();
    types.Add<TavikMoveToStealMap>();
    types.Add<TavikMoveToTrifficlMap>();
    types.Add<TavikShadowMap>();
    types.Add<TeacherMap>();
    types.Add<ThinkOfLostMap>();
    types.Add<TipsRotaForCarMap>();
    types.Add<TipsTriggerMap>();
    types.Add<TreeMap>();
    types.Add<TrifficCompleteMap>();
    types.Add<TrifficMap>();
    types.Add<UIControlMap>();
    types.Add<WoodHouseDoorMap>();
    types.Add<roadTips>();
}

}  // namespace rooms
