/*
 * Drags one waiting car toward the sign of its colour, at a random pace, then runs the game for a
 * random moment, even if no car was ready.
 */
#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "stage/Sight.h"
#include "traffic/TrafficGameControl.h"

namespace stage {

void Dispatcher(Program& program, Hand& hand) {
    // Static, so that later calls continue the random sequence instead of starting it again from
    // the seed.
    static Random mood(1);
    Ref<police::TrafficGameControl> game = Find<police::TrafficGameControl>();
    for (Ref<police::DragCarTraffic> car : game->carList) {
        if (car->carState != police::CarState::TriggerStart || car->isTriggerOther) continue;
        std::optional<Vec2> held = FindTouchable(*car->object).point;
        auto sign = std::ranges::find(game->pathEndTraffic, car->carDataConfig.carColor,
                                      [](const auto& each) { return each->colorType; });
        Vec3 goal = (*sign)->endPoint->Position();
        goal.x = mood.Range(-4.0f, goal.x);
        if (held) hand.Drag(*held, OnScreen(goal), mood.Range(0.3f, 1.0f));
        break;
    }
    program.Run(mood.Range(0.1f, 0.8f));
}

}  // namespace stage
