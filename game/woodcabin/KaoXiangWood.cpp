/*
 * Plays the oven's puzzle: the child turns two pictures upright, the lock falls off, and the door
 * can be dragged open. Control starts at KaoXiangWood, passes to LockWood::Init(), and each solved
 * RotaLockWood reports back through OnRotaComplete(). After the second one, Open() plays the fall
 * and calls LockComplete(), which hands over to DragOpenWood. isOnLock in the oven lets the
 * pictures react to a finger, and isOnRota in the lock pauses its hint. Leaving early resets an
 * unsolved puzzle, but a solved one stays solved.
 */
#include "woodcabin/KaoXiangWood.h"

#include "woodcabin/CameraWood.h"

namespace police {
namespace {

constexpr const char *LockView = "锁", *OvenView = "烤箱", *TurnThePictures = "10002";

}  // namespace

// --- The oven ---

void KaoXiangWood::Describe(Type<KaoXiangWood>& type) {
    type.Base<BaseFurniture>();
    type.Needs("lockEffect", &KaoXiangWood::lockEffect);
    type.Field("isOnLock", &KaoXiangWood::isOnLock);
    type.Field("isLookComplete", &KaoXiangWood::isLookComplete);
}

void KaoXiangWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    lockWood = object->GetBelow<LockWood>();
    dragOpen = Get<DragOpenWood>();
    dragOpen->OnComplete.Add<&KaoXiangWood::DragOpenComplete>(this);
    Cabin().zhuoZi->SetLocalScale({1, 0.85f, 1});
}

void KaoXiangWood::OnFrame() {
    BaseFurniture::OnFrame();
    // Time counts only while the child is at the oven with the lock still closed and the puzzle
    // not started. As `time` begins at 2, the first sparkle comes after 3 seconds.
    if (isLookComplete || isOnLock || !isOnInteract) return;
    time += clocks.frame;
    if (time < 5) return;
    time = 0;
    lockEffect->object->SetActive(true);
    lockEffect->Play();
    // The sparkles get 3 seconds, then the count restarts at 0 or 1. The next hint thus follows 7
    // to 8 seconds after the last.
    After(RealSeconds(3), [this] { time = float(chance.Range(0, 2)); });
}

void KaoXiangWood::OnClick() {
    FlyHere();
    Later(0.5f, [this] {    // if the left half of the room was in view, flies straight to the lock
        // In the other cases the flight ends at the oven, and a tap on the lock goes through
        // LockWood::StartMoveIn().
        if (CameraWood::Instance()->cameraState != CameraStateWood::left || isLookComplete) return;
        CameraWood::Instance()->MoveToByEase(LockView, 1, [this] { lockWood->Init(); }, Ease::CubicOut);
    });
}

void KaoXiangWood::OnArrive() {
    // On a later visit the lock may already be open; then the door can be dragged without a
    // puzzle.
    if (isLookComplete) LockComplete();
}

void KaoXiangWood::StartLock() {
    lockEffect->object->SetActive(false);
    isOnLock = true;
    // Withdraws the door's drag while the pictures are being turned. LockComplete() gives it back.
    dragOpen->Exit();
}

void KaoXiangWood::LockComplete() {
    isOnLock = false;
    isLookComplete = true;
    // If the child has left in the meantime, only the flags are set. OnArrive() calls this again
    // at the next visit.
    if (isOnInteract) dragOpen->StartDrag();
}

void KaoXiangWood::DragOpenComplete() {
    // Runs as soon as the finger has moved far enough, while the door is still opening by itself.
    Opened();
    ShowLostThing();
    OnComplete();
    Sounds().PlaySceneSound(DoorSound);
}

void KaoXiangWood::OnExit() {
    isOnLock = false;
    dragOpen->Exit();
    lockWood->OnExit();
}

// --- The lock ---

void LockWood::Describe(Type<LockWood>& type) {
    type.Base<BaseClick>();
    type.Needs("anima", &LockWood::anima);
    type.Needs("rotaObjs", &LockWood::rotaObjs);
    type.Needs("objs", &LockWood::objs);
    type.Needs("rotaTips", &LockWood::rotaTips);
    type.Field("isOncomplete", &LockWood::isOncomplete);
    type.Field("isIn", &LockWood::isIn);
    type.Method<&LockWood::StartMoveIn>("StartMoveIn");
}

