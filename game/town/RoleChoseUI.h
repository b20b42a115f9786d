#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"

namespace police::town {

// One of the two officers from whom the child chooses. When tapped, he introduces himself and shows the button that selects
// him.
class RoleChoseItem : public Component {
public:
    Ref<Image> ConfirmItem;
    Ref<Animator> RoleAnim;
    Ref<Object> SelectEfect;

    using Callback = std::function<void(Ref<RoleChoseItem>)>;
    // select: called when the officer is tapped. confirm: called when his button is tapped.
    void Init(Thing* owner, Callback select, Callback confirm);
    void SetUnSelect();

    void OnFirstFrame() override;
    static void Describe(Type<RoleChoseItem>& type);

private:
    void SetCurrentAnimationState(int hashName) { isSelected = hashName != animIdleState; }
    void RoleOnClick(Ref<Object>);
    void ConfirmOnClick(Ref<Object>) { confirmCallback.Raise(this); }
    Event<Ref<RoleChoseItem>> selectCallback, confirmCallback;
    int animIdleState = 0;
    bool isSelected = false;                          // false while he plays his idle animation
};

// Lets the child choose an officer. Repeats the spoken welcome until the child taps an officer. When the child taps the
// officer's button, saves the choice, closes, and calls the callback of SetSelectCallback.
class RoleChoseUI : public Component {
public:
    Ref<RoleChoseItem> TavikItem, NimsaItem;

    void PlayWelcomSound();
    void SetSelectCallback(Thing* owner, std::function<void()> callback) { selectCallback.Add(owner, std::move(callback)); }
    void SelectARole(Ref<RoleChoseItem> item);
    void ConfirmSelect(Ref<RoleChoseItem> item);

    void OnFirstFrame() override;
    static void Describe(Type<RoleChoseUI>& type);

private:
    Event<> selectCallback;
};

}  // namespace police::town
