#include "woodcabin/DragOpenWood.h"

#include "soundtrack/SoundManager.h"
#include "woodcabin/CameraWood.h"

namespace police {

void DragOpenWood::Describe(Type<DragOpenWood>& type) {
    type.Base<BaseDrag>();
    type.Needs("boxCollider", &DragOpenWood::boxCollider);
    type.Needs("anima", &DragOpenWood::anima);
    type.Field("dragType", &DragOpenWood::dragType);
    type.Field("tipsDir", &DragOpenWood::tipsDir);
    type.Needs("tipsPosi", &DragOpenWood::tipsPosi);
    type.Field("openPercent", &DragOpenWood::openPercent);
    type.Field("isComplete", &DragOpenWood::isComplete);
    type.Field("percent", &DragOpenWood::percent);
}

void DragOpenWood::OnFirstFrame() {
    meshCollider = boxCollider->object;
    BaseDrag::OnFirstFrame();
    boxCollider->SetEnabled(false);
    baseFurniture = Get<BaseFurniture>();
}

void DragOpenWood::Exit() {
    boxCollider->SetEnabled(false);
    tipsTime = 0;
    TeachControlWood::Instance()->StopTips();
}

void DragOpenWood::DragBegin(Ref<Object>) {
    if (isComplete || !baseFurniture->isOnInteract) isDrag = false;
    StopTweens(this);    // it may still be falling shut
    startMousePosi = FingerShare();
    TeachControlWood::Instance()->StopTips();
    tipsTime = 0;
}

void DragOpenWood::OnDraging(Vec3) {
    Vec2 way = FingerShare() - startMousePosi;
    float along = dragType == DragType::left ? -way.x : dragType == DragType::right ? way.x
                : dragType == DragType::up   ? way.y  : -way.y;
    percent = std::max(along, 0.0f);
    anima->Play("打开", percent);
    if (percent > openPercent) DragOver();
}

void DragOpenWood::DragOver() {
    isDrag = false;
    percent > openPercent ? Over() : Close();
}

void DragOpenWood::Over() {
    isComplete = true;    // from here on the door moves by itself
    boxCollider->SetEnabled(false);
    OnComplete.Raise();
}

void DragOpenWood::Close() {
    TweenTo(this, [this] { return percent; }, [this](float now) { percent = now; }, 0, 0.5f).With(Ease::Linear).For(this);
}

void DragOpenWood::OnFrame() {
    BaseDrag::OnFrame();
    if (isDrag || isComplete) return;
    if (baseFurniture->isOnInteract && boxCollider->Enabled() && !InteractWood::Instance()->isGameOver) Hint();
    anima->Play("打开", percent);
}

void DragOpenWood::Hint() {
    if (tipsTime < 7) {
        tipsTime += clocks.frame;
        return;
    }
    tipsTime = 0;
    if (InteractWood::Instance()->State != WoodHouseState::idle)
        TeachControlWood::Instance()->StartTips(tipsDir, tipsPosi->Position());
    DebugBuild::Log("播放提示:" + object->name);
    After(RealSeconds(3), [this] { tipsTime = float(chance.Range(2, 4)); });
}

// --- The pieces ---

BingXiangWood::BingXiangWood() : DoorWood({"10022冰箱门打开", "打开了冰箱", 0, 1, "", "3"}) {}
WanJuWood::WanJuWood() : DoorWood({"10028打开玩具箱", "打开了玩具箱", 1.01f, 1, "玩Ju里面"}) {}    // 1.01: after the lost thing is shown
YaoXiangWood::YaoXiangWood() : DoorWood({"10018药盒打开", "打开了药箱", 1, 1, "yao箱里面"}) {}
DianFanGuoWood::DianFanGuoWood() : DoorWood({"10028打开玩具箱", "", 2, 1.5f, "电fan煲里面"}) {}

void DoorWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    dragOpen = Get<DragOpenWood>();
    dragOpen->OnComplete.Add<&DoorWood::OpenComplete>(this);
}

void DoorWood::OpenComplete() {
    Opened();
    Sounds().PlaySceneSound(manner.sound);
    if (*manner.log) DebugBuild::Log(manner.log);
    if (*manner.inside) CameraWood::Instance()->MoveCamera(manner.inside, 1);
    Later(manner.searched, [this] { OnComplete(); });
    Later(manner.found, [this] { ShowLostThing(); });
}

void DoorWood::OnArriveOpen() {
    if (!*manner.inside) return ShowLostThing();
    CameraWood::Instance()->MoveCamera(manner.inside, 1);
    Later(1, [this] { ShowLostThing(); });
}

void DoorWood::OnExit() {
    dragOpen->Exit();
    StopTweens("MoveCamera");    // the camera may still be flying inside
}

}  // namespace police
