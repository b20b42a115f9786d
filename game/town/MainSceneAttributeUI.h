#pragma once

#include "parts/Singleton.h"
#include "town/PlayerAttributeValuesManager.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police::town {

// The display of one need. It can be tapped only when empty.
class MainSceneAttributeItem : public Component {
public:
    Ref<Object> FullItem, NotFullItem;                // shown while the need is above 0; shown at 0
    Ref<Image> FullSilder, NotFullSlider;             // the level images of FullItem and NotFullItem
    Ref<ParticleSystem> NotFullEffect;                // taps count only while it is shown
    Ref<ParticleSystem> ValueEffect, FullEffect;      // ValueEffect moves with the level
    Vec3 FullPos{0}, EmptyPos{0};                     // of ValueEffect, at the levels 1 and 0

    void SetClickCallback(Thing* owner, std::function<void()> callback);
    void SetValue(float value, bool needEffect);      // 0 to 1
    void ItemOnClick(Ref<Object>);

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneAttributeItem>& type);

private:
    Event<> clickCallback;
};

// The displays of the three needs. Tapping an empty one spends an energy ball and fills it.
class MainSceneAttributeUI : public Component {
public:
    Ref<MainSceneAttributeItem> HungerItem, HealthItem, MoodItem;

    void SetValue(PlayerAttributeTypeEnum need, float value, bool needEffect);    // 0 to 1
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
