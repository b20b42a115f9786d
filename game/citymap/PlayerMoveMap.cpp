#include "citymap/PlayerMoveMap.h"

#include "citymap/ControlMap.h"
#include "citymap/JoystackCcMap.h"
#include "citymap/TavikControlMap.h"
#include "citymap/TeacherMap.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

constexpr const char* Speed = "dynamicSpeed";    // name of the tweens of dynamicSpeed
constexpr const char* EngineSound = "CJ04_04警车开动";
constexpr const char* BrakeSound = "CJ04_05警车刹车";

void PlayerMoveMap::Describe(Type<PlayerMoveMap>& type) {
    type.Field("moveSpeed", &PlayerMoveMap::moveSpeed);
    type.Field("dynamicSpeed", &PlayerMoveMap::dynamicSpeed);
    type.Field("inertia", &PlayerMoveMap::inertia);
    type.Needs("rayTransform", &PlayerMoveMap::rayTransform);
    type.Field("maskOfNormal", &PlayerMoveMap::maskOfNormal);
}

void PlayerMoveMap::OnCreated() {
    Instance = this;
    moveEnd.Add<&PlayerMoveMap::OnMoveEnd>(this);
    moveStart.Add<&PlayerMoveMap::OnMoveStart>(this);
}
void PlayerMoveMap::OnFirstFrame() {
    anima = TavikControlMap::Instance()->tavikAnima;
    car = TavikControlMap::Instance()->carAnima;
}
void PlayerMoveMap::OnDestroyed() {
    moveEnd.Remove<&PlayerMoveMap::OnMoveEnd>(this);
    moveStart.Remove<&PlayerMoveMap::OnMoveStart>(this);
    Instance = nullptr;
}

// --- The drive ---

void PlayerMoveMap::OnFrame() {
    bool mayDrive = JoystackCcMap::isCanTap && JoystackCcMap::Instance()->Enabled() && ControlMap::mapState == MapState::Idle;
    if (mayDrive && input.Released() && currentTapMoveTime > 0) Sounds().DestorySound(EngineSound, true);
    if (!JoystackCcMap::IsOnMap() || !mayDrive || !input.Held() || !FindTarget()) return;
    if (JoystackCcMap::isMoveStart) JoystackCcMap::isClickStart = JoystackCcMap::isDoubleClickStart = false;
    DriveByTap();
    if (!_turnBase || IsAtTarget()) return;
    Vec3 way = HitWordPos - object->Position();
    tapNorm = Normalized(way);
    Move(moveSpeed);
    if (Angle(object->Forward(), way) > 50) Rota();
    else object->SetRotation(LookRotation(HitWordPos - object->Position()));
    moveTime += clocks.frame;
}

bool PlayerMoveMap::FindTarget() {
    for (const RayHit& hit : RaycastAll(Camera::Main()->RayThrough(input.Pointer()))) {
        const Object& met = *hit.collider->object;
        if (met.tag == "Player") return false;
        if (met.tag != "road") continue;
        HitWordPos = {hit.point.x, object->Position().y, hit.point.z};
        currentTapMoveTime = 0;
    }
    return true;
}

bool PlayerMoveMap::IsAtTarget() const { return glm::distance(HitWordPos, anima->object->Position()) <= 1; }

void PlayerMoveMap::DriveByTap() {
    bool& dashes = JoystackCcMap::isDoubleClickStart;
    if (!JoystackCcMap::isClickStart && !dashes) return;
    const bool isThere = IsAtTarget();    // then it doesn't turn, or it would swing below the finger
    if (currentTapMoveTime == 0) {
        if (!anima->IsIn("开车3")) CrossFade("开车3", "开车");
        tapNorm = Normalized(HitWordPos - object->Position());
        if (!isThere) Rota();
        ResetTrigger("parking");
        EndSpeedAnimations();
        dynamicSpeed = 1;
        ControlMap::Instance()->teacherMap->StopDragTeach();
        Hum();
    }
    currentTapMoveTime += clocks.frame;
    if (!isThere) Move(dashes ? 3 * moveSpeed : moveSpeed);
    if (currentTapMoveTime <= (dashes ? 0.66f : 0.8f)) return;
    currentTapMoveTime = 0;
    JoystackCcMap::isClickStart = dashes = false;
    PlayerControlMap::Instance()->MoveEnd();
    SetTrigger("stop");
    AnimateSpeed(0);
    Sounds().DestorySound(EngineSound, true);
}

