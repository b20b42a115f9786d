#include "citymap/ShowTipsByAStarMap.h"

#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "citymap/ShowTipsMap.h"
#include "physics/Physics.h"

namespace police {

void ShowTipsByAStarMap::Describe(Type<ShowTipsByAStarMap>& type) {
    type.Needs("TipPath", &ShowTipsByAStarMap::TipPath);
    type.Field("twoTipsDis", &ShowTipsByAStarMap::twoTipsDis);
}

void ShowTipsByAStarMap::OnFirstFrame() { aStar = Get<AStarMap>(); }

void ShowTipsByAStarMap::Clear() {
    StopRoutines();
    for (const auto& effect : pathEffectList)
        if (effect) effect->Destroy();
    pathEffectList.clear();
}

void ShowTipsByAStarMap::OnFrame() {
    for (size_t i = 0; i < pathEffectList.size(); i++) {
        const Ref<Object> piece = pathEffectList[i];
        piece->SetActive(ControlMap::mapState == MapState::Idle && IsAhead(i));    // in close-ups, it would lie before the characters
        for (const auto& stone : piece->Child("石头")->Children()) stone->SetActive(AheadOfCar(*piece, stone->Position()) > 0);
    }
}

float ShowTipsByAStarMap::AheadOfCar(const Object& piece, Vec3 place) const {
    return glm::dot(place - aStar->Tavik->Position(), -piece.Forward());
}

Vec3 ShowTipsByAStarMap::End(size_t number) const {
    if (number + 1 < pathEffectList.size()) return pathEffectList[number + 1]->Position();    // may be round a corner
    return pathEffectList[number]->Position() - pathEffectList[number]->Forward() * twoTipsDis;
}

bool ShowTipsByAStarMap::IsAhead(size_t number) const {
    constexpr float Near = 1;    // metres: an end so near may lie beside the car
    return AheadOfCar(*pathEffectList[number], End(number)) > Near;
}

Vec3 ShowTipsByAStarMap::Ahead(Vec3 goal) const {
    for (size_t i = 0; i < pathEffectList.size(); i++)
        if (IsAhead(i)) return End(i);
    return goal;
}

void ShowTipsByAStarMap::ShowTips(bool isUseSpecial) {
    Clear();
    if (!isUseSpecial || !ShowSpecialTips()) aStar->GetRoad([this](auto roads) { tips(std::move(roads)); });
}

void ShowTipsByAStarMap::ShowTips(Vec3 target) {
    Clear();
    if (!ShowSpecialTips()) aStar->GetRoad([this](auto roads) { tips(std::move(roads)); }, target);
}

bool ShowTipsByAStarMap::ShowSpecialTips() {
    Vec3 car = aStar->Tavik->Position();
    bool isSpecial = car.z > 11 && car.z < 19 && car.x > -5 && car.x < 6.5f;
    if (!isSpecial || ShowTipsMap::Instance()->bubble_sort().size() < 2) return false;
    ShowTipsMap::Instance()->ShowTip();
    return true;
}

std::vector<Vec3> ShowTipsByAStarMap::WayAhead(std::vector<Ref<Object>> roadList) const {
    std::ranges::reverse(roadList);
    // Keep only the corners.
    std::vector<Vec3> way;
    for (size_t i = 0; i < roadList.size(); i++) {
        if (i > 0 && i + 1 < roadList.size()) {
            auto before = AStarMap::GetPointOfRoad(*roadList[i - 1]), after = AStarMap::GetPointOfRoad(*roadList[i + 1]);
            if (before.first == after.first || before.second == after.second) continue;
        }
        way.push_back(roadList[i]->Position());
    }
    if (way.empty()) return {};

    // Start beside the car, in the middle of the road.
    Vec3 car = aStar->Tavik->Position(), first = way.front();
    bool alongX = std::abs(car.x - first.x) > std::abs(car.z - first.z);
    Vec3 entry = alongX ? Vec3(car.x, first.y, first.z) : Vec3(first.x, first.y, car.z);
    auto liesBetween = [](Vec3 point, Vec3 from, Vec3 to) {
        return glm::distance(from, point) + glm::distance(to, point) <= glm::distance(from, to) + 1;
    };
    if (way.size() > 1 && liesBetween(entry, first, way[1])) way.front() = entry;
    else way.insert(way.begin(), entry);
    const Vec3 goal = ReporterMap::OfVisit()->endPoint->Position();
    way.push_back(goal);

    std::vector<Vec3> samples;
    for (size_t i = 1; i < way.size(); i++) {
        Vec3 from = way[i - 1], ahead = Normalized(way[i] - from);
        int count = int(glm::distance(from, way[i]) / twoTipsDis);
        for (int k = 0; k < count; k++) samples.push_back(from + ahead * (twoTipsDis * float(k)));
    }
    if (samples.size() <= 2) {    // the goal is near: the last corners, but none beyond the goal
        if (size_t last = way.size() - 2; last > 0 && liesBetween(goal, way[last - 1], way[last])) way.erase(way.begin() + int(last));
        return way;
    }
    if (glm::distance(samples[0], car) < 3) samples.erase(samples.begin());
    return samples;
}

void ShowTipsByAStarMap::tips(std::vector<Ref<Object>> roadList) { Start(Create(WayAhead(std::move(roadList)))); }

// Moves a point down or up to the road. Returns true on a slope.
static bool RayUp(Vec3& point) {
    bool slope = false;
    for (const RayHit& hit : RaycastAll({point + Vec3(0, 10, 0), {0, -1, 0}}, 555)) {
        if (hit.collider->object->name.find("dao") == std::string::npos) continue;
        point = hit.point + Vec3(0, 0.1f, 0);
        slope |= hit.normal.y < 0.9f;
    }
    return slope;
}

Routine ShowTipsByAStarMap::Create(std::vector<Vec3> pathVector3s) {
    for (size_t i = 0, shown = 0; i + 1 < pathVector3s.size() && shown < 2; i++) {
        Vec3 here = pathVector3s[i], next = pathVector3s[i + 1];
        if (RayUp(here) != RayUp(next)) continue;    // the piece would lie across the edge of a ramp
        Put(*TipPath, here, next);
        shown++;
        co_await GameSeconds(0.1);
    }
}

void ShowTipsByAStarMap::Put(const Template& piece, Vec3 here, Vec3 next) {
    Ref<Object> tip = piece.Make();
    tip->SetPosition(here);
    tip->SetRotation(LookRotation(here - next));
    pathEffectList.push_back(tip);
}

}  // namespace police
