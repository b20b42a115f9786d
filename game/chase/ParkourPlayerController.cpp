/*
 * Moves the officer once a frame and carries out swipes. Forward speed goes to this object, while
 * height and lane go to the figure below it, so a jump, a lane change and the run don't disturb
 * each other. A swipe passes through DragGestureCallBack to a move, which sets fallSpeed, starts a
 * tween or triggers an animation; OnLateFrame then applies the speeds. The animator's reported
 * state feeds back into this: it decides when he brakes, when he can land and whether a swipe
 * counts.
 */
#include "chase/ParkourPlayerController.h"

#include "chase/ParkourGameController.h"
#include "chase/ParkourInputManager.h"
#include "chase/ParkourWord.h"
#include "parts/Effects.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {

void ParkourPlayerController::Describe(Type<ParkourPlayerController>& type) {
    type.FullName("Vurodu.VivEr.ParkourPlayerController");
    type.Order(1);    // after the components of his figure
    type.Field("TavikPrefab", &ParkourPlayerController::TavikPrefab);
    type.Needs("ShakeCamera", &ParkourPlayerController::ShakeCamera);
    type.Field("Player", &ParkourPlayerController::Player);
    type.Field("AnimController", &ParkourPlayerController::AnimController);
    type.Field("offset", &ParkourPlayerController::offset);
    type.Field("Speed", &ParkourPlayerController::Speed);
    type.Field("GravityValue", &ParkourPlayerController::GravityValue);
    type.Field("JumpForce", &ParkourPlayerController::JumpForce);
    type.Field("RoadSpacing", &ParkourPlayerController::RoadSpacing);
    type.Field("isFlyMode", &ParkourPlayerController::isFlyMode);
    type.Field("isGuiding", &ParkourPlayerController::isGuiding);
    type.Field("guideDirection", &ParkourPlayerController::guideDirection);
    type.Field("playerPos", &ParkourPlayerController::playerPos);
}

void ParkourPlayerController::OnCreated() {
    Singleton::OnCreated();
    // A scene that supplies Player must supply AnimController too, because it is looked up only
    // for a figure created here.
    if (!Player) {
        Ref<Object> figure = Utility::InstantiateLocalGO(TavikPrefab, object);
        figure->SetLocalPosition({offset, 0, 0});
        Player = figure->Get<CharacterController>();
        AnimController = figure->GetBelow<ParkourPlayerAnimatorController>();
    }
    soundID = chance.Range(0, 3);
    auto swipe = [this](DragDirectionEnum direction) { DragGestureCallBack(direction); };
    ParkourInputManager::Instance()->SetDragEndCallback(this, swipe);
    AnimController->Run();
    currentSpeed = Speed;
}

void ParkourPlayerController::OnLateFrame() {
    const bool isRunning = ParkourGameController::Instance()->isRunning;
    // A guide freezes him even in mid-air; fallSpeed is kept, so the jump goes on afterwards.
    // Without a guide, a game that isn't running stops him only once he stands on the street.
    if (isGuiding || (!isRunning && Player->IsGrounded())) return;
    if (!isFlyMode) Player->Move({0, fallSpeed * clocks.frame, 0});
    if (Player->IsGrounded()) fallSpeed = 0;    // also while he rolls, or he would soon fall through the street
    // During a roll his speed stays as it is, and a landing after a jump is noticed only when the
    // roll is over.
    if (CurrentAnimState() != ParkourAnimationStates::Roll) {
        if (Player->IsGrounded()) Land();
        bool falls = CurrentAnimState() == ParkourAnimationStates::Fall;
        // A fall takes away a share of the speed each frame: at 0.02 s it is 0.1, so 10 becomes 9,
        // then 8.1. Clamp01 limits the share to 1, so a frame longer than 0.2 s can't turn the
        // speed negative. After the fall he is back at full Speed at once.
        currentSpeed = falls ? Lerp(currentSpeed, 0, Clamp01(clocks.frame * 5)) : Speed;
    }
    // Gravity is added even on the ground, so the next Move presses him lightly against the
    // street. With the default values a jump lasts about 2 * 7 / 20 = 0.7 s and rises about 1.2 m.
    fallSpeed = isFlyMode ? 0 : fallSpeed + GravityValue * clocks.frame;
    // Before the start he only falls onto the street. Otherwise he would reach the robber at once after a slow load.
    if (isRunning) object->SetPosition(object->Position() + Vec3(0, 0, currentSpeed * clocks.frame));
}

