#include "woodcabin/CurtainWood.h"

#include "core/ObjectExtensions.h"
#include "physics/Physics.h"
#include "woodcabin/Motions.h"

namespace police {
namespace {

constexpr const char* FindTheGear = "10003";
constexpr float AwayX = -2.16f;    // x of the hidden board, beside the window, metres
constexpr float Enough = 260;      // degrees; from here the crank turns by itself

}  // namespace

// --- The curtain ---

void CurtainWood::Describe(Type<CurtainWood>& type) {
    type.Base<BaseFurniture>();
    type.Field("gearType", &CurtainWood::gearType);
    type.Needs("gearObjs", &CurtainWood::gearObjs);
    type.Needs("UITrans", &CurtainWood::UITrans);
    type.Needs("sunLightEffect", &CurtainWood::sunLightEffect);
    type.Field("isDragGearComplete", &CurtainWood::isDragGearComplete);
}

void CurtainWood::OnCreated() {
    gearType = GearType(chance.Range(0, int(GearType::None)));
    Instance = this;
}

void CurtainWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    curtainTeach = object->GetBelow<CurtainTeachWood>();
    for (Ref<Object> socket : gearObjs) socket->SetActive(socket == gearObjs.at(size_t(gearType)));
    gearObjs[size_t(gearType)]->Child(1)->SetActive(false);
    oldUIPosi = UITrans->Position();
    UITrans->SetActive(false);
}

void CurtainWood::Init() {
    UITrans->SetActive(true);
    SetLocalX(*UITrans, AwayX);
    MoveTo(UITrans, oldUIPosi, 1).With(Ease::BackOut).For(this).OnComplete(this, [this] {
        Sounds().PlayVoice(FindTheGear);
        TellGears(true);
    });
}

void CurtainWood::TellGears(bool canDrag) {
    for (Ref<DragGearWood> gear : object->GetAllBelow<DragGearWood>(true)) gear->UIMoveComplete = canDrag;
}

void CurtainWood::OnFrame() {
    if (!isOnInteract || isDragGearComplete || isOnDragGear) return;
    teachTime += clocks.frame;
    if (teachTime < 5) return;
    teachTime = 0;
    curtainTeach->DragTeach();
}

void CurtainWood::StartDragGear() {
    teachTime = 0;
    isOnDragGear = true;
    curtainTeach->StopDragTeach();
}

void CurtainWood::DragGearComplete() {
    isDragGearComplete = true;
    DebugBuild::Log("拖拽齿轮到凹槽");
    gearObjs[size_t(gearType)]->Child(1)->SetActive(true);
    Vec3 away = UITrans->LocalPosition();
    away.x = AwayX;
    MoveLocalTo(UITrans, away, 1).With(Ease::BackOut).For(this).OnComplete(this, [this] { UITrans->SetActive(false); });
    Ref<RotaGearWood> crank = object->GetBelow<RotaGearWood>();
    crank->Init();
    crank->onCompleteAction.Add<&CurtainWood::OnRotaComplete>(this);
}

void CurtainWood::RotaGear() {
    if (isOnInteract && isDragGearComplete) curtainTeach->StartRotaTips();
}
void CurtainWood::StopRotaGear() { curtainTeach->StopRotaTips(); }

void CurtainWood::OnDragGear(float z) {
    OnDragGearAction.Raise(z / 360);
    if (z > Enough) ShowLostThing();
}

void CurtainWood::OnRotaComplete() {
    Opened();
    sunLightEffect->SetActive(true);
    After(RealSeconds(1), [this] { OnComplete(); });
}

void CurtainWood::OnExit() {
    StopTweens(this);
    UITrans->SetActive(false);
    curtainTeach->StopDragTeach();
    StopRotaGear();
    Sounds().DestorySound(FindTheGear, true);
    TellGears(false);
    if (!isOncomplete || std::exchange(isOnLight, true)) return;
    TweenTo(this, [] { return 0.0f; }, [this](float share) { OnDragGearAction.Raise(share); }, 1, 2).With(Ease::Linear);
}

// --- The gears ---

void DragGearWood::Describe(Type<DragGearWood>& type) {
    type.Base<BaseDrag>();
    type.Field("gearType", &DragGearWood::gearType);
    type.Needs("wrongImage", &DragGearWood::wrongImage);
    type.Field("UIMoveComplete", &DragGearWood::UIMoveComplete);
    type.Field("isComplete", &DragGearWood::isComplete);
}

void DragGearWood::OnFirstFrame() {
    BaseDrag::OnFirstFrame();
    curtain = object->GetAbove<CurtainWood>();
    gear = object->Child(0);
    localPosition = object->LocalPosition();
    oldrota = gear->LocalEuler();
    wrongImage->SetActive(false);
}

void DragGearWood::DragBegin(Ref<Object>) {
    if (!UIMoveComplete || isComplete) {
        isDrag = false;
        return;
    }
    curtain->StartDragGear();
    SavePosi();
    Scale(1.2f);
    SetDragObjLayer("DefaultAdd");
}

