#include "citymap/AStarMap.h"

#include "base/Text.h"
#include "citymap/ShowTipsByAStarMap.h"

namespace police {

void AStarMap::Describe(Type<AStarMap>& type) {
    type.Needs("childTrans", &AStarMap::childTrans);
    type.Needs("Tavik", &AStarMap::Tavik);
}

RoadGrid::Cell AStarMap::GetPointOfRoad(const Object& point) {
    std::vector<std::string> parts = Split(point.name, ',');
    int64_t i = 0, j = 0;
    ParseNumber(parts.at(0), i);
    ParseNumber(parts.at(1), j);
    return {int(i), int(j)};
}

void AStarMap::OnFirstFrame() {
    for (const auto& child : childTrans->Children()) {
        std::vector<RoadGrid::Cell> onlyTo;
        if (Ref<PointOfRoadMap> point = child->Get<PointOfRoadMap>())
            for (const auto& next : point->canMovePoint) onlyTo.push_back(GetPointOfRoad(*next));
        grid.Add(GetPointOfRoad(*child), onlyTo);
    }
}

RoadGrid::Cell AStarMap::nearlyObj(Vec3 target) const {
    auto distance = [&](const auto& cell) { return glm::distance(cell->Position(), target); };
    return GetPointOfRoad(**std::ranges::min_element(childTrans->Children(), {}, distance));
}

void AStarMap::GetRoad(std::function<void(Roads)> onComplete, Vec3 target) {
    targetPoint = target;
    GetRoad(std::move(onComplete));
}

void AStarMap::GetRoad(std::function<void(Roads)> onComplete) {
    StopRoutines();
    if (targetPoint || ReporterMap::OfVisit()) Start(go(std::move(onComplete)));
}

Routine AStarMap::go(std::function<void(Roads)> onComplete) {
    constexpr int AFrame = 60, Most = 120;    // cells: a search takes two frames at most
    const RoadGrid::Cell goal = nearlyObj(targetPoint ? *targetPoint : ReporterMap::OfVisit()->endPoint->Position());
    RoadSearch search(grid, nearlyObj(Tavik->Position()), goal);
    for (int cells = 1; search.Step() && cells < Most; cells++)
        if (cells % AFrame == 0) co_await NextFrame();
    Roads roads;
    const std::vector<RoadGrid::Cell> route = search.Route();
    if (route.empty() || route.front() != goal) DebugBuild::Log("错误的寻路,暂停");
    for (auto [i, j] : route) roads.push_back(childTrans->Child(std::to_string(i) + "," + std::to_string(j)));
    onComplete(roads);
}

// --- Barriers ---

static Ref<AStarMap> Grid() {
    Ref<ShowTipsByAStarMap> tips = ShowTipsByAStarMap::Instance();
    return tips ? tips->aStar : nullptr;
}

void PointData::Describe(Type<PointData>& type) {
    type.Field("i", &PointData::i);
    type.Field("j", &PointData::j);
}

void AStarBlockMap::OnFirstFrame() {
    After(RealSeconds(1), [this] { Close(); });    // by then the grid exists
}
void AStarBlockMap::Close() {
    if (Ref<AStarMap> grid = Grid())
        for (auto [i, j] : point) grid->SetPointIsCanMove(i, j);
}
void AStarBlockMap::OnDestroyed() {
    if (Ref<AStarMap> grid = Grid())
        for (auto [i, j] : point) grid->SetPointIsCanMove(i, j, false);
}

}  // namespace police
