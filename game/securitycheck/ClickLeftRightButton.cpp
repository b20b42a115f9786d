#include "securitycheck/ClickLeftRightButton.h"

#include <algorithm>

#include "core/ObjectExtensions.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/NPCImageCheck.h"
#include "securitycheck/SecurityCheckControl.h"
#include "securitycheck/TeacherCheck.h"
#include "touch/InputBases.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

void ClickLeftRightButton::Describe(Type<ClickLeftRightButton>& type) {
    type.Field("CupObjs", &ClickLeftRightButton::CupObjs);
    type.Needs("MoveCup", &ClickLeftRightButton::MoveCup);
    type.Needs("CenterTarget", &ClickLeftRightButton::CenterTarget);
    type.Needs("leftButton", &ClickLeftRightButton::leftButton);
    type.Needs("rightButton", &ClickLeftRightButton::rightButton);
    type.Needs("dragLuggage", &ClickLeftRightButton::dragLuggage);
    type.Field("dragSpeed", &ClickLeftRightButton::dragSpeed);
    type.Field("buttonSize", &ClickLeftRightButton::buttonSize);
    type.Field("isStart", &ClickLeftRightButton::isStart);
    type.Property("middle", [](ClickLeftRightButton& strip) { return strip.Middle(); });
}

void ClickLeftRightButton::OnFirstFrame() {
    originalPosi = MoveCup->Position();
    twoCupDis = CupObjs.at(0)->Position().x - CupObjs.at(1)->Position().x;
    centerObj = CenterObj(CupObjs);
    for (Ref<Object> button : {leftButton, rightButton}) button->SetLocalScale(Vec3(0));
    EventTriggerListener::Get(leftButton).onClick.Add<&ClickLeftRightButton::LeftButton>(this);
    EventTriggerListener::Get(rightButton).onClick.Add<&ClickLeftRightButton::RightButton>(this);
    CameraCheck::Instance()->moveComplete.Add(this, [this] { isStart = true; });
    CameraCheck::Instance()->moveComplete.Add<&ClickLeftRightButton::SetButton>(this);
}

void ClickLeftRightButton::SetButton() {
    if (TeacherCheck::isTeach2) hideButton();
}

void ClickLeftRightButton::OnFrame() {
    if (!isStart || SecurityCheckControl::Instance()->isGameOver) return;
    if (input.Pressed()) OnDragAreaDown();
    if (isStartDrag) OnDrag();
}

static float PlaceOf(Ref<Object> suitcase) { return suitcase->Position().x; }

Ref<Object> ClickLeftRightButton::CenterObj(const Objects& objects) const {
    auto away = [this](Ref<Object> suitcase) { return std::abs(PlaceOf(suitcase) - PlaceOf(CenterTarget)); };
    return *std::ranges::min_element(objects, {}, away);
}
Ref<Object> ClickLeftRightButton::LeftObj(const Objects& objects) { return *std::ranges::max_element(objects, {}, PlaceOf); }
Ref<Object> ClickLeftRightButton::RightObj(const Objects& objects) { return *std::ranges::min_element(objects, {}, PlaceOf); }

void ClickLeftRightButton::MoveLeft(const Objects& objects) const {
    SetX(*RightObj(objects), PlaceOf(LeftObj(objects)) + twoCupDis);
}
void ClickLeftRightButton::MoveRight(const Objects& objects) const {
    SetX(*LeftObj(objects), PlaceOf(RightObj(objects)) - twoCupDis);
    DebugBuild::Log(fmt::format("left{}", twoCupDis));
}

void ClickLeftRightButton::ChangeState(const std::string& name) {
    dirState = name == "0" ? DirState::left : name == "1" ? DirState::main : name == "2" ? DirState::right : dirState;
}

void ClickLeftRightButton::Follow() {
    dragLuggage->OnDrag(MoveCup->Position());
    centerObj = CenterObj(CupObjs);
    ChangeState(centerObj->name);
    NPCImageCheck::Instance()->Change(Middle());
}

// --- By a button ---

