#include "securitycheck/SwitchCheck.h"

#include "physics/Physics.h"
#include "securitycheck/Passengers.h"
#include "securitycheck/TeacherCheck.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police {

void SwitchCheck::Describe(Type<SwitchCheck>& type) {
    type.Base<BaseDragDirection>();
    type.Needs("scale", &SwitchCheck::scale);
    type.Needs("switchButton", &SwitchCheck::switchButton);
    type.Field("rotaSpeed", &SwitchCheck::rotaSpeed);
    type.Field("isStart", &SwitchCheck::isStart);
}

void SwitchCheck::OnFirstFrame() {
    BaseDragDirection::OnFirstFrame();
    PutDownControlCheck::Instance()->onComplete.Add(this, [this] { isStart = true; });
}

void SwitchCheck::OnFrame() {
    BaseDragDirection::OnFrame();
    if (input.KeyPressed("rightbutton")) Tips();
}

Vec3 SwitchCheck::FromFoot(Vec3 otherwise) const {
    for (const RayHit& hit : RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
        if (hit.collider->object == meshCollider.Get()) return hit.point - scale->Position();
    return otherwise;
}

void SwitchCheck::DragBegin(Ref<Object> pressed) {
    if (!isStart) {
        isDrag = false;
        return;
    }
    BaseDragDirection::DragBegin(pressed);
    TeacherCheck::Instance()->Stop();
    StopTweens("Tips", true);
    ScaleTo(scale, Vec3(1.2f), 0.3f);
    oldPos = newPos = FromFoot(oldPos);
}

void SwitchCheck::DragOver() {
    ScaleTo(scale, Vec3(1), 0.3f);
    TeacherCheck::Instance()->Restart();
}

void SwitchCheck::Turn(float degrees) {
    totalAngel += degrees;
    scale->SetRotation(AngleAxis(degrees, {0, 0, 1}) * scale->Rotation());
}

void SwitchCheck::Direction(BaseDragDiretionEnum way) {
    if (way != BaseDragDiretionEnum::right || isEnd) return;
    TeacherCheck& teacher = *TeacherCheck::Instance();
    if (time_ > 0.1f) teacher.StopTeach1();
    time_ += clocks.frame / 2;
    newPos = FromFoot(newPos);
    Turn(Angle(oldPos, newPos) * rotaSpeed);
    if (totalAngel <= 20) return;
    isEnd = true;
    teacher.StopTeach1();
    teacher.dragComplete();
    Sounds().DestorySound("04003", false);
    Sounds().PlaySceneSound("CJ06_01滑动操控杆");
    Start(Open());
}

Routine SwitchCheck::Open() {
    while (totalAngel < 60) {
        Turn(60 * clocks.frame);
        co_await NextFrame();
    }
    TurnOnComplete.Raise();
    // It swings back, and sinks into its foot.
    RotateTo(scale, object->Rotation(), 0.35f).After(2.2f);
    MoveLocalTo(switchButton, {0, -1, 0}, 0.45f).After(2.5f);
    After(RealSeconds(3), [this] { scale->SetActive(false); });
}

void SwitchCheck::Tips() {
    if (!isEnd) ShakeTurn(switchButton, {0, 0, 11}, 1.5f).Named("Tips");
}

}  // namespace police
