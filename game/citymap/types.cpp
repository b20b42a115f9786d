#include "citymap/AStarMap.h"
#include "citymap/CameraMap.h"
#include "citymap/ControlMap.h"
#include "citymap/JoystackCcMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/ShowTipsMap.h"
#include "citymap/TavikControlMap.h"
#include "citymap/TeacherMap.h"

namespace rooms {

void citymap(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<AStarBlockMap>();
    types.Add<AStarMap>();
    types.Add<BaseMoveToMap>();
    types.Add<CameraFollowMap>();
    types.Add<CameraMap>();
    types.Add<CameraRayHideMap>();
    types.Add<CarControlMap>();
    types.Add<ControlMap>();
    types.Add<IdleCarPosiMap>();
    types.Add<JoystackCcMap>();
    types.Add<OnSceneManage>();
    types.Add<OnTriggerMap>();
    types.Add<PlayerControlMap>();
    types.Add<PlayerMoveMap>();
    types.Add<PointOfRoadMap>();
    types.Add<ReporterMannageMap>();
    types.Add<ReporterMap>();
    types.Add<RoadTipsMap>();
    types.Add<ShowTipsByAStarMap>();
    types.Add<ShowTipsMap>();
    types.Add<TavikControlMap>();
    types.Add<TavikShadowMap>();
    types.Add<TeacherMap>();
    types.Add<TipsTriggerMap>();
    types.Add<UIControlMap>();
}

}  // namespace rooms
