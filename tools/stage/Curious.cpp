/*
 * Picks random targets among the inviting points: Curious taps or drags them, while Sibling joins
 * a second finger to the other one's gesture. Each keeps its own static generator, so the random
 * sequence goes on from call to call.
 */
#include "stage/Bots.h"

#include <algorithm>

#include "base/Random.h"
#include "stage/Sight.h"
#include "ui/Input.h"

namespace stage {

void Curious(Program& program, Hand& hand) {
    static Random mood(1);
    std::vector<Vec2> inviting = FindInviting();
    if (inviting.empty()) return program.Run(0.5f);
    auto any = [&] { return inviting[size_t(mood.Range(0, int(inviting.size())))]; };
    // Three calls in four tap. Half of the drags end at any point of the screen.
    if (mood.Range(0, 4) > 0) hand.Tap(any());
    else hand.Drag(any(), mood.Range(0, 2) ? any() : ToPixels({mood.Value(), mood.Value()}));
    program.Run(0.4f);
}

void Sibling(Program& program, Hand& hand) {
    static Random mood(uint64_t(program.Seconds() * 10));    // different in each copy of the game
    std::vector<Vec2> inviting = FindInviting();
    if (inviting.empty() || mood.Range(0, 2)) return;
    auto any = [&] { return inviting[size_t(mood.Range(0, int(inviting.size())))]; };
    std::optional<Vec2> from;    // none: the position of the first finger at that time
    if (mood.Range(0, 2)) from = any();
    hand.Join([from, to = any()](float share) mutable {
        // Rests at the start until share 0.5; at 0.75 it is halfway.
        if (!from) from = input.Pointer();
        return glm::mix(*from, to, std::max(share * 2 - 1, 0.0f));
    }, mood.Range(0.1f, 1.5f));
}

}  // namespace stage
