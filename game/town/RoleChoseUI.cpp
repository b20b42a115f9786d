#include "town/RoleChoseUI.h"

#include "parts/AnimationStateMachine.h"
#include "touch/InputBases.h"
#include "town/PlayerStorageData.h"
#include "town/SoundPlayManager.h"

namespace police::town {

void RoleChoseItem::Describe(Type<RoleChoseItem>& type) {
    type.Needs("ConfirmItem", &RoleChoseItem::ConfirmItem);
    type.Needs("RoleAnim", &RoleChoseItem::RoleAnim);
    type.Needs("SelectEfect", &RoleChoseItem::SelectEfect);
}

void RoleChoseItem::Init(Thing* owner, Callback select, Callback confirm) {
    selectCallback.Add(owner, std::move(select));
    confirmCallback.Add(owner, std::move(confirm));
}

void RoleChoseItem::OnFirstFrame() {
    animIdleState = AnimatorHash("Base Layer.待机");
    AnimationStateMachine::Drive(RoleAnim, this, [this](int state) { SetCurrentAnimationState(state); });
    EventTriggerListener::Get(object).onClick.Add<&RoleChoseItem::RoleOnClick>(this);
    EventTriggerListener::Get(ConfirmItem->object).onClick.Add<&RoleChoseItem::ConfirmOnClick>(this);
}

void RoleChoseItem::RoleOnClick(Ref<Object>) {
    ConfirmItem->object->SetActive(true);
    SelectEfect->SetActive(true);
    if (!isSelected) RoleAnim->SetTrigger("Click");
    Get<Image>()->colour = Colour{1, 1, 1, 1};
    selectCallback.Raise(this);
}

void RoleChoseItem::SetUnSelect() {
    ConfirmItem->object->SetActive(false);
    SelectEfect->SetActive(false);
    if (isSelected) RoleAnim->SetTrigger("Unselect");
    Get<Image>()->colour = Colour{0.82f, 0.82f, 0.90f, 1};    // the other officer stands in the light
}

void RoleChoseUI::Describe(Type<RoleChoseUI>& type) {
    type.FullName("Vurodu.VivEr.RoleChoseUI");
    type.Needs("TavikItem", &RoleChoseUI::TavikItem);
    type.Needs("NimsaItem", &RoleChoseUI::NimsaItem);
    type.Method<&RoleChoseUI::PlayWelcomSound>("PlayWelcomSound");
}

void RoleChoseUI::OnFirstFrame() {
    for (Ref<RoleChoseItem> item : {TavikItem, NimsaItem})
        item->Init(this, [this](auto chosen) { SelectARole(chosen); }, [this](auto chosen) { ConfirmSelect(chosen); });
    const float again = SoundPlayManager::PlayGuideSound(GuideSoundEnum::_00018) + 5;
    delays.Invoke(this, "PlayWelcomSound", GameSeconds(again), GameSeconds(again));
}

void RoleChoseUI::PlayWelcomSound() { SoundPlayManager::PlayGuideSound(GuideSoundEnum::_00018); }

void RoleChoseUI::SelectARole(Ref<RoleChoseItem> item) {
    const bool isTavik = item == TavikItem;
    SoundPlayManager::PlayGuideSound(isTavik ? GuideSoundEnum::我是勇敢的塔维我们一起寻找走失的字母守护小镇和平吧
                                             : GuideSoundEnum::我是聪明的妮莎我们一起寻找走失的字母守护小镇和平吧);
    (isTavik ? NimsaItem : TavikItem)->SetUnSelect();
    delays.CancelInvoke(this, "PlayWelcomSound");
}

void RoleChoseUI::ConfirmSelect(Ref<RoleChoseItem> item) {
    if (object->IsEnding()) return;                   // one choice is enough
    PlayerStorageData::SelectCharacter = item == TavikItem ? SelectCharacterEnum::塔维 : SelectCharacterEnum::妮莎;
    object->Destroy();
    selectCallback.Raise();
}

}  // namespace police::town
