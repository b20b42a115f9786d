/*
 * Opens doors and turns the surveillance camera with timed tweens. Doors only open here, while the
 * surveillance camera also turns back, to the angles it had in its first frame. Taps and direct
 * calls both go through TurnTo(), which records the direction for the next tap.
 */
#include "citymap/Doors.h"

#include "citymap/ControlMap.h"
#include "memory/CaseState.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

void DoorMap::Describe(Type<DoorMap>& type) {
    type.Needs("left", &DoorMap::left);
    type.Needs("right", &DoorMap::right);
    type.Needs("end1", &DoorMap::end1);
    type.Needs("end2", &DoorMap::end2);
}
void DoorMap::Open(float after) {
    for (auto [wing, end] : {std::pair(left, end1), std::pair(right, end2)}) {
        MoveTo(wing, end->Position(), 0.5f).After(after);
        RotateTo(wing, end->Rotation(), 0.5f).After(after);
    }
}
void DoorMap::openDoor() {
    Open(0);
    Sounds().PlaySceneSound("CJ04_09糖果店门打开");
}
// Not virtual: called through a DoorMap, the door would open at once, with the candy shop's sound.
void BankDoorMap::openDoor() {
    Open(0.5f);
    DebugBuild::Log("09004银行门打开");
}

void HingeMap::Turn(float seconds) { TurnLocalTo(object, opened, seconds); }
void OpenHeMaDoor::OpenDoor() {
    Turn(1);
    Sounds().PlaySceneSound("10006河马家门打开");
}

void RotaMinitorMap::Describe(Type<RotaMinitorMap>& type) {
    type.Base<BaseClick>();
    type.Field("away", &RotaMinitorMap::away);
}
void RotaMinitorMap::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    oldRota = object->LocalEuler();
}
void RotaMinitorMap::TurnTo(Vec3 angles) {
    isAway = angles == away;
    TurnLocalTo(object, angles, 2);
    Sounds().PlaySceneSound("10005监控器转动");
}
void RotaMinitorMap::RotaMonitor() { TurnTo(away); }
void RotaMinitorMap::RestRota() { TurnTo(oldRota); }

void RotaMinitorMap::OnClick() {
    if (isRotaing || ControlMap::Instance()->caseType() == CaseType::Losthings) return;
    isRotaing = true;
    TurnTo(isAway ? oldRota : away);
    // Longer than the turn of 2 seconds, so a second tap can't reverse it half-way.
    After(RealSeconds(3), [this] { isRotaing = false; });
}

}  // namespace police
