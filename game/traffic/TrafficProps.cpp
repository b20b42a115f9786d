#include "traffic/TrafficProps.h"

#include <algorithm>

#include "traffic/TrafficGameControl.h"

namespace police {

void Brigde::Describe(Type<Brigde>& type) {
    type.Needs("startPoint", &Brigde::startPoint);
    type.Needs("endPoint", &Brigde::endPoint);
}

void ObstacleChangeAlpha::Describe(Type<ObstacleChangeAlpha>& type) {
    type.Field("minDis", &ObstacleChangeAlpha::minDis);
    type.Needs("render", &ObstacleChangeAlpha::render);
}

void ObstacleChangeAlpha::OnFirstFrame() {
    Ref<TrafficGameControl> game = TrafficGameControl::Instance();
    game->OnCarMoveAction.Add<&ObstacleChangeAlpha::CheckDis>(this);
    game->OnCarMoveAddPathOverAction.Add<&ObstacleChangeAlpha::OnCarMoveExit>(this);
}

void ObstacleChangeAlpha::CheckDis(std::vector<Vec3> path, Ref<Object> car) {
    Vec3 place = object->Position();
    if (std::ranges::none_of(path, [&](Vec3 point) { return glm::distance(point, place) < minDis; })) return;
    list.push_back(car);
    DebugBuild::Log("path" + std::to_string(list.size()));
    render->SetEnabled(false);
}

void ObstacleChangeAlpha::OnCarMoveExit(Ref<Object> car) {
    if (std::ranges::find(list, car) == list.end()) return;
    DebugBuild::Log(std::to_string(list.size()));
    std::erase(list, car);
    if (list.empty()) render->SetEnabled(true);
}

void CarHitWaterTraffic::Describe(Type<CarHitWaterTraffic>& type) {
    type.Needs("waterEffect", &CarHitWaterTraffic::waterEffect);
}

void CarHitWaterTraffic::OnTriggerEnter(Collider& other) {
    Ref<Object> splash = waterEffect->Clone();
    splash->SetPosition(other.object->Position());
    splash->SetActive(true);
    splash->Destroy(GameSeconds(5));
}

}  // namespace police
