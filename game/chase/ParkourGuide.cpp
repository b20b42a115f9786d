#include "chase/ParkourGuide.h"

#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "chase/ParkourWord.h"

namespace police::chase {

// --- On the screen ---

void ParkourGuideScript::GuideDirection::Describe(Type<GuideDirection>& type) {
    type.Field("Direction", &GuideDirection::Direction);
    type.Field("ArrowRotation", &GuideDirection::ArrowRotation);
    type.Field("DragStartPos", &GuideDirection::DragStartPos);
    type.Field("DragEndPos", &GuideDirection::DragEndPos);
}

void ParkourGuideScript::Describe(Type<ParkourGuideScript>& type) {
    type.Needs("Finger", &ParkourGuideScript::Finger);
    type.Needs("ArrowImage", &ParkourGuideScript::ArrowImage);
    type.Needs("GoImage", &ParkourGuideScript::GoImage);
    type.Field("GuideList", &ParkourGuideScript::GuideList);
}

void ParkourGuideScript::ShowGuide(DragDirectionEnum direction) {
    ParkourInputManager::Instance()->SetActive(true);
    Finger->SetActive(true);
    ArrowImage->SetActive(true);
    auto guide = std::ranges::find(GuideList, direction, &GuideDirection::Direction);
    if (guide == GuideList.end()) return;
    StopTweens(Finger.Get());
    Finger->SetLocalPosition(guide->DragStartPos);
    MoveLocalTo(Finger, guide->DragEndPos, 1.5f).With(Ease::QuadOut).Loops(-1);
    ArrowImage->SetLocalEuler(guide->ArrowRotation);
}

void ParkourGuideScript::HideGuide() {
    Finger->SetActive(false);
    ArrowImage->SetActive(false);
    ParkourInputManager::Instance()->SetActive(false);
}

void ParkourGuideScript::ShowEndGuidTip() {
    ScaleTo(GoImage->object, Vec3(1), 0.5f).OnComplete(this, [this] {
        auto alpha = [image = GoImage.Get()]() -> float& { return image->colour.a; };
        TweenTo(GoImage.Get(), alpha, [alpha](float value) { alpha() = value; }, 0, 0.5f).OnComplete(this, [this] {
            object->SetActive(false);
            object->Destroy();
            ParkourInputManager::Instance()->SetActive(true);
        });
    });
}

// --- On the street ---

void ParkourGuideObstacleGroup::Describe(Type<ParkourGuideObstacleGroup>& type) {
    type.FullName("Vurodu.VivEr.ParkourGuideObstacleGroup");
    type.Needs("ObstacleGroup", &ParkourGuideObstacleGroup::ObstacleGroup);
    type.Needs("UpTrigger", &ParkourGuideObstacleGroup::UpTrigger);
    type.Needs("LeftTrigger", &ParkourGuideObstacleGroup::LeftTrigger);
    type.Needs("RightTrigger", &ParkourGuideObstacleGroup::RightTrigger);
    type.Needs("ExitTrigger", &ParkourGuideObstacleGroup::ExitTrigger);
}

void ParkourGuideObstacleGroup::Init() {
    for (Ref<ParkourObstacle> obstacle : ObstacleGroup)
        obstacle->Init(this, [](ParkourObstacle& hit) { hit.object->SetActive(false); });
}

void ParkourGuideObstacleGroup::OnFirstFrame() { Start(Bind()); }

Routine ParkourGuideObstacleGroup::Bind() {
    co_await NextFrame();
    auto bind = [this](const auto& zones, void (ParkourGuideObstacleGroup::*guide)(const Collider&)) {
        for (Ref<ColliderTrigger> zone : zones)
            zone->SetEnterCallBack(this, [=, this](Collider& other) { (this->*guide)(other); });
    };
    bind(UpTrigger, &ParkourGuideObstacleGroup::GuideUp);
    bind(LeftTrigger, &ParkourGuideObstacleGroup::GuideLeft);
    bind(RightTrigger, &ParkourGuideObstacleGroup::GuideRight);
    ExitTrigger->SetEnterCallBack(this, [this](Collider& other) { ExitGuide(other); });
}

// If the officer has entered, he stops until the child makes that swipe. If the robber has, returns him; otherwise null.
static Ref<ParkourWord> Guide(const Collider& other, DragDirectionEnum direction) {
    if (other.object->tag == Runner) {
        ParkourGameController& game = *ParkourGameController::Instance();
        game.Player->AnimController->playerAnimator->speed = 0.01f;
        game.SetGuideDirection(direction);
    }
    return other.object->tag == Robber ? other.object->GetAbove<ParkourWord>() : nullptr;
}

void ParkourGuideObstacleGroup::GuideUp(const Collider& other) {
    if (Ref<ParkourWord> robber = Guide(other, DragDirectionEnum::Up)) robber->Jump();
}
void ParkourGuideObstacleGroup::GuideLeft(const Collider& other) {
    if (Ref<ParkourWord> robber = Guide(other, DragDirectionEnum::Left)) robber->Turn(-1);
}
void ParkourGuideObstacleGroup::GuideRight(const Collider& other) {
    if (Ref<ParkourWord> robber = Guide(other, DragDirectionEnum::Down)) robber->Roll();
}

void ParkourGuideObstacleGroup::ExitGuide(const Collider& other) {
    if (other.object->tag != Runner) return;
    PlayerStorageData::HasGuideParkourBefore = true;
    ParkourGameController& game = *ParkourGameController::Instance();
    game.charVoiceManager->IniitalPlayVoiceOfChar();
    game.ShowEndGuide();
}

}  // namespace police::chase
