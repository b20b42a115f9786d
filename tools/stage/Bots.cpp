#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "stage/Sight.h"

namespace stage {
namespace {

// Touches whatever answers to a finger, and sometimes drags it somewhere else.
void Curious(Program& program, Hand& hand) {
    static Random mood(1);
    std::vector<Vec2> inviting = FindInviting();
    if (inviting.empty()) return program.Run(0.5f);
    auto any = [&] { return inviting[size_t(mood.Range(0, int(inviting.size())))]; };
    if (mood.Range(0, 4) > 0) hand.Tap(any());
    else hand.Drag(any(), mood.Range(0, 2) ? any() : ToPixels({mood.Value(), mood.Value()}));
    program.Run(0.4f);
}

// Where on the screen a place in space is, or where the screen ends on the way there.
Vec2 Towards(Vec3 place) {
    Vec2 middle = ToPixels({0.5f, 0.5f}), at(Camera::Main()->ToScreen(place)), room = ToPixels({0.44f, 0.42f});
    Vec2 way = at - middle;
    return middle + way / std::max({1.0f, std::abs(way.x) / room.x, std::abs(way.y) / room.y});
}

// Knows the town as a child does after some days, and steers the officer's car to whoever has called: always to the next
// corner, with one finger.
void Driver(Program& program, Hand& hand) {
    Ref<police::AStarMap> map = Find<police::AStarMap>();
    if (!map || police::ControlMap::mapState != police::MapState::Idle) return program.Run(0.5f);
    police::AStarMap::Roads way;
    map->GetRoad([&way](auto roads) { way = std::move(roads); });
    program.Run(0.1f);
    std::ranges::reverse(way);
    size_t corner = 1;
    auto isStraight = [&](size_t i) {
        Vec3 first = way[0]->Position(), there = way[i]->Position();
        return std::abs(first.x - there.x) < 0.1f || std::abs(first.z - there.z) < 0.1f;
    };
    while (corner < way.size() && isStraight(corner)) corner++;
    Vec3 goal = corner < way.size() ? way[corner - 1]->Position() : police::ReporterMap::OfVisit()->endPoint->Position();
    // The finger stays well ahead of the car, which would hide the road from it.
    float left = glm::distance(goal, map->Tavik->Position());
    hand.Move(left / 5 + 0.4f, [&](float) {
        Vec3 car = map->Tavik->Position();
        return Towards(car + Normalized(goal - car) * std::max(glm::distance(goal, car), 4.0f));
    });
}

// Runs after the robber: swipes as the tutorial's finger does, and else over, under or around what comes next in its lane.
void Runner(Program& program, Hand& hand) {
    using namespace police::chase;
    using enum DragDirectionEnum;
    constexpr float Reach = 1.9f;    // metres before a thing at which the finger goes
    auto swipe = [&](DragDirectionEnum way) {
        Vec2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {0, 0}}, from = ToPixels({0.5f, 0.4f});
        hand.Drag(from, from + ways[int(way)] * 120.0f, 0.05f);
    };
    Ref<ParkourPlayerController> officer = Find<ParkourPlayerController>();
    if (!Find<ParkourInputManager>()) return program.Run(0.1f);    // he runs by himself
    if (officer->isGuiding) return swipe(officer->guideDirection);

    const Vec3 here = officer->Player->object->Position();
    Ref<ParkourObstacle> next;
    bool blocked[3] = {};
    for (Ref<ParkourObstacle> row : FindAll<ParkourObstacle>()) {
        float ahead = row->object->Position().z - here.z;
        if (ahead < 0 || ahead > Reach || row->Kind() == ObstacleType::none) continue;
        next = row;
        for (const auto& piece : row->ObstacleObject->Children())
            if (piece->IsActive()) blocked[ChaseRules::LaneOf(piece->Position().x)] = true;
    }
    const int lane = ChaseRules::LaneOf(here.x);
    program.Run(0.03f);
    if (!next || !blocked[lane] || officer->isFlyMode) return;
    switch (next->Kind()) {
        case ObstacleType::蓝色高栏:
        case ObstacleType::红色高栏: return swipe(Down);
        case ObstacleType::箱子:
            if (lane > 0 && !blocked[lane - 1]) return swipe(Left);
            if (lane < 2 && !blocked[lane + 1]) return swipe(Right);
            return swipe(Up);
        case ObstacleType::盾:
        case ObstacleType::飞行器: return;
        default: return swipe(Up);
    }
}

// Plays the case's own game, whichever it is.
void Solver(Program& program, Hand& hand) {
    if (Find<police::chase::ParkourPlayerController>()) Runner(program, hand);
    else program.Run(0.5f);
}

}  // namespace

const std::map<std::string, Bot>& Bots() {
    static const std::map<std::string, Bot> bots = {{"curious", Curious}, {"driver", Driver}, {"solver", Solver}};
    return bots;
}

}  // namespace stage