void PlayerMoveMap::Move(float speed) {
    TavikControlMap::Instance()->agent->Move(tapNorm * (clocks.frame * speed / 10 * dynamicSpeed));
}

void PlayerMoveMap::Rota() {
    Vec3 way = HitWordPos - object->Position(), pivot = anima->object->Position();
    Quat turn = AngleAxis(Angle(object->Forward(), way) * (glm::dot(Normalized(way), object->Right()) >= 0 ? 1 : -1), object->Up());
    object->SetPosition(pivot + turn * (object->Position() - pivot));
    object->SetRotation(turn * object->Rotation());
}

void PlayerMoveMap::OnMoveStart() {
    EndSpeedAnimations();
    ResetTrigger("parking");
    starting = After(RealSeconds(0.1), [this] { CrossFade("发动", "发动"); });
    moveTime = 0;
    CrossFade("开车3", "开车");
    dynamicSpeed = 0;
    AnimateSpeed(1);
    _turnBase = true;
    Hum();
}

void PlayerMoveMap::OnMoveEnd() {
    EndSpeedAnimations();
    ResetTrigger("startMove");
    SoundManager& sounds = Sounds();
    if (moveTime > 2 && ControlMap::mapState == MapState::Idle) {
        SetTrigger("parking");
        if (!sounds.isPlay(BrakeSound)) sounds.PlaySceneSound(BrakeSound);
    } else {
        CrossFade("停住", "停住");
    }
    runningOut = After(RealSeconds(inertia), [this] { StandStill(); });
    AnimateSpeed(0);
    sounds.DestorySound(EngineSound, true);
}

void PlayerMoveMap::TurnBody() {
    const float before = std::exchange(behind, swing.Follow(*object, 0.15f, ControlMap::mapState == MapState::Idle));
    if (behind == before) return;
    const Quat turn = AngleAxis(behind - before, {0, 1, 0});
    const Vec3 seat = anima->object->LocalPosition();
    for (const auto& part : object->Children()) {
        part->SetLocalPosition(seat + turn * (part->LocalPosition() - seat));
        part->SetLocalRotation(turn * part->LocalRotation());
    }
}

void PlayerMoveMap::OnLateFrame() {
    TurnBody();
    if (ControlMap::mapState != MapState::Idle || !input.Held()) return;
    RayHit ground;
    if (Raycast({rayTransform->Position(), -rayTransform->Up()}, ground, 100, maskOfNormal))
        object->SetRotation(FromTo(object->Up(), ground.normal) * object->Rotation());
}

// --- Animation and sound ---

void PlayerMoveMap::CrossFade(const char* tavik, const char* ofCar) {
    anima->CrossFadeIn(tavik, 0.2f);
    car->CrossFadeIn(ofCar, 0.2f);
}
void PlayerMoveMap::SetTrigger(const char* name) {
    car->SetTrigger(name);
    anima->SetTrigger(name);
}
void PlayerMoveMap::ResetTrigger(const char* name) {
    car->ResetTrigger(name);
    anima->ResetTrigger(name);
}

void PlayerMoveMap::AnimateSpeed(float to) {
    TweenTo(this, dynamicSpeed, to, 1).With(Ease::QuadOut).Named(Speed);    // the car reacts at once
}
void PlayerMoveMap::EndSpeedAnimations() {
    StopTweens(Speed);
    delays.Cancel(starting);
    if (runningOut) StandStill();
}
void PlayerMoveMap::StandStill() {
    delays.Cancel(std::exchange(runningOut, 0));
    _turnBase = false;
}

void PlayerMoveMap::Hum() {
    SoundManager& sounds = Sounds();
    sounds.DestorySound(BrakeSound, true);
    if (!sounds.isPlay(EngineSound)) sounds.PlaySceneSound(EngineSound, 0, true);
}

}  // namespace police