void LockWood::OnFirstFrame() {
    BaseClick::OnFirstFrame();
    boxCollider = Get<Collider>();
    // The lock must stand below the oven in the object tree, because each finds the other by
    // searching it.
    kaoXiang = object->GetAbove<KaoXiangWood>();
}

void LockWood::StartMoveIn() {
    if (!kaoXiang->isOnInteract || isOncomplete) return;
    // Switched off before the flight, so that a second tap can't start the puzzle twice.
    boxCollider->SetEnabled(false);
    CameraWood::Instance()->MoveCamera(LockView, 1);
    // The delay equals the camera's flight. If the child goes back during it, the puzzle doesn't
    // start.
    InteractWood::Instance()->UntilReturn(this, 1, [this] { Init(); });
}

void LockWood::Init() {
    boxCollider->SetEnabled(false);
    // Sets isOnLock, without which RotaLockWood::DragBegin() ignores the finger.
    kaoXiang->StartLock();
    isIn = true;
    for (Ref<RotaLockWood> picture : rotaObjs) picture->Init();
    InteractWood::Instance()->UntilReturn(this, 0.5f, [] { Sounds().PlayVoice(TurnThePictures); });
}

void LockWood::OnFrame() {
    BaseClick::OnFrame();
    // The hint waits while a finger is turning a picture. Once shown, it stays until
    // StopRotaTips() hides it.
    if (isOncomplete || !isIn || isOnRota) return;
    rotaTipsTime += clocks.frame;
    if (rotaTipsTime < 5) return;
    rotaTipsTime = 0;
    rotaTips->SetActive(true);
}

void LockWood::StopRotaTips() {
    rotaTipsTime = 0;
    rotaTips->SetActive(false);
}

void LockWood::OnRotaComplete() {
    // A picture can't be grabbed again after it has reported, so each one counts once per puzzle.
    if (++index < 2) return;
    DebugBuild::Log("开锁完成");
    // Set before the animation, so that leaving during it finishes the puzzle in OnExit() instead
    // of resetting it.
    isOncomplete = true;
    Start(Open());
}

Routine LockWood::Open() {
    // The parts in objs share one parent, the lock's body. The list must not be empty, as at()
    // would throw.
    Ref<Object> body = objs.at(0)->Parent();
    for (Ref<Object> part : objs) MoveLocalTo(part, part->LocalPosition() - Vec3(0, 0, 0.2f), 1);
    co_await GameSeconds(1);
    MoveLocalTo(body, body->LocalPosition() + Vec3(0, 0, 0.0466f), 1);
    if (kaoXiang->isOnInteract) CameraWood::Instance()->MoveCamera(OvenView, 1);
    co_await GameSeconds(1);
    Vec3 rest = body->LocalEuler();
    auto turn = [body, rest](float angle) { body->SetLocalEuler(rest + Vec3(0, 0, angle)); };
    // Tweens the angle itself from 0 to 360, because a target rotation of 360 degrees equals the
    // present one and would show no turn.
    TweenTo(body.Get(), [] { return 0.0f; }, turn, 360, 1);
    co_await GameSeconds(1);
    Sounds().PlaySceneSound("10033锁打开掉落");
    anima->SetTrigger("open");
    co_await GameSeconds(2);
    // Reached 5 seconds after the start: 1 for the parts, 1 for the body, 1 for the turn and 2 for
    // the fall.
    kaoXiang->LockComplete();
}

void LockWood::OnExit() {
    if (isOncomplete) {    // the child left before it fell: it disappears
        // Stops Open() wherever it is. Its last step then never comes, so LockComplete() is called
        // here.
        StopRoutines();
        ScaleTo(object, Vec3(0), 0.3f).OnComplete(this, [this] { object->SetActive(false); });
        return kaoXiang->LockComplete();
    }
    // A picture that was already upright is lost too: the next Init() turns them all again.
    index = 0;
    isIn = isOnRota = false;
    boxCollider->SetEnabled(true);
    for (Ref<RotaLockWood> picture : rotaObjs) picture->OnExit();
    Sounds().DestorySound(TurnThePictures, true);
    StopRotaTips();
}

