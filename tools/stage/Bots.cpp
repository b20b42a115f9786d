#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "stage/Sight.h"
#include "woodcabin/InteractWood.h"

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

// Plays the case's own game, whichever it is.
void Solver(Program& program, Hand& hand) {
    if (Find<police::InteractWood>()) Searcher(program, hand);
    else program.Run(0.5f);
}

}  // namespace

const std::map<std::string, Bot>& Bots() {
    static const std::map<std::string, Bot> bots = {{"curious", Curious}, {"driver", Driver}, {"solver", Solver}};
    return bots;
}

}  // namespace stage
