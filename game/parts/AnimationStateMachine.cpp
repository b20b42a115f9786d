/*
 * Turns the reports of all animators into events for the one on this object, with hashes as
 * arguments. The name of the current group, kept in `machine`, links both handlers: entering
 * updates it, and leaving compares with it. This relies on the new state being reported as entered
 * before the old one is reported as left.
 */
#include "parts/AnimationStateMachine.h"

namespace police {
namespace {

int HashOf(std::string_view state) { return AnimatorHash("Base Layer." + std::string(state)); }
// The group is all that comes before the last dot: "点击" for "点击.1", and "" for "走路".
std::string MachineOf(const std::string& state) {
    size_t dot = state.rfind('.');
    return dot == std::string::npos ? "" : state.substr(0, dot);
}

}  // namespace

void AnimationStateMachine::OnCreated() {
    animatorReports.onEnter.Add(this, [this](Animator& animator, const StateInfo& state) {
        if (animator.object != object) return;
        // From "点击.1" to "点击.2" the group stays the same, so only the states raise events. From
        // "走路" to "点击.1" the group's event comes first, then the state's.
        std::string entered = MachineOf(state.name), left = std::exchange(machine, entered);
        if (!entered.empty() && entered != left) EnterStateCallback.Raise(HashOf(entered));
        EnterStateCallback.Raise(HashOf(state.name));
    });
    animatorReports.onExit.Add(this, [this](Animator& animator, const StateInfo& state) {
        if (animator.object != object) return;
        ExitStateCallback.Raise(HashOf(state.name));
        std::string left = MachineOf(state.name);
        // On the way to "走路", `machine` is already "", so the group "点击" counts as left. Its event
        // follows the state's.
        if (!left.empty() && left != machine) ExitStateCallback.Raise(HashOf(left));
    });
}

void AnimationStateMachine::Drive(Ref<Animator> animator, Thing* driver, std::function<void(int)> onEnter,
                                  std::function<void(int)> onExit) {
    for (Ref<AnimationStateMachine> states : animator->object->GetAll<AnimationStateMachine>()) {
        states->EnterStateCallback.Clear();
        states->ExitStateCallback.Clear();
        if (onEnter) states->EnterStateCallback.Add(driver, onEnter);
        if (onExit) states->ExitStateCallback.Add(driver, onExit);
    }
}

}  // namespace police