// --- Its pictures ---

void RotaLockWood::Describe(Type<RotaLockWood>& type) {
    type.Needs("lightEffect", &RotaLockWood::lightEffect);
    type.Field("outSideObj", &RotaLockWood::outSideObj);
    type.Needs("render", &RotaLockWood::render);
    type.Field("isComplete", &RotaLockWood::isComplete);
    type.Field("isOnDrag", &RotaLockWood::isOnDrag);
}

void RotaLockWood::OnFirstFrame() {
    kaoXiang = object->GetAbove<KaoXiangWood>();
    lockWood = object->GetAbove<LockWood>();
    // The picture and its ring start the same drag. A missing ring is skipped.
    for (Ref<Object> handle : {Ref<Object>(object), outSideObj})
        if (handle) EventTriggerListener::Get(handle).onDown.Add(this, [this](Ref<Object>) { DragBegin(); });
    Shine(false);
}

void RotaLockWood::Shine(bool on) {
    float light = on ? 1 : 184 / 255.0f;
    render->OwnMaterial().colour = {light, light, light};
}

void RotaLockWood::Init() {
    isComplete = true;    // can't be dragged until it has turned
    Shine(false);
    lightEffect->SetActive(false);
    // The target is at least 30 degrees from upright (330 is the nearest), outside the 25 that
    // Check() accepts, so no picture starts out solved. With the wait, it can be grabbed after 1
    // second.
    TurnLocalTo(object, {0, float(chance.Range(80, 330)), 0}, 0.5f).After(0.5f).For(this).OnComplete(this, [this] {
        isComplete = false;
    });
}

void RotaLockWood::DragBegin() {
    if (isComplete || !kaoXiang->isOnLock) return;
    finger.Begin(*object);
    isOnDrag = lockWood->isOnRota = true;
    Shine(true);
    lockWood->StopRotaTips();
}

void RotaLockWood::OnFrame() {
    if (!isOnDrag) return;
    if (finger.Moves()) {
        sound.Move();
        object->SetLocalEuler({0, object->LocalEuler().y + finger.Step(*object), 0});
        finger.Accept();
    }
    // Release is tested after the movement, so the finger's last step still counts in Check().
    if (input.Held()) return;
    isOnDrag = lockWood->isOnRota = false;
    Shine(false);
    Check();
}

void RotaLockWood::Check() {
    // Measures the shorter way round to upright: 340 is 20 degrees off and snaps into place, while
    // 30 stays as it is and can be turned further.
    if (std::abs(DeltaAngle(object->LocalEuler().y, 0)) >= 25) return;
    // Blocks a new drag during the half second of snapping. The lock hears of the picture only
    // after that.
    isComplete = true;
    Shine(true);
    Sounds().PlaySceneSound("10034转好图片锁");
    TurnLocalTo(object, Vec3(0), 0.5f).For(this).OnComplete(this, [this] {
        lightEffect->SetActive(true);
        lockWood->OnRotaComplete();
    });
}

void RotaLockWood::OnExit() {
    // Must come first: a tween that went on could still report to the lock after its count was
    // reset.
    StopTweens(this);
    isOnDrag = false;
    object->SetLocalEuler(Vec3(0));
    lightEffect->SetActive(false);
    Shine(false);
}

void InitLockTextureWood::Describe(Type<InitLockTextureWood>& type) {
    type.Needs("mate", &InitLockTextureWood::mate);
    type.Needs("render", &InitLockTextureWood::render);
}

void InitLockTextureWood::OnFirstFrame() {
    // One draw before the loop gives all renderers the same picture. `mate` must not be empty.
    auto picture = mate.at(size_t(chance.Range(0, int(mate.size()))));
    for (Ref<MeshRenderer> each : render) each->OwnMaterial().texture = picture;
}

}  // namespace police
