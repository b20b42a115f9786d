#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Beside an animator: tells the component that drives it which states begin and end, as hashes of "Base Layer." and the
// state's name. Only states that report themselves count. States named "点击.1" and "点击.2" belong to a machine "点击", which
// begins before the first of them and ends after the last one, with a hash of its own.
class AnimationStateMachine : public Component {
public:
    Event<int> EnterStateCallback, ExitStateCallback;

    // Each animator has one driver: a new one takes the place of the old.
    static void Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter,
                      std::function<void(int)> onExit = nullptr);

    void OnCreated() override;
    static void Describe(Type<AnimationStateMachine>&) {}

private:
    std::string machine;    // that it is in; "": none
};

}  // namespace police
