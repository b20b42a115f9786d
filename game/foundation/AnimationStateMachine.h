#pragma once

#include "foundation/Singleton.h"
#include "motion/Animator.h"

namespace police {

// Beside an animator: tells the component that drives it which states begin and end, as hashes of "Base Layer." and the
// state's name. Only states that report themselves count.
class AnimationStateMachine : public Component {
public:
    Event<int> EnterStateCallback, ExitStateCallback;

    // Each animator has one driver: a new one takes the place of the old.
    static void Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter);

    void OnCreated() override;
    static void Describe(Type<AnimationStateMachine>&) {}
};

}  // namespace police