void ParkourPlayerController::Land() {
    // OnLateFrame calls this in every grounded frame outside a roll; clearing the flag here limits
    // sound and effect to one per jump.
    if (!std::exchange(isFly, false)) return;
    Sounds().PlaySceneSound("09015塔维落地_" + std::to_string(soundID++ % 3 + 1));
    EffectPlay::Instance()->Play("落地");
}

void ParkourPlayerController::DragGestureCallBack(DragDirectionEnum direction) {
    if (isGuiding) {
        // Other swipes are ignored while he waits. The right one ends the guide and then also
        // counts as a normal swipe below.
        if (direction != guideDirection) return;
        isGuiding = false;
        ParkourGameController::Instance()->HideGuide();
    }
    if (!ParkourGameController::Instance()->isRunning) return;
    switch (direction) {
        case DragDirectionEnum::Up: return Jump();
        case DragDirectionEnum::Down: return Roll();
        case DragDirectionEnum::Left: return isFlyMode ? MoveFlyLeft() : MoveLeft();
        case DragDirectionEnum::Right: return isFlyMode ? MoveFlyRight() : MoveRight();
        case DragDirectionEnum::Middle: return;
    }
}

bool ParkourPlayerController::IsBusy() const {
    // The Fall state comes from the animator, so he is free again as soon as it reports another
    // movement that the controller knows.
    return clocks.scale < 0.1f || CurrentAnimState() == ParkourAnimationStates::Fall;
}

void ParkourPlayerController::Jump() {
    constexpr float Ground = 0.081f;    // metres; above this he can't jump
    if (IsBusy() || isFlyMode || Player->object->Position().y > Ground) return;
    isFly = true;
    AnimController->PlayJump();
    // The next OnLateFrame turns this into a rise, and gravity then wears it down.
    fallSpeed = JumpForce;
}

void ParkourPlayerController::Roll() {
    // There is no height check as in Jump, so a roll can also begin in the air.
    if (!IsBusy() && !isFlyMode) AnimController->PlayRoll();
}

void ParkourPlayerController::MoveLeft() {
    if (ChangeLane(-1)) AnimController->PlayMoveSideLeft();
}
void ParkourPlayerController::MoveRight() {
    if (ChangeLane(1)) AnimController->PlayMoveSideRight();
}

bool ParkourPlayerController::ChangeLane(int side) {
    // At the edge playerPos equals side: from lane 1 a step of 1 is refused, but a step of -1
    // leads to lane 0. isCompleteAction refuses further swipes until the current change has ended.
    if (IsBusy() || !isCompleteAction || playerPos == side) return false;
    playerPos += side;
    isCompleteAction = false;
    playerTweener.Stop();
    // Only x is tweened, so he can go on jumping or falling meanwhile. Lane -1 lies at x = 1.5 *
    // -1 = -1.5 with the default spacing.
    playerTweener = MoveLocalTo(Player->object, Axis::X, RoadSpacing * float(playerPos), 0.2f)
                        .With(Ease::QuadOut)    // answers the finger at once
                        .OnComplete(this, [this] { isCompleteAction = true; });
    return true;
}

void ParkourPlayerController::FlyUp(float height) {
    playerTweener.Stop();
    playerPos = 0;
    // Set here because the tween that would have done it was just stopped. If isCompleteAction
    // stayed false, ChangeLane would refuse every swipe.
    isCompleteAction = isFlyMode = true;
    Player->object->SetLocalPosition({0, height, 0});
}

void ParkourPlayerController::MoveMidPos() {
    if (clocks.scale < 0.1f) return;
    if (playerPos > 0) AnimController->PlayMoveSideLeft();
    if (playerPos < 0) AnimController->PlayMoveSideRight();
    if (playerPos != 0) MoveLocalTo(Player->object, Axis::X, 0, 0.2f);
}

void ParkourPlayerController::Hit() {
    constexpr float NearTheEnd = 438;    // metres down the street: too late to catch up
    if (clocks.scale < 0.1f) return;
    AnimController->PlayFall();
    ShakeTurn(ShakeCamera, Vec3(0.5f), 0.5f);
    if (Find<ParkourWord>()->IsTired()) return;    // he is caught anyway
    ParkourGameController& game = *ParkourGameController::Instance();
    game.FallTime++;
    // Up to and including 438 m this was one more fall. Beyond that, the lines below replace the
    // count, so a single fall weighs as much as TooManyFalls.
    if (Player->object->Position().z <= NearTheEnd) return;
    game.isCompleteAllAction = true;
    game.FallTime = ChaseRules::TooManyFalls;
}

}  // namespace police::chase
