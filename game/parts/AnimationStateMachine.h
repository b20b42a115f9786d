#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// Raises events when the animator on its object enters or leaves a state that has `report: true` in the animator's source file.
// The argument is the hash of "Base Layer." and the state's name: AnimatorHash("Base Layer.走路") for the state 走路.
//
// States named "点击.1" and "点击.2" form a group "点击". Entering the group from outside and leaving it raise
// events too, with the hash AnimatorHash("Base Layer.点击").
class AnimationStateMachine : public Component {
public:
    Event<int> EnterStateCallback, ExitStateCallback;

    // Sets the functions that are called when the animator enters and leaves a state, and removes all earlier ones. The calls
    // end when `driver` is destroyed. The animator's object must have an AnimationStateMachine; otherwise nothing happens.
    static void Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter,
                      std::function<void(int)> onExit = nullptr);

    void OnCreated() override;
    static void Describe(Type<AnimationStateMachine>&) {}

private:
    std::string machine;    // name of the current group; "" if none
};

}  // namespace police
