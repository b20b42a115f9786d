#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Raises events when the animator on its object enters or leaves a state with `report: true`. Their argument is the hash of
// "Base Layer." and the state's name. States named "点击.1" and "点击.2" form a state machine "点击", which is entered before the
// first of them and left after the last, with events of its own.
class AnimationStateMachine : public Component {
public:
    Event<int> EnterStateCallback, ExitStateCallback;

    // Sets the callbacks for an animator's states. They replace all earlier ones.
    static void Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter,
                      std::function<void(int)> onExit = nullptr);

    void OnCreated() override;
    static void Describe(Type<AnimationStateMachine>&) {}

private:
    std::string machine;    // current one; "" if none
};

}  // namespace police
