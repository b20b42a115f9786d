#include "base/Type.h"
#include "traffic/ControlUITraffic.h"
#include "traffic/GPoolManger.h"
#include "traffic/TrafficGameControl.h"
#include "traffic/TrafficLevelSeleteTest.h"
#include "traffic/TrafficProps.h"
#include "traffic/TrafficStory.h"
#include "traffic/VirtualLineTraffic.h"

namespace rooms {

void traffic(engine::TypeList& types) {
    using namespace police;
    types.Module("game");
    types.Add<Brigde>();
    types.Add<CarHitWaterTraffic>();
    types.Add<CarTriggerTraffic>();
    types.Add<ControlUITraffic>();
    types.Add<CreateTipsRoadTraffic>();
    types.Add<DragCarTraffic>();
    types.Add<DragSmallCar>();
    types.Add<GameDataTraffic>();
    types.Add<InitCarColorTraffic>();
    types.Add<LineDrawerControl>();
    types.Add<LostSliderTraffic>();
    types.Add<LoveSliderTraffic>();
    types.Add<ObstacleChangeAlpha>();
    types.Add<OnCarTriggerRoadTips>();
    types.Add<PathCalculate>();
    types.Add<PathEndTraffic>();
    types.Add<PathStartTraffic>();
    types.Add<StoryControlTraffic>();
    types.Add<PlumpText>();
    types.Add<RoadStart>();
    types.Add<SuccessUITraffic>();
    types.Add<TeacherTraffic>();
    types.Add<TimeBarTraffic>();
    types.Add<TrafficGameControl>();
    types.Add<TrafficLevelSeleteTest>();
    types.Add<TruckRotaTraffic>();
    types.Add<VirtualLineTraffic>();
    types.Add<GPoolManger>();
}

}  // namespace rooms
