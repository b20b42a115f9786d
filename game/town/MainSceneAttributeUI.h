#pragma once

#include "parts/Singleton.h"
#include "town/PlayerAttributeValuesManager.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police::town {

// One need on the screen. While anything is left of it, it only shows how much; empty, it can be tapped.
class MainSceneAttributeItem : public Component {
public:
    Ref<Object> FullItem, NotFullItem;                // its two looks
    Ref<Image> FullSilder, NotFullSlider;             // and their levels
    Ref<ParticleSystem> NotFullEffect;                // while it is hidden, taps don't count
    Ref<ParticleSystem> ValueEffect, FullEffect;      // the first one rides on the level
    Vec3 FullPos{0}, EmptyPos{0};                     // of that

    void SetClickCallback(Thing* owner, std::function<void()> callback);
    void SetValue(float value, bool needEffect);      // 0 to 1
    void ItemOnClick(Ref<Object>);

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneAttributeItem>& type);

private:
    Event<> clickCallback;
};

// The three needs. A ball of energy fills an empty one.
class MainSceneAttributeUI : public Component {
public:
    Ref<MainSceneAttributeItem> HungerItem, HealthItem, MoodItem;

    void SetValue(PlayerAttributeTypeEnum need, float value, bool needEffect);    // 0 to 1
    void SetHungerValue(float value, bool needEffect);
    void SetHealthValue(float value, bool needEffect);
    void SetMoodValue(float value, bool needEffect) { MoodItem->SetValue(value, needEffect); }

    void GuideRecoverValue();                         // shows a child how to feed the officer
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
