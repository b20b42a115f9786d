#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Reports the states of the animator on its object to the component that drives it, as hashes of "Base Layer." and the state's
// name. Only states with `report: true` count. States named "点击.1" and "点击.2" form a state machine "点击" with a hash of its
// own: it begins before the first of them and ends after the last.
class AnimationStateMachine : public Component {
public:
    Event<int> EnterStateCallback, ExitStateCallback;

    // Sets the animator's only driver; a new one replaces the old one.
    static void Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter,
                      std::function<void(int)> onExit = nullptr);

    void OnCreated() override;
    static void Describe(Type<AnimationStateMachine>&) {}

private:
    std::string machine;    // current one; "" if none
};

}  // namespace police
