#include "town/MapItems.h"

#include <algorithm>

#include "parts/Utility.h"
#include "town/PlayerStorageData.h"
#include "town/SoundPlayManager.h"
#include "world/Tween.h"

namespace police::town {

void MainSceneMapRoad::SetRoadVisible(bool isVisible) {
    for (Ref<Image> road : Roads) {
        StopTweens(road.Get());
        road->colour = {1, 1, 1, isVisible ? 1.0f : 0.0f};
    }
}

void MainSceneMapRoad::ShowRoad() {
    for (Ref<Image> road : Roads) TweenTo(road.Get(), road->colour.a, 1, 0.5f).For(road.Get());
}

// --- What cards and places have in common ---

void MainSceneMapItem::Describe(Type<MainSceneMapItem>& type) {
    type.Needs("LockImage", &MainSceneMapItem::LockImage);
    type.Needs("CardButton", &MainSceneMapItem::CardButton);
}

void MainSceneMapItem::OnDestroyed() {
    if (CardButton) CardButton->click.Clear();
}

void MainSceneMapItem::SetGrey(Ref<Graphic> image, bool isGrey) {
    image->material = std::make_shared<Material>();
    image->material->shader = isGrey ? "Grayscale/UI/Default" : "UI/Default";
}

void MainSceneMapItem::Awaken(const std::string& unlock) {
    delays.CancelInvoke(this);
    delays.Invoke(this, unlock, GameSeconds(0.8));
}

// Swings in random directions, less and less.
void MainSceneMapItem::ShakeLock() {
    Ref<Rect> lock = LockImage->Get<Rect>();
    StopTweens(this, true);
    auto shake = [lock, rest = lock->position, swing = 0](float left) mutable {
        const float angle = Radians(float(swing++ % 2) * 180 + chance.Range(-90.0f, 90.0f));
        lock->position = rest + 20 * left * Vec2(std::cos(angle), std::sin(angle));
    };
    TweenTo(lock.Get(), [] { return 1.0f; }, shake, 0, 0.2f).With(Ease::Linear).For(this);
}

// --- Cards ---

void MainSceneMapWordItem::Describe(Type<MainSceneMapWordItem>& type) {
    type.Base<MainSceneMapItem>();
    type.Needs("CardWord", &MainSceneMapWordItem::CardWord);
    type.Needs("CardImage", &MainSceneMapWordItem::CardImage);
    type.Field("Road", &MainSceneMapWordItem::Road);
    type.Field("RoadPath", &MainSceneMapWordItem::RoadPath);
    type.Needs("CardUnlockEffect", &MainSceneMapWordItem::CardUnlockEffect);
    type.Method<&MainSceneMapWordItem::UnlockCard>("UnlockCard");
}

std::vector<Ref<Object>> MainSceneMapWordItem::Path() const {
    std::vector<Ref<Object>> path;
    for (Ref<MainSceneMapPath> piece : RoadPath) path.insert(path.end(), piece->PathPoints.begin(), piece->PathPoints.end());
    return path;
}

void MainSceneMapWordItem::SetClickCallBack(Thing* owner, std::function<void(Ref<MainSceneMapWordItem>)> callback) {
    clickCallback.Clear();
    clickCallback.Add(owner, std::move(callback));
}

void MainSceneMapWordItem::SetLock(bool isLock) {
    LockImage->object->SetActive(isLock);
    SetGrey(CardImage, isLock);
    for (Ref<MainSceneMapRoad> road : Road) road->SetRoadVisible(!isLock);
}

void MainSceneMapWordItem::ShowUnlockCard() {
    Awaken("UnlockCard");
    Ref<Object> effect = Utility::InstantiateLocalGO(CardUnlockEffect, object);
    SetZ(*effect, -300);
    effect->Destroy(GameSeconds(2.5));
}

void MainSceneMapWordItem::UnlockCard() {
    LockImage->object->SetActive(false);
    SetGrey(CardImage, false);
    SoundPlayManager::PlayLetter(CardWord);
    Hop();
    ScaleTo(CardImage->object, Vec3(2), 0.2f).For(this);
    ScaleTo(CardImage->object, Vec3(1), 0.2f).After(0.7f).For(this);
}

void MainSceneMapWordItem::ShowUnlockRoad() {
    for (Ref<MainSceneMapRoad> road : Road) road->ShowRoad();
}

void MainSceneMapWordItem::Hop() {
    Ref<Rect> card = Get<Rect>();
    auto rise = [card, ground = card->position.y](float share) {
        card->position.y = ground + 70 * std::sin(Radians(180 * share));
    };
    TweenTo(card.Get(), [] { return 0.0f; }, rise, 1, 0.5f).With(Ease::Linear).For(this);
}

// --- Places ---

void MainSceneMapPlaceItem::Describe(Type<MainSceneMapPlaceItem>& type) {
    type.Base<MainSceneMapItem>();
    type.Needs("PlaceImages", &MainSceneMapPlaceItem::PlaceImages);
    type.Needs("Road", &MainSceneMapPlaceItem::Road);
    type.Field("UnlockConditionWords", &MainSceneMapPlaceItem::UnlockConditionWords);
    type.Needs("Place", &MainSceneMapPlaceItem::Place);
    type.Field("RoadPath", &MainSceneMapPlaceItem::RoadPath);
    type.Needs("UnlockEffect", &MainSceneMapPlaceItem::UnlockEffect);
    type.Needs("TaskID", &MainSceneMapPlaceItem::TaskID);
    type.Field("IsLock", &MainSceneMapPlaceItem::IsLock);
    type.Method<&MainSceneMapPlaceItem::UnlockPlace>("UnlockPlace");
}

void MainSceneMapPlaceItem::OnCreated() {
    auto config = ConfigData::PlaceUnlockConfig();
    const PlaceUnlockItem* story = config ? config->GetPlace(Place, 1) : nullptr;
    if (UnlockConditionWords.empty() && story) UnlockConditionWords = story->UnlockWords;
}

void MainSceneMapPlaceItem::SetClickCallback(Thing* owner, std::function<void(Ref<MainSceneMapPlaceItem>)> callback) {
    clickCallback.Clear();
    clickCallback.Add(owner, std::move(callback));
}

void MainSceneMapPlaceItem::SetLock(bool isLock) {
    IsLock = isLock;
    LockImage->object->SetActive(isLock);
    for (Ref<Image> image : PlaceImages) SetGrey(image, isLock);
    Road->SetRoadVisible(!isLock);
}

bool MainSceneMapPlaceItem::CanUnlock() const {
    return std::ranges::all_of(UnlockConditionWords, PlayerStorageData::HasBought);
}

void MainSceneMapPlaceItem::ShowUnlockPlace() {
    Awaken("UnlockPlace");
    Utility::InstantiateLocalGO(UnlockEffect, object)->Destroy(GameSeconds(2.5));
}

void MainSceneMapPlaceItem::UnlockPlace() {
    IsLock = false;
    LockImage->object->SetActive(false);
    for (Ref<Image> image : PlaceImages) SetGrey(image, false);
}

}  // namespace police::town
