#include "town/PlayerController.h"

#include <algorithm>

#include "figures/Lively.h"
#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/MainSceneManager.h"
#include "town/MainSceneUIManager.h"
#include "town/SoundPlayManager.h"

namespace police::town {

constexpr const char* SpecialIdle = "PlaySpecialIdle";

void PlayerController::Describe(Type<PlayerController>& type) {
    type.FullName("Vurodu.VivEr.PlayerController");
    type.Needs("ClickTrigger", &PlayerController::ClickTrigger);
    type.Needs("AnimController", &PlayerController::AnimController);
    type.Needs("ClothConfig", &PlayerController::ClothConfig);
    type.Needs("CapeParent", &PlayerController::CapeParent);
    type.Field("HideObject", &PlayerController::HideObject);
    type.Method<&PlayerController::PlaySpecialIdle>(SpecialIdle);
    type.Method<&PlayerController::ChangeCloth>("ChangeCloth");
}

void PlayerController::OnFirstFrame() {
    EventTriggerListener::Get(ClickTrigger).onClick.Add<&PlayerController::PlayerOnCick>(this);
    if (!delays.IsInvoking(this, SpecialIdle) && IsFullAttribute()) PlanSpecialIdle(5);
    AnimController->SetChangeClothEndCallback(this, [this] { MoveTo(); });
    AnimController->SetplayRecoverEndCallback(this, [this] { RecoverAttributeEnd(); });
    AnimController->SetTalkdingStateEndCallback(this, [this] { TalkingEnd(); });
}

bool PlayerController::IsFullAttribute() const {
    return PlayerStorageData::PlayerHungerValue == 100 && PlayerStorageData::PlayerHealthValue == 100 &&
           PlayerStorageData::PlayerMoodValue == 100;
}

// --- What he does by himself, and when he is touched ---

void PlayerController::PlanSpecialIdle(float seconds) {
    delays.CancelInvoke(this, SpecialIdle);
    delays.Invoke(this, SpecialIdle, GameSeconds(seconds));
}

void PlayerController::PlaySpecialIdle() {
    AnimController->PlaySpecialIdle();
    if (IsFullAttribute()) PlanSpecialIdle(11);
}

void PlayerController::PlayerOnCick(Ref<Object>) {
    if (!MainSceneManager::Instance()->CanClick) return;
    AnimController->PlayClick();
    PlanSpecialIdle(10);
}

void PlayerController::PlayeAppearAnim() {
    AnimController->PlayAppear();
    SoundPlayManager::PlayGuideSoundByPlayer(GuideSoundEnum::_00020_Q, GuideSoundEnum::_00020_M);
    PlanSpecialIdle(11);
}

// --- What he lacks ---

void PlayerController::PlayLostAttributeAnim(PlayerAttributeTypeEnum type) {
    delays.CancelInvoke(this, SpecialIdle);
    AnimController->PlayLost(type);
}

void PlayerController::PlayRecoverAttributeAnim(PlayerAttributeTypeEnum type) {
    isRecovering = true;
    AnimController->PlayRecover(type);
    if (!delays.IsInvoking(this, SpecialIdle) && IsFullAttribute()) PlanSpecialIdle(5);
}

void PlayerController::RecoverAttributeEnd() {
    isRecovering = false;
    MainSceneManager::Instance()->SetUIClickable(true);
}

// --- Off to a task ---

void PlayerController::Listen(bool isCalled) {
    Get<Animator>()->SetInt("Called", isCalled);
    object->GetBelow<Lively>()->watchesFinger = !isCalled;    // his face stays turned to the caller, not to the child
}

void PlayerController::AskForFood() {
    Get<Animator>()->SetInt("Called", 3);
    AnimController->HungerEffect->object->SetActive(true);
}

void PlayerController::TurnTo(float yaw, float seconds) { TurnLocalTo(object, {0, yaw, 0}, seconds); }

void PlayerController::TurnToTaskPlaceAndTalk() {
    Listen(false);
    if (isRecovering) return;
    TurnTo(230, 0.2f);
    AnimController->PlayTalking();
}

void PlayerController::ChangeClothAndMoveTo(std::vector<Vec3> path, Thing* owner, std::function<void()> callback) {
    movePath = std::move(path);
    moveEndCallback.Clear();
    moveEndCallback.Add(owner, std::move(callback));
    for (const char* other : {"ClickAnim", "Talk"}) Get<Animator>()->ResetTrigger(other);    // else it interrupts the change
    TurnTo(0, 0.2f);
    if (!PlayerStorageData::PlayerCloth().empty()) return StartChange();
    Get<Animator>()->Play("得到衣服");
    MainSceneUIManager::Instance()->ShowUnlockClothView(this, [this] { StartChange(); });
}

void PlayerController::StartChange() {
    AnimController->PlayChangeCloth();
    SoundPlayManager::PlayGuideSoundByPlayer(GuideSoundEnum::奎洛嘟嘟嘟塔维, GuideSoundEnum::奎洛嘟嘟嘟妮莎);
    delays.Invoke(this, "ChangeCloth", GameSeconds(1));
}

void PlayerController::ChangeCloth() {
    const std::string name = Utility::GetEnumDescription(SelectCharacterEnum(PlayerStorageData::SelectCharacter));
    auto changing = resources.Need<Template>("主场景/角色/" + name + "变身特效");
    Utility::InstantiateLocalGO(changing, object->Parent())->Destroy(GameSeconds(2));
    const auto& clothes = PlayerStorageData::PlayerCloth();
    if (clothes.empty()) return;
    if (Ref<Object> cape = ClothConfig->Wear(clothes.back(), object, CapeParent, HideObject)) cape->SetLayerOfAll(Default);
}

void PlayerController::MoveTo() {
    AnimController->PlayWalk();
    Face(object, movePath[1], 0.5f).OnComplete(this, [this] {
        RunAlong(object, movePath, 1);
        After(GameSeconds(1), [this] { moveEndCallback.Raise(); });
    });
}

void RunAlong(Ref<Object> runner, const std::vector<Vec3>& path, float seconds) {
    float length = 0, start = 0;
    for (size_t i = 1; i < path.size(); i++) length += glm::distance(path[i - 1], path[i]);
    for (size_t i = 1; i < path.size(); i++) {
        const Vec3 way = path[i] - path[i - 1];
        const float duration = seconds * glm::length(way) / length;
        RotateTo(runner, LookRotation({way.x, 0, way.z}), 0.15f).After(std::max(0.f, start - 0.15f));
        MoveTo(runner, path[i], duration).With(Ease::Linear).After(start);
        start += duration;
    }
}

}  // namespace police::town
