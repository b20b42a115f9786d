#pragma once

#include "parts/Singleton.h"
#include "town/PlayerAttributeValuesManager.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police::town {

// Shows how well one of the officer's needs (food, health or fun) is met, as a value from 0 to 1. The child can tap the need
// only when the value is 0; the tap calls the callback of `SetClickCallback`.
class MainSceneAttributeItem : public Component {
public:
    Ref<Object> FullItem, NotFullItem;                // FullItem is shown while the value is above 0, NotFullItem at 0
    // FullSilder is the bar in FullItem. NotFullSlider is the bar in NotFullItem, and shrinks to nothing.
    Ref<Image> FullSilder, NotFullSlider;
    Ref<ParticleSystem> NotFullEffect;                // glow in NotFullItem; the need ignores taps while the glow is off
    // ValueEffect moves with the end of the bar. FullEffect plays when the value has risen.
    Ref<ParticleSystem> ValueEffect, FullEffect;
    Vec3 FullPos{0}, EmptyPos{0};                     // positions of ValueEffect at the values 1 and 0

    void SetClickCallback(Thing* owner, std::function<void()> callback);
    void SetValue(float value, bool needEffect);      // needEffect: plays FullEffect, unless the value is 0
    void ItemOnClick(Ref<Object>);

    void OnFirstFrame() override;
    void OnDisabled() override;
    static void Describe(Type<MainSceneAttributeItem>& type);

private:
    Event<> clickCallback;
};

// Shows the officer's three needs: food, health and fun. A tap on a need at 0 spends an energy ball and fills the need.
class MainSceneAttributeUI : public Component {
public:
    Ref<MainSceneAttributeItem> HungerItem, HealthItem, MoodItem;

    void SetValue(PlayerAttributeTypeEnum need, float value, bool needEffect);    // `value`: 0 to 1
    void SetHungerValue(float value, bool needEffect);
    void SetHealthValue(float value, bool needEffect);
    void SetMoodValue(float value, bool needEffect) { MoodItem->SetValue(value, needEffect); }

    // Asks the child to tap HungerItem. If no energy ball is left to feed the officer, suggests a task that earns one.
    void GuideRecoverValue();
    void RecoverHunger() { Recover(PlayerAttributeTypeEnum::饥饿, HungerItem); }
    void RecoverHealth() { Recover(PlayerAttributeTypeEnum::健康, HealthItem); }
    void RecoverMood() { Recover(PlayerAttributeTypeEnum::心情, MoodItem); }

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneAttributeUI>& type);

private:
    void Recover(PlayerAttributeTypeEnum need, Ref<MainSceneAttributeItem> item);
    CallId guiding = 0;
};

}  // namespace police::town
