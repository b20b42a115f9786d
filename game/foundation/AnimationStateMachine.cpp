/*
 * Turns the reports that animators share into events of one object. OnCreated subscribes to states
 * that begin and end, and Drive decides who hears of the beginnings.
 */
#include "foundation/AnimationStateMachine.h"

namespace police {

void AnimationStateMachine::OnCreated() {
    // Builds the listener for either event. Reports of other objects' animators arrive here too,
    // hence the comparison; a state "walk" is passed on as the hash of "Base Layer.walk".
    auto pass = [this](Event<int> AnimationStateMachine::*callback) {
        return [this, callback](Animator& animator, const StateInfo& state) {
            if (animator.object == object) (this->*callback).Raise(AnimatorHash("Base Layer." + state.name));
        };
    };
    animatorReports.onEnter.Add(this, pass(&AnimationStateMachine::EnterStateCallback));
    animatorReports.onExit.Add(this, pass(&AnimationStateMachine::ExitStateCallback));
}

void AnimationStateMachine::Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter) {
    for (Ref<AnimationStateMachine> states : animator->object->GetAll<AnimationStateMachine>()) {
        // Removes the previous driver; listeners of ExitStateCallback stay.
        states->EnterStateCallback.Clear();
        states->EnterStateCallback.Add(driver, onEnter);
    }
}

}  // namespace police