void DragGearWood::DragOver() {
    isDrag = false;
    for (Ref<DragGearWood> other : curtain->object->GetAllBelow<DragGearWood>()) other->OnReturnMain();
    Ref<Object> socket = curtain->gearObjs.at(size_t(curtain->gearType));
    for (const RayHit& hit : RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
        if (hit.collider->object == socket.Get()) {
            isComplete = true;
            return gearType == curtain->gearType ? Fit(socket) : Jam(socket);
        }
    GoHome();
}

void DragGearWood::OnReturnMain() {
    if (isComplete) GoHome();
}

void DragGearWood::GoHome() {
    isComplete = false;
    wrongImage->SetActive(false);
    StopTweens(gear.Get());
    gear->SetLocalEuler(oldrota);
    RestPosition();
    SetDragObjLayer("Default");
    curtain->OnEndDragGear();
}

void DragGearWood::Fit(Ref<Object> socket) {
    MoveTo(object, socket->Position(), 0.5f).For(object);
    RotateTo(object, socket->Rotation(), 0.5f).For(object);
    ScaleTo(object, object->LocalScale() * 1.2f, 0.5f).For(object).OnComplete(this, [this] {
        curtain->DragGearComplete();
        object->SetActive(false);
        curtain->OnEndDragGear();
    });
    Sounds().PlaySceneSound("10024正确齿轮合上");
}

void DragGearWood::Jam(Ref<Object> socket) {
    ScaleTo(object, object->LocalScale() * 1.2f, 0.5f).For(object);
    MoveTo(object, socket->Position(), 0.5f).For(object).OnComplete(this, [this] {
        wrongImage->SetActive(true);
        ShakeTurn(gear, {0, 0, 22}, 1).For(gear.Get()).OnComplete(this, [this] { GoHome(); });
    });
    Sounds().PlaySceneSound("10023拖动错误齿轮");
}

// --- The crank ---

void RotaGearWood::Describe(Type<RotaGearWood>& type) {
    type.Needs("colliderObjs", &RotaGearWood::colliderObjs);
    type.Needs("anima", &RotaGearWood::anima);
    type.Needs("effect", &RotaGearWood::effect);
    type.Field("isComplete", &RotaGearWood::isComplete);
    type.Field("isStartDrag", &RotaGearWood::isStartDrag);
}

void RotaGearWood::OnFirstFrame() {
    curtain = object->GetAbove<CurtainWood>();
    size = object->Parent()->LocalScale();
    for (Ref<Object> handle : colliderObjs)
        EventTriggerListener::Get(handle).onDown.Add(this, [this](Ref<Object>) { DragBegin(); });
}

void RotaGearWood::Init() {
    isStartDrag = true;
    object->Child(0)->SetActive(true);
    effect->SetActive(true);
}

void RotaGearWood::Hold(bool on) { ScaleTo(object->Parent(), size * (on ? 1.15f : 1), 0.5f); }

void RotaGearWood::DragBegin() {
    if (!isStartDrag || isComplete) return;
    Hold(true);
    finger.Begin(*object);
    isOnDrag = true;
    isOnTips = false;
    time = 0;
    curtain->StopRotaGear();
}

void RotaGearWood::OnFrame() {
    // Otherwise a tap on the machine from the room would hit the handle, and the camera would not come here.
    for (Ref<Object> handle : colliderObjs) handle->SetActive(curtain->isOnInteract && isStartDrag && !isComplete);
    if (isOnDrag) OnDrag();
    if (isOnDrag && !input.Held()) {
        isOnDrag = false;
        sound.Stop();
        Hold(false);
    }
    anima->Play("打开", object->LocalEuler().z / 360);
    if (isComplete || !isStartDrag || isOnDrag || isOnTips) return;
    time += clocks.frame;
    if (time < 6) return;
    time = 0;
    isOnTips = true;
    curtain->RotaGear();
}

void RotaGearWood::OnDrag() {
    if (!finger.Moves()) return sound.Rest();
    sound.Move();
    float step = finger.Step(*object), z = object->LocalEuler().z;
    if (step > 180 && z < 30) return curtain->RotaGear();    // backwards past the start: show the right direction
    finger.Accept();
    SetLocalAngleZ(*object, z + step);
    z = object->LocalEuler().z;
    curtain->OnDragGear(z);
    if (z <= Enough) return;
    isOnDrag = false;
    isComplete = true;
    sound.Stop();
    Hold(false);
    TweenTo(this, [this] { return object->LocalEuler().z; }, [this](float now) {
        SetLocalAngleZ(*object, now);
        curtain->OnDragGear(now);
    }, 359, 1);
    onCompleteAction.Raise();
}

// --- Hints and light ---

void CurtainTeachWood::Describe(Type<CurtainTeachWood>& type) {
    type.Needs("startObjs", &CurtainTeachWood::startObjs);
    type.Needs("rotaTips", &CurtainTeachWood::rotaTips);
}

void CurtainTeachWood::DragTeach() {
    ShakeTurn(startObjs.at(size_t(chance.Range(0, int(startObjs.size())))), {0, 0, 44}, 1).Named("CurtainTeachWood");
}

void ShaderColorChangeWood::Describe(Type<ShaderColorChangeWood>& type) {
    type.Field("NoLight", &ShaderColorChangeWood::NoLight);
    type.Field("NoLight2", &ShaderColorChangeWood::NoLight2);
    type.Field("isUseMate2", &ShaderColorChangeWood::isUseMate2);
}

void ShaderColorChangeWood::OnFirstFrame() {
    MeshRenderer& painted = *Get<MeshRenderer>();
    if (painted.materials.size() > 2) DebugBuild::LogError("材质过多");
    painted.OwnMaterial().colour = NoLight;
    if (painted.materials.size() > 1 && isUseMate2) painted.OwnMaterial(1).colour = NoLight2;
}

}  // namespace police
