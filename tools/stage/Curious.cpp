#include "stage/Bots.h"

#include "base/Random.h"
#include "stage/Sight.h"

namespace stage {

void Curious(Program& program, Hand& hand) {
    static Random mood(1);
    std::vector<Vec2> inviting = FindInviting();
    if (inviting.empty()) return program.Run(0.5f);
    auto any = [&] { return inviting[size_t(mood.Range(0, int(inviting.size())))]; };
    if (mood.Range(0, 4) > 0) hand.Tap(any());
    else hand.Drag(any(), mood.Range(0, 2) ? any() : ToPixels({mood.Value(), mood.Value()}));
    program.Run(0.4f);
}

}  // namespace stage
