#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "ui/Widgets.h"

namespace police::town {

// Shows that the officer gets a new outfit: an egg grows and opens, the outfit hops out and flies to him. `Init` starts this,
// and calls `callback` at the end; `playerPos` is the officer's position in the UI, in world coordinates.
class MainSceneMapUnlockCloth : public Component {
public:
    Ref<Animator> Egg;
    Ref<Image> ClothImage, Mask;                      // ClothImage shows the outfit, Mask the background
    Ref<Object> EggOpenEffect, ClothShowEffect, ClothFlyEffect;

    void Init(Vec3 playerPos, std::shared_ptr<Texture> cloth, Thing* owner, std::function<void()> callback);
    void ShowEggOpenEffect() { EggOpenEffect->SetActive(true); }
    static void Describe(Type<MainSceneMapUnlockCloth>& type);

private:
    void Open();
    void Hop(int legs);
    void FlyAway();
    Vec3 playerPos{0};
    Event<> whenDone;
};

}  // namespace police::town
