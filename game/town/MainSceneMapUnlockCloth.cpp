#include "town/MainSceneMapUnlockCloth.h"

#include "world/Tween.h"

namespace police::town {

void MainSceneMapUnlockCloth::Describe(Type<MainSceneMapUnlockCloth>& type) {
    type.Needs("Egg", &MainSceneMapUnlockCloth::Egg);
    type.Needs("ClothImage", &MainSceneMapUnlockCloth::ClothImage);
    type.Needs("Mask", &MainSceneMapUnlockCloth::Mask);
    type.Needs("EggOpenEffect", &MainSceneMapUnlockCloth::EggOpenEffect);
    type.Needs("ClothShowEffect", &MainSceneMapUnlockCloth::ClothShowEffect);
    type.Needs("ClothFlyEffect", &MainSceneMapUnlockCloth::ClothFlyEffect);
    type.Method<&MainSceneMapUnlockCloth::ShowEggOpenEffect>("ShowEggOpenEffect");
}

void MainSceneMapUnlockCloth::Init(Vec3 at, std::shared_ptr<Texture> cloth, Thing* owner, std::function<void()> callback) {
    playerPos = at;
    whenDone.Add(owner, std::move(callback));
    Egg->object->SetLocalScale(Vec3(0));
    Mask->colour = {1, 1, 1, 1};
    if (cloth) ClothImage->sprite = std::move(cloth);
    ClothImage->object->SetLocalScale(Vec3(0));
    ClothImage->Get<Rect>()->position = {0, 50};
    ScaleTo(Egg->object, Vec3(1200), 0.5f).OnComplete(this, [this] { Open(); });
}

void MainSceneMapUnlockCloth::Open() {
    Egg->Play("打开");
    delays.Invoke(this, "ShowEggOpenEffect", GameSeconds(1.1));
    ScaleTo(ClothImage->object, Vec3(1.2f), 0.5f).After(2).OnComplete(this, [this] {
        ClothShowEffect->SetActive(true);
        EggOpenEffect->SetActive(false);
        ScaleTo(Egg->object, Vec3(0), 0.5f);
        TweenTo(Mask.Get(), Mask->colour.a, 0, 1).After(1);
        Hop(4);
    });
}

void MainSceneMapUnlockCloth::Hop(int legs) {
    if (legs == 0) return FlyAway();
    Ref<Rect> rect = ClothImage->Get<Rect>();
    TweenTo(rect.Get(), rect->position.y, legs % 2 ? 50 : 100, 0.5f).OnComplete(this, [this, legs] { Hop(legs - 1); });
}

// The outfit reaches the officer while it is still large enough to see.
void MainSceneMapUnlockCloth::FlyAway() {
    ClothShowEffect->SetActive(false);
    ClothFlyEffect->SetActive(true);
    MoveTo(ClothImage->object, {playerPos.x, playerPos.y, -300}, 0.5f).With(Ease::CubicOut);
    ScaleTo(ClothImage->object, Vec3(0), 0.5f).With(Ease::Linear).OnComplete(this, [this] { whenDone.Raise(); });
}

}  // namespace police::town
