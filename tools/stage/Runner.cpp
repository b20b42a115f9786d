/*
 * Plays a chase in three lanes: each call lets a moment pass, finds the nearest row of obstacles
 * ahead and makes at most one swipe, to dodge it or to collect a gift.
 */
#include "stage/Bots.h"

#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "stage/Sight.h"

namespace stage {

void Runner(Program& program, Hand& hand) {
    using namespace police::chase;
    using enum DragDirectionEnum;
    auto swipe = [&](DragDirectionEnum way) {
        const Vec2 ways[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}}, from = ToPixels({0.5f, 0.4f});
        hand.Drag(from, from + ways[int(way)] * 120.0f, 0.05f);
    };
    Ref<ParkourPlayerController> officer = Find<ParkourPlayerController>();
    program.Run(0.03f);
    if (!Find<ParkourInputManager>()) return;    // he runs by himself
    if (officer->isGuiding) return swipe(officer->guideDirection);

    const Vec3 here = officer->Player->object->Position();
    Ref<ParkourObstacle> next;
    float ahead = 8;                              // metres that a child looks ahead
    for (Ref<ParkourObstacle> row : FindAll<ParkourObstacle>()) {
        float distance = row->object->Position().z - here.z;
        // Shrinking `ahead` to each closer row leaves the nearest one in `next`.
        if (distance > 0 && distance < ahead && row->Kind() != ObstacleType::none) next = row, ahead = distance;
    }
    if (!next) return;
    bool filled[ChaseRules::Lanes] = {};
    for (const auto& piece : next->ObstacleObject->Children())
        if (piece->IsActive()) filled[ParkourObstacle::GetId(piece->Position())] = true;
    const int lane = ParkourObstacle::GetId(here);
    const bool isGift = next->Kind() == ObstacleType::盾 || next->Kind() == ObstacleType::飞行器;
    // Nothing to do if the lane is free of an obstacle or already holds the gift. Obstacles are
    // left until they are within 1.9 metres; gifts are steered for at once.
    if (filled[lane] == isGift || (!isGift && ahead > 1.9f)) return;
    if (isGift) return swipe(filled[0] || (filled[1] && lane == 2) ? Left : Right);
    // A free neighbouring lane is preferred, the left one first; with none he jumps.
    if (next->Kind() == ObstacleType::箱子)
        return swipe(lane > 0 && !filled[lane - 1] ? Left : lane < 2 && !filled[lane + 1] ? Right : Up);
    swipe(ChaseRules::Clears(next->Kind(), ParkourAnimationStates::Jump) ? Up : Down);
}

}  // namespace stage
