#include "citymap/ShowTipsMap.h"

#include "citymap/ControlMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"

namespace police {

void ShowTipsMap::Describe(Type<ShowTipsMap>& type) {
    type.Needs("TipPath", &ShowTipsMap::TipPath);
    type.Needs("roadOfCase", &ShowTipsMap::roadOfCase);
    type.Field("pointNumber", &ShowTipsMap::pointNumber);
}

void ShowTipsMap::OnCreated() {
    Singleton::OnCreated();
    CaseType now = ControlMap::Instance()->caseType();
    bool second = now == CaseType::Rob || now == CaseType::LostPet || now == CaseType::None;
    roadOfCase.at(second ? 0 : 1)->Destroy();
}

void ShowTipsMap::OnFirstFrame() {
    for (const auto& group : object->Children()) {
        if (group->IsEnding() || !group->ActiveSelf()) continue;
        Road road;
        for (const auto& point : group->Children()) road.push_back(point->Position());
        if (!road.empty()) preList.push_back(road);
    }
}

std::vector<ShowTipsMap::Place> ShowTipsMap::Nearest() const {
    Vec3 car = TavikControlMap::Instance()->object->Position();
    auto distance = [&](Place place) { return glm::distance(preList[place.road][place.point], car); };
    std::vector<Place> nearest;
    for (size_t road = 0; road < preList.size(); road++) {
        Place best{road, 0};
        for (size_t point = 1; point < preList[road].size(); point++)
            if (distance({road, point}) < distance(best)) best.point = point;
        nearest.push_back(best);
    }
    std::ranges::stable_sort(nearest, {}, distance);
    return nearest;
}

std::vector<Vec3> ShowTipsMap::bubble_sort() {
    std::vector<Vec3> points;
    bool first = true;
    for (Place place : Nearest()) {
        const Road& road = preList[place.road];
        for (size_t i = place.point + (first ? 1 : 0); i < road.size() && int(points.size()) < pointNumber; i++)
            points.push_back(road[i]);
        first = false;
        if (int(points.size()) >= pointNumber || (!points.empty() && Same(points.back(), preList[0].back()))) break;
    }
    return points;
}

Vec3 ShowTipsMap::GetBackPos(int backIndex) {
    for (Place place : Nearest())
        if (place.road == 0) return preList[0][size_t(std::max(int(place.point) - backIndex, 0))];
    return Vec3(0);
}

void ShowTipsMap::ShowTip() {
    if (ControlMap::mapState == MapState::Idle) Start(ShowTipPoint());
}

Routine ShowTipsMap::ShowTipPoint() {
    const std::vector<Vec3> points = bubble_sort();
    for (size_t i = 0; i + 1 < points.size(); i++) {
        ShowTipsByAStarMap::Instance()->Put(*TipPath, points[i], points[i + 1]);
        co_await GameSeconds(1);
    }
}

}  // namespace police
