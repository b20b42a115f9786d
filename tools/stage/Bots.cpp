#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "citymap/AStarMap.h"
#include "citymap/ControlMap.h"
#include "securitycheck/Belt.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/Suitcase.h"
#include "securitycheck/SwitchCheck.h"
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

// Pulls the lever, and looks through one suitcase after the other for what the board shows.
void Inspector(Program& program, Hand& hand) {
    using namespace police;
    program.Run(0.5f);
    Ref<SwitchCheck> lever = SwitchCheck::Instance();
    Ref<ClickLeftRightButton> strip = Find<ClickLeftRightButton>();
    if (lever->isStart && lever->scale->IsActive() && !LuggageCheck::Instance()->isComplete) {
        if (auto handle = FindTouchable(*lever->meshCollider).point) hand.Drag(*handle, *handle + Vec2(Fingertip() * 2, 0));
    }
    if (!strip->isStart || SecurityCheckControl::Instance()->isGameOver) return;
    for (Ref<SpriteButtonCheck> thing : strip->centerObj->GetAllBelow<SpriteButtonCheck>())
        for (Ref<ClueCheck> clue : CluesUICheck::Instance()->clues)
            if (!thing->isComplete && thing->spriteRender->sprite == clue->old->sprite)
                if (auto place = FindTouchable(*thing->object).point) return hand.Tap(*place);
    if (auto button = FindTouchable(*strip->leftButton).point) hand.Tap(*button);
    program.Run(1);
}

// Solves the case whose game it finds itself in, and waits elsewhere.
void Solver(Program& program, Hand& hand) {
    if (Find<police::LuggageCheck>()) Inspector(program, hand);
    else program.Run(0.5f);
}

}  // namespace

const std::map<std::string, Bot>& Bots() {
    static const std::map<std::string, Bot> bots = {{"curious", Curious}, {"driver", Driver}, {"solver", Solver}};
    return bots;
}

}  // namespace stage
