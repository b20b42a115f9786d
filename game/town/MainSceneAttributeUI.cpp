/*
 * Displays the officer's needs and lets a tap refill one. A tap passes from ItemOnClick through
 * clickCallback to Recover, which spends an energy ball, stores the value 100 and fills the
 * display in the callback of ReduceEnergy. Stored values run from 0 to 100, displayed ones from 0
 * to 1. MainSceneManager's CanClick gates both the refill and the hunger guide, which
 * SetHungerValue starts when hunger reaches 0.
 */
#include "town/MainSceneAttributeUI.h"

#include "touch/InputBases.h"
#include "town/EnergyManager.h"
#include "town/MainSceneManager.h"
#include "town/MainSceneUIManager.h"
#include "town/SoundPlayManager.h"

namespace police::town {

// --- One need ---

void MainSceneAttributeItem::Describe(Type<MainSceneAttributeItem>& type) {
    type.FullName("Vurodu.VivEr.MainSceneAttributeItem");
    type.Needs("FullItem", &MainSceneAttributeItem::FullItem);
    type.Needs("NotFullItem", &MainSceneAttributeItem::NotFullItem);
    type.Needs("FullSilder", &MainSceneAttributeItem::FullSilder);
    type.Needs("NotFullSlider", &MainSceneAttributeItem::NotFullSlider);
    type.Needs("NotFullEffect", &MainSceneAttributeItem::NotFullEffect);
    type.Needs("ValueEffect", &MainSceneAttributeItem::ValueEffect);
    type.Needs("FullEffect", &MainSceneAttributeItem::FullEffect);
    type.Field("FullPos", &MainSceneAttributeItem::FullPos);
    type.Field("EmptyPos", &MainSceneAttributeItem::EmptyPos);
}

void MainSceneAttributeItem::OnFirstFrame() {
    EventTriggerListener::Get(NotFullItem).onClick.Add<&MainSceneAttributeItem::ItemOnClick>(this);
}

void MainSceneAttributeItem::OnDisabled() { FullEffect->object->SetActive(false); }    // else it plays again when shown again

void MainSceneAttributeItem::SetClickCallback(Thing* owner, std::function<void()> callback) {
    // Clearing first makes a second call replace the callback, so one tap can't run two.
    clickCallback.Clear();
    clickCallback.Add(owner, std::move(callback));
}

void MainSceneAttributeItem::SetValue(float value, bool needEffect) {
    FullItem->SetActive(value > 0);
    NotFullItem->SetActive(value <= 0);
    if (value > 0 && needEffect) {
        FullEffect->object->SetActive(false);    // restarts it
        FullEffect->object->SetActive(true);
    }
    // Both bars follow the value, so the right level is there when FullItem and NotFullItem swap.
    for (Ref<Image> level : {FullSilder, NotFullSlider}) TweenTo(level.Get(), level->fill, value, 0.2f);
    // At the value 0.25, the effect ends a quarter of the way from EmptyPos to FullPos.
    MoveLocalTo(ValueEffect->object, EmptyPos + (FullPos - EmptyPos) * value, 0.2f);
}

void MainSceneAttributeItem::ItemOnClick(Ref<Object>) {
    if (NotFullEffect->object->ActiveSelf()) clickCallback.Raise();
}

// --- All three ---

void MainSceneAttributeUI::Describe(Type<MainSceneAttributeUI>& type) {
    type.FullName("Vurodu.VivEr.MainSceneAttributeUI");
    type.Needs("HungerItem", &MainSceneAttributeUI::HungerItem);
    type.Needs("HealthItem", &MainSceneAttributeUI::HealthItem);
    type.Needs("MoodItem", &MainSceneAttributeUI::MoodItem);
}

void MainSceneAttributeUI::OnFirstFrame() {
    using enum PlayerAttributeTypeEnum;
    // A stored 40 is shown as 0.4. No effect plays, as nothing has risen yet.
    for (auto need : {饥饿, 健康, 心情}) SetValue(need, float(PlayerAttributeValuesManager::ValueOf(need)) / 100, false);
    HungerItem->SetClickCallback(this, [this] { RecoverHunger(); });
    HealthItem->SetClickCallback(this, [this] { RecoverHealth(); });
    MoodItem->SetClickCallback(this, [this] { RecoverMood(); });
}

void MainSceneAttributeUI::SetValue(PlayerAttributeTypeEnum need, float value, bool needEffect) {
    if (need == PlayerAttributeTypeEnum::饥饿) SetHungerValue(value, needEffect);
    else if (need == PlayerAttributeTypeEnum::健康) SetHealthValue(value, needEffect);
    else SetMoodValue(value, needEffect);
}

void MainSceneAttributeUI::SetHungerValue(float value, bool needEffect) {
    HungerItem->SetValue(value, needEffect);
    // Each new value drops the pending check, so at most one is running, and a refill ends it.
    delays.Cancel(guiding);
    if (value != 0 || PlayerStorageData::HasGuideRecoverAttributeBefore) return;
    // Looks once a second until taps are allowed. The check cancels itself before it guides, so
    // the guide starts once for each time that hunger is set to 0.
    guiding = Every(GameSeconds(1), [this] {
        if (!MainSceneManager::Instance()->CanClick) return;    // he is busy: later
        delays.Cancel(guiding);
        const bool isMapOpen = MainSceneUIManager::Instance()->MapUI->object->IsActive();    // closing it starts the guide
        if (!isMapOpen) GuideRecoverValue();
    });
}

// The display is larger when empty, so the other two move away.
void MainSceneAttributeUI::SetHealthValue(float value, bool needEffect) {
    HealthItem->SetValue(value, needEffect);
    // Hunger and mood keep opposite offsets: y is 135 and -135 while health is above 0, and 170
    // and -170 at 0.
    const float away = value > 0 ? 135.0f : 170.0f;
    Ref<Rect> hunger = HungerItem->Get<Rect>(), mood = MoodItem->Get<Rect>();
    TweenTo(hunger.Get(), hunger->position.y, away, 0.2f);
    TweenTo(mood.Get(), mood->position.y, -away, 0.2f);
}

void MainSceneAttributeUI::GuideRecoverValue() {
    if (PlayerStorageData::EnergyBoll < 1) return MainSceneManager::Instance()->TaskManager->StartTaskTip();    // to earn one
    SoundPlayManager::PlayGuideSoundByPlayer(GuideSoundEnum::塔维饿坏了快给他补充能量吧, GuideSoundEnum::妮莎饿坏了快给他补充能量吧);
    MainSceneUIManager::Instance()->GuideToClickUI(HungerItem->object->Position(), 200);
    MainSceneManager::Instance()->TaskManager->StopTaskTip();
    MainSceneManager::Instance()->Player->AskForFood();
}

void MainSceneAttributeUI::Recover(PlayerAttributeTypeEnum need, Ref<MainSceneAttributeItem> item) {
    Ref<MainSceneManager> home = MainSceneManager::Instance();
    // CanClick is set to false further down, so a second tap can't spend another ball.
    if (!home->CanClick) return;
    if (PlayerStorageData::EnergyBoll < 1) {
        SoundPlayManager::PlayGuideSound(GuideSoundEnum::能量球不够哦快去完成任务获取更多的能量球吧);
        return;
    }
    // This must be read before the need is set to 100 below, since it tests the stored hunger.
    const bool isGuiding = !PlayerStorageData::HasGuideRecoverAttributeBefore && PlayerStorageData::PlayerHungerValue == 0;
    // The display fills in this callback, but the stored value is set as soon as the call returns,
    // so the store doesn't depend on the animation.
    EnergyManager::Instance()->ReduceEnergy(item->object->Position(), this, [this, need] {
        SetValue(need, 1, true);
        MainSceneManager::Instance()->PlayerPlayRecoverAttributeAnim(need);
    });
    PlayerAttributeValuesManager::ValueOf(need) = 100;
    home->CanClick = false;
    const bool isFed = need == PlayerAttributeTypeEnum::饥饿;
    // During the guide, refilling another need leaves the hand in place as long as a ball remains.
    // If that took the last ball, the guide is hidden and a task is suggested, but
    // HasGuideRecoverAttributeBefore stays false, so the guide can come back the next time hunger
    // is set to 0.
    if (!isGuiding || (!isFed && PlayerStorageData::EnergyBoll > 0)) return;    // he can still be fed
    MainSceneUIManager::Instance()->HideGuide();
    home->TaskManager->StartTaskTip();
    if (isFed) PlayerStorageData::HasGuideRecoverAttributeBefore = true;
}

}  // namespace police::town
