#include "stage/Bots.h"

#include <algorithm>

#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "citymap/PlayerMoveMap.h"
#include "citymap/RoadTipsMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TeacherMap.h"
#include "memory/CaseMemory.h"
#include "stage/Sight.h"

namespace stage {
namespace {

// The point on the screen for a place in the world; kept away from the edges and the buttons in the corners.
Vec2 Towards(Vec3 place) {
    Vec2 middle = ToPixels({0.5f, 0.5f}), at = OnScreen(place), room = ToPixels({0.35f, 0.42f});
    Vec2 way = at - middle;
    return middle + way / std::max({1.0f, std::abs(way.x) / room.x, std::abs(way.y) / room.y});
}

// Taps the map's button first if the tutorial points at it. Returns whether the officer can drive.
bool MayDrive(Hand& hand) {
    if (police::TeacherMap::Instance()->uiShouZhi->object->IsActive())
        if (auto button = FindTouchable(*police::RoadTipsMap::Instance()->button->object).point) hand.Tap(*button);
    return police::ControlMap::mapState == police::MapState::Idle;
}

// Keeps the finger ahead of the car: on the car itself it would not touch the road.
void DriveTo(Vec3 goal, const Object& car, Hand& hand) {
    hand.Move(glm::distance(goal, car.Position()) / 5 + 0.4f, [&](float) {
        const Vec3 here = car.Position();
        return Towards(here + Normalized(goal - here) * std::max(glm::distance(goal, here), 4.0f));
    });
}

// Knows the town, as a child does after some days: steers the officer's car to the caller, from corner to corner.
void Driver(Program& program, Hand& hand) {
    Ref<police::AStarMap> map = Find<police::AStarMap>();
    if (!map || !MayDrive(hand)) return program.Run(0.5f);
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
    DriveTo(goal, *map->Tavik, hand);
}

void Townsman(Program& program, Hand& hand) {
    if (!HelpOnTheWay(program, hand)) Driver(program, hand);
}

// Drives only where hints lead: where the tutorial's hand slides, then along the trails. At the end of a trail it taps the
// button for the next one.
void Follower(Program& program, Hand& hand) {
    if (HelpOnTheWay(program, hand)) return;
    if (!MayDrive(hand)) return program.Run(0.3f);
    const police::ShowTipsByAStarMap& hints = *police::ShowTipsByAStarMap::Instance();
    const Object& car = *hints.aStar->Tavik;
    Vec3 goal;
    if (Ref<Animator> shown = police::TeacherMap::Instance()->anima; shown && shown->object->IsActive()) {
        const Vec3 start = shown->object->Position();
        do {
            goal = shown->object->Position();
            program.Run(0.1f);
        } while (glm::distance(shown->object->Position(), start) > glm::distance(goal, start));
        if (goal == start) return;
    } else {
        static Ref<Object> followed;
        const Ref<Object> last = hints.pathEffectList.empty() ? nullptr : hints.pathEffectList.back();
        if (last == followed) {
            if (auto button = FindTouchable(*police::RoadTipsMap::Instance()->button->object).point) hand.Tap(*button);
            return program.Run(0.5f);
        }
        followed = last;
        goal = last->Position() - last->Forward() * 3.0f;    // trail pieces face backwards
    }
    DriveTo(goal, car, hand);
    program.Run(0.3f);
}

// Ignores the streets and points straight at the caller. Once the car gets stuck, it follows the hints instead.
void Pointer(Program& program, Hand& hand) {
    static bool isLost = false;
    if (isLost) return Follower(program, hand);
    if (HelpOnTheWay(program, hand)) return;
    if (!MayDrive(hand)) return program.Run(0.3f);
    const Object& car = *police::ShowTipsByAStarMap::Instance()->aStar->Tavik;
    const Vec3 before = car.Position();
    hand.Move(1.5f, [](float) { return Towards(police::ReporterMap::OfVisit()->NPC->Position()); });
    isLost = glm::distance(car.Position(), before) < 1;
    program.Run(0.3f);
}

// Plays the game of the current case.
void Player(Program& program, Hand& hand) {
    static const std::map<std::string, Bot> games = {
        {"查看监控场景", Detective},
        {"chibinggan", Baker},
        {"抢劫案", Runner},
        {"地铁安监场景", Inspector},
        {"小木屋", Searcher},
        {police::TrafficMemory::Scenes[0], Dispatcher},
        {police::TrafficMemory::Scenes[1], Dispatcher},
        {police::TrafficMemory::Scenes[2], Dispatcher},
    };
    auto game = games.find(scenes.Active());
    (game == games.end() ? Townsman : game->second)(program, hand);
}

// Plays like Player, with a second finger that disturbs.
void Siblings(Program& program, Hand& hand) {
    Sibling(program, hand);
    Player(program, hand);
}

}  // namespace

const std::map<std::string, Bot>& Bots() {
    static const std::map<std::string, Bot> bots = {{"curious", Curious}, {"driver", Driver}, {"follower", Follower},
                                                     {"player", Player}, {"pointer", Pointer}, {"siblings", Siblings},
                                                     {"writer", Writer}};
    return bots;
}

}  // namespace stage
