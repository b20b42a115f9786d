/*
 * Dresses the small officer and walks him along a list of points. MoveToPosition stores the path
 * and callbacks and starts Walk, which waits and then calls NextStep. Each NextStep starts one
 * tween whose end calls NextStep again, until the path is used up.
 */
#include "town/MainSceneMapPlayer.h"

#include "parts/Utility.h"
#include "town/PlayerStorageData.h"
#include "world/Tween.h"

namespace police::town {

void MainSceneMapPlayer::Describe(Type<MainSceneMapPlayer>& type) {
    type.Needs("PlayerAnim", &MainSceneMapPlayer::PlayerAnim);
    type.Field("Speed", &MainSceneMapPlayer::Speed);
    type.Needs("CapeParent", &MainSceneMapPlayer::CapeParent);
    type.Field("HideObject", &MainSceneMapPlayer::HideObject);
    type.Needs("ClothConfig", &MainSceneMapPlayer::ClothConfig);
    type.Field("ChangeClothEffect", &MainSceneMapPlayer::ChangeClothEffect);
    type.Needs("PositionEffect", &MainSceneMapPlayer::PositionEffect);
}

void MainSceneMapPlayer::OnFirstFrame() { PositionEffect->SetActive(PlayerStorageData::HasGuideSecondTaskBefore); }

void MainSceneMapPlayer::Init() {
    const auto& clothes = PlayerStorageData::PlayerCloth();
    // Skips the change if he already wears the newest outfit, and leaves him as he is if none is
    // unlocked.
    if (!clothes.empty() && clothes.back() != worn) ChangeCloth(clothes.back());
}

void MainSceneMapPlayer::ChangeCloth(const std::string& cloth) {
    if (cape) cape->Destroy();
    cape = ClothConfig->Wear(cloth, PlayerAnim->object, CapeParent, HideObject);
    worn = cloth;
}

void MainSceneMapPlayer::ChangeCloth(PlayerClothEnum cloth) {
    ChangeCloth(Utility::GetEnumDescription(cloth));
    Utility::InstantiateLocalGO(ChangeClothEffect, object)->Destroy(GameSeconds(2));
}

// --- The walk ---

void MainSceneMapPlayer::MoveToPosition(std::vector<Ref<Object>> positions, Thing* owner, std::function<void()> callBack,
                                        std::function<void()> moveUpdate, float delayTime) {
    // Stop clears both callbacks, so it must run before the new ones are added. It also keeps an
    // earlier walk from moving him or reporting its arrival.
    Stop();
    pathTransform = std::move(positions);
    pathIndex = 0;
    if (callBack) completeCallback.Add(owner, std::move(callBack));
    if (moveUpdate) moveUpdateCallback.Add(owner, std::move(moveUpdate));
    Start(Walk(delayTime));
}

void MainSceneMapPlayer::Stop() {
    // Also ends a walk that is still waiting for its delay.
    StopRoutines();
    StopTweens(this);
    PlayerAnim->SetBool("Walk", false);
    completeCallback.Clear();
    moveUpdateCallback.Clear();
}

Routine MainSceneMapPlayer::Walk(float delayTime) {
    co_await GameSeconds(delayTime);
    PlayerAnim->SetBool("Walk", true);
    NextStep();
}

void MainSceneMapPlayer::NextStep() {
    // An empty path counts as arrived at once, so callBack still runs after the delay.
    const bool hasArrived = pathIndex >= pathTransform.size();
    // The rotation of a point sets which way he faces on the way to it, not after he gets there.
    // On arrival he turns to 180 degrees.
    TurnLocalTo(PlayerAnim->object, hasArrived ? Vec3(0, 180, 0) : pathTransform[pathIndex]->LocalEuler(), 0.2f).For(this);
    if (hasArrived) {
        PlayerAnim->SetBool("Walk", false);
        return completeCallback.Raise();
    }
    const Object& point = *pathTransform[pathIndex++];
    // The time follows from the distance, so his pace is the same between near and far points: 30
    // units at speed 15 take 2 s. Linear easing keeps him from slowing down at each point.
    MoveLocalTo(object, point.LocalPosition(), glm::distance(object->Position(), point.Position()) / Speed)
        .With(Ease::Linear)
        .For(this)
        .OnStep(this, [this] { moveUpdateCallback.Raise(); })
        .OnComplete(this, [this] { NextStep(); });
}

}  // namespace police::town