void ClickLeftRightButton::SlideBy(float suitcases, Ref<Object> button) {
    if (!isStart || SecurityCheckControl::Instance()->isGameOver || input.touches.size() > 1 || tweens.Find(slide)) return;
    ScaleTo(button, Vec3(1.2f), 0.3f).OnComplete(this, [this, button] {
        ScaleTo(button, Vec3(1), 0.2f).OnComplete(this, [this] { hideButton(); });
    });
    moveType = MoveType::click;
    dragLuggage->StartDrag(MoveCup->Position());
    slide = MoveTo(MoveCup, MoveCup->Position() + Vec3(suitcases * twoCupDis, 0, 0), 1).OnStep(this, [this] { Follow(); }).Id();
}

static void Show(Ref<Object> button, bool isShown) {
    StopTweens(button.Get());
    ScaleTo(button, Vec3(isShown ? 1 : 0), 0.5f);
}

// The first suitcase has none to its left, the last one none to its right.
void ClickLeftRightButton::hideButton() {
    if (SecurityCheckControl::Instance()->isGameOver) return HideButton();
    Show(leftButton, dirState != DirState::left);
    Show(rightButton, dirState != DirState::right);
}

void ClickLeftRightButton::HideButton() {
    for (Ref<Object> button : {leftButton, rightButton}) Show(button, false);
}

// --- By a finger ---

bool ClickLeftRightButton::isInArea(float x) const {
    auto edge = [](Ref<Object> button, float inwards) {
        return Camera::Main()->ToScreen(button->Position() + Vec3(inwards, 0, 0)).x;
    };
    return edge(leftButton, -buttonSize) < x && x < edge(rightButton, buttonSize);
}

void ClickLeftRightButton::OnDragAreaDown() {
    if (input.touches.size() > 1 || !isInArea(input.Pointer().x)) return;
    tweens.Stop(slide);
    moveType = MoveType::drag;
    startPosition = input.Pointer();
    isStartDrag = true;
    isCanMove = false;
    dragLuggage->StartDrag(MoveCup->Position());
}

void ClickLeftRightButton::OnDrag() {
    if (input.touches.size() > 1) return Release();
    const Vec2 finger = input.Pointer(), way = finger - startPosition;
    if (isCanMove) {
        startPosition = finger;
        // Beyond the first and last suitcase, dragging moves them less and less.
        const float middle = PlaceOf(CenterTarget);
        const float beyond = std::max({0.0f, middle - PlaceOf(LeftObj(CupObjs)), PlaceOf(RightObj(CupObjs)) - middle});
        const float speed = dragSpeed * std::max(0.0f, 1 - 3 * beyond / twoCupDis);
        MoveCup->SetPosition(MoveCup->Position() - Vec3(speed * way.x * 339 / float(screen.width), 0, 0));
        Follow();
    } else if (glm::length(way / Vec2(screen.width, screen.height)) >= 0.06f) {
        startPosition = finger;
        isCanMove = true;
    }
    if (input.Released() || input.touches.empty()) Release();
}

void ClickLeftRightButton::Release() {
    isStartDrag = false;
    const float rest = CenterTarget->Position().x - centerObj->Position().x;
    slide = MoveTo(MoveCup, MoveCup->Position() + Vec3(rest, 0, 0), 0.5f).OnStep(this, [this] { Follow(); }).Id();
    hideButton();
}

// --- Demonstration ---

void ClickLeftRightButton::StartTeacher(std::function<void()> complete) {
    isStart = isStartDrag = false;
    tweens.Stop(slide);
    dragLuggage->StartDrag(MoveCup->Position());
    MoveCup->SetPosition(originalPosi);
    auto go = [this](float suitcases) {
        return MoveTo(MoveCup, originalPosi + Vec3(suitcases * twoCupDis, 0, 0), 1).OnStep(this, [this] { Follow(); });
    };
    go(-2).OnComplete(this, [this, go, complete] {
        go(0).After(0.3f).OnComplete(this, [this, complete] {
            complete();
            isStart = true;
            hideButton();
        });
    });
}

}  // namespace police
