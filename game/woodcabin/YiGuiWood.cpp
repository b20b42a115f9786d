#include "woodcabin/YiGuiWood.h"

#include "touch/InputBases.h"
#include "woodcabin/LostThingWood.h"

namespace police {

// --- The wardrobe ---

void YiGuiWood::Describe(Type<YiGuiWood>& type) {
    type.Base<BaseFurniture>();
    type.Field("isCompleteLeft", &YiGuiWood::isCompleteLeft);
    type.Field("isCompleteRight", &YiGuiWood::isCompleteRight);
}

void YiGuiWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    zippers = object->GetAllBelow<ZipperAnimaWood>();
}

void YiGuiWood::OnDragZipper(const std::string& name, float precentage) {
    struct Side {
        const char* name;
        float enough;
        bool& isComplete;
    };
    Side sides[] = {{"左拉链", 0.7f, isCompleteLeft}, {"右拉链", 0.6f, isCompleteRight}};    // in the order of initLostThing
    for (int i = 0; i < 2; i++) {
        if (name != sides[i].name) continue;
        if (precentage <= sides[i].enough || std::exchange(sides[i].isComplete, true)) return;
        if (Get<InitLostThingWood>()->index == i) ShowLostThing();
        return;
    }
    DebugBuild::LogError("错误");
}

void YiGuiWood::OnFrame() {
    if (isOncomplete) return;
    if (isCompleteLeft && isCompleteRight) {
        if (!input.Held()) OnComplete();
        return;
    }
    if (isOnDragZipper || !isOnInteract) return;
    if (time < 8) {
        time += clocks.frame;
        return;
    }
    time = float(chance.Range(0, 3));
    Tips();
}

void YiGuiWood::Tips() {
    std::vector<Ref<ZipperAnimaWood>> shut = zippers;
    std::erase_if(shut, [](Ref<ZipperAnimaWood> zipper) { return zipper->isComplete; });
    if (shut.empty()) return;
    Ref<Object> light = shut[size_t(chance.Range(0, int(shut.size())))]->lightEffect;
    light->SetActive(true);
    After(RealSeconds(4), [this, light] {
        light->SetActive(false);
        time = float(chance.Range(0, 3));
    });
}

// --- The pull ---

void DragZipperWood::Describe(Type<DragZipperWood>& type) {
    type.Needs("meshCollider", &DragZipperWood::meshCollider);
    type.Needs("movePath", &DragZipperWood::movePath);
    type.Field("speed", &DragZipperWood::speed);
    type.Field("CurrentPrecentage", &DragZipperWood::CurrentPrecentage);
}

void DragZipperWood::OnFirstFrame() {
    std::vector<Vec3> points;
    for (Ref<Object> point : movePath) points.push_back(point->Position());
    path = ZipperPath(points);
    object->SetPosition(path.At(0));
    EventTriggerListener::Get(meshCollider).onDown.Add(this, [this](Ref<Object>) { OnBeginDrag(); });
}

Vec3 DragZipperWood::FingerPlace() const {
    Camera& eye = *Camera::Main();
    return eye.ToWorld(Vec3(input.Pointer(), eye.ToScreen(object->Position()).z));
}

void DragZipperWood::Hold(bool on) {
    StopTweens(this);
    ScaleTo(meshCollider->Parent(), Vec3(on ? 1.2f : 1), 0.5f).For(this);
}

void DragZipperWood::OnBeginDrag() {
    Hold(true);
    isDraging = true;
    oldMousePosi = input.Pointer();
    oldPlace = FingerPlace();
    DragBegin.Raise();
}

void DragZipperWood::OnFrame() {
    if (!isDraging) return;
    OnDrag();
    if (input.Held()) return;
    isDraging = false;
    sound.Stop();
    Hold(false);
    EndDrag.Raise();
}

void DragZipperWood::OnDrag() {
    if (std::exchange(oldMousePosi, input.Pointer()) == input.Pointer()) return sound.Rest();
    Vec3 place = FingerPlace();
    float pulled = path.Pull(CurrentPrecentage, (place - std::exchange(oldPlace, place)) * speed);
    if (pulled == CurrentPrecentage) return;
    CurrentPrecentage = pulled;
    object->SetPosition(path.At(pulled));
    sound.Move();
}

// --- The cloth ---

void ZipperAnimaWood::Describe(Type<ZipperAnimaWood>& type) {
    type.Needs("lightEffect", &ZipperAnimaWood::lightEffect);
    type.Needs("dragZipper", &ZipperAnimaWood::dragZipper);
    type.Field("isComplete", &ZipperAnimaWood::isComplete);
}

void ZipperAnimaWood::OnEnabled() {
    if (isComplete) Get<Animator>()->Play("打开", 1);    // an animator loses its pose while the wardrobe is hidden
}

void ZipperAnimaWood::OnFirstFrame() {
    yiGui = object->GetAbove<YiGuiWood>();
    dragZipper->DragBegin.Add(this, [this] {
        yiGui->isOnDragZipper = true;
        lightEffect->SetActive(false);
    });
    dragZipper->EndDrag.Add(this, [this] { yiGui->isOnDragZipper = false; });
}

void ZipperAnimaWood::OnFrame() {
    if (isComplete) return;
    yiGui->OnDragZipper(object->name, dragZipper->CurrentPrecentage);
    Get<Animator>()->Play("打开", dragZipper->CurrentPrecentage);
    isComplete = dragZipper->CurrentPrecentage >= 1;
}

}  // namespace police
