#pragma once

#include "parts/Singleton.h"
#include "town/PlayerAttributeValuesManager.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police::town {

// Shows how well one of the officer's needs (food, health or fun) is met, from 0 to 1. The child can tap the item only when
// the value is 0.
class MainSceneAttributeItem : public Component {
public:
    Ref<Object> FullItem, NotFullItem;                // FullItem is shown while the value is above 0, NotFullItem at 0
    Ref<Image> FullSilder, NotFullSlider;             // bars for the value, in FullItem and in NotFullItem
    Ref<ParticleSystem> NotFullEffect;                // effect in NotFullItem; a scene that hides it also disables taps
    Ref<ParticleSystem> ValueEffect, FullEffect;      // ValueEffect follows the end of the bar; SetValue plays FullEffect
    Vec3 FullPos{0}, EmptyPos{0};                     // positions of ValueEffect at the values 1 and 0

    void SetClickCallback(Thing* owner, std::function<void()> callback);
    void SetValue(float value, bool needEffect);      // needEffect: plays FullEffect, unless the value is 0
    void ItemOnClick(Ref<Object>);

    void OnFirstFrame() override;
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

    void GuideRecoverValue();                         // shows the child how to feed the officer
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
