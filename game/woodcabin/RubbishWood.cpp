#include "woodcabin/RubbishWood.h"

#include <algorithm>

#include "physics/Physics.h"
#include "soundtrack/SoundManager.h"
#include "view/Camera.h"
#include "woodcabin/LostThingWood.h"

namespace police {

// --- The heap ---

void RubbishWood::Describe(Type<RubbishWood>& type) {
    type.Base<BaseFurniture>();
    type.Needs("clearEffect", &RubbishWood::clearEffect);
    type.Needs("shadow", &RubbishWood::shadow);
    type.Field("nowCount", &RubbishWood::nowCount);
}

void RubbishWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    dragRibbishTeach = object->GetBelow<DragRibbishTeachWood>();
    count = int(object->GetAllBelow<DragRibbshWood>().size());
}

void RubbishWood::OnFrame() {
    if (!isOnInteract || isDragRubbishComplete || isOnDragRubbish) return;
    if (teachTime < 7) {
        teachTime += clocks.frame;
        return;
    }
    teachTime = 0;
    dragRibbishTeach->DragTeach();
}

void RubbishWood::OnDragRubbish() {
    teachTime = 0;
    isOnDragRubbish = true;
    dragRibbishTeach->StopDragTeach();
}

void RubbishWood::Fade(Colour to) {
    auto colour = [this]() -> Colour& { return shadow->OwnMaterial().colour; };
    TweenTo(shadow.Get(), [colour] { return Vec4(colour().r, colour().g, colour().b, colour().a); },
            [colour](Vec4 now) { colour() = {now.x, now.y, now.z, now.w}; }, Vec4(to.r, to.g, to.b, to.a), 0.5f);
}

void RubbishWood::OnDragRubbishComplete() {
    nowCount++;
    if (nowCount < count) {
        if (isLostThingIn) RayHitFor();
        float left = float(count - nowCount) / float(count);
        ScaleTo(shadow->object, Vec3(Lerp(0.8f, 1, left)), 0.5f);
        return Fade({1, 1, 1, Lerp(0.4f, 1, left)});
    }
    DebugBuild::Log("全部垃圾拖拽结束");
    isDragRubbishComplete = true;
    clearEffect->object->SetActive(true);
    clearEffect->Play();
    Fade({1, 1, 1, 0});
    OnComplete();
    ShowLostThing();
}

void RubbishWood::RayHitFor() {
    Vec3 thing = LostThingControlWood::Instance()->nowLostObj->Position(), eye = Camera::Main()->object->Position();
    auto covers = [](const RayHit& hit) { return hit.collider->object->tag == "road"; };
    std::vector<RayHit> between = RaycastAll({thing, Normalized(eye - thing)}, glm::distance(eye, thing));
    if (std::ranges::none_of(between, covers)) ShowLostThing();
}

void RubbishWood::OnExit() {
    teachTime = 0;
    dragRibbishTeach->StopDragTeach();
    After(RealSeconds(2), [this] { clearEffect->Stop(); });
}

// --- Its pieces ---

void DragRibbshWood::Describe(Type<DragRibbshWood>& type) {
    type.Base<BaseDrag>();
    type.Field("scaleFactor", &DragRibbshWood::scaleFactor);
    type.Field("ribbishType", &DragRibbshWood::ribbishType);
}

void DragRibbshWood::OnFirstFrame() {
    BaseDrag::OnFirstFrame();
    rubbish = object->GetAbove<RubbishWood>();
}

void DragRibbshWood::DragBegin(Ref<Object>) {
    if (!rubbish->isOnInteract) {
        isDrag = false;
        return;
    }
    SetDragObjLayer("DefaultAdd");
    Scale(1.1f * scaleFactor);
    rubbish->OnDragRubbish();
    rubbish->object->GetBelow<TrashCanWood>()->tipsObjs.at(size_t(ribbishType))->SetActive(true);
}

Ref<Object> DragRibbshWood::BinBelow() const {
    const char* number = ribbishType == RibbishType::Fruit ? "1" : "2";
    Camera& eye = *Camera::Main();
    for (const RayHit& hit : RaycastAll(eye.RayThrough(Vec2(eye.ToScreen(object->Position()))), 1000)) {
        const std::string& name = hit.collider->object->name;
        if (name.find("dj_lajitong") != name.npos && name.find(number) != name.npos) return hit.collider->object;
    }
    return nullptr;
}

void DragRibbshWood::DragOver() {
    rubbish->object->GetBelow<TrashCanWood>()->tipsObjs.at(size_t(ribbishType))->SetActive(false);
    if (Ref<Object> bin = BinBelow()) {
        isCanDrag = false;
        Start(move(bin));
        return;
    }
    Sounds().PlaySceneSound("10031垃圾弹回");
    rubbish->DragRubbishOver();
    RestPosition();
    SetDragObjLayer("Default");
}

Routine DragRibbshWood::move(Ref<Object> target) {
    Sounds().PlaySceneSound("10030垃圾进入垃圾箱");
    MoveTo(object, target->Position() + Vec3(0, 0.6f, 0), 0.5f);
    co_await GameSeconds(0.5);
    SetDragObjLayer("Default");
    MoveTo(object, target->Position(), 0.5f);
    ScaleTo(object, Vec3(0), 0.5f).OnComplete(this, [this] { object->SetActive(false); });
    rubbish->DragRubbishOver();
    rubbish->OnDragRubbishComplete();
}

// --- The hand ---

void DragRibbishTeachWood::Describe(Type<DragRibbishTeachWood>& type) {
    type.Needs("shouZhi", &DragRibbishTeachWood::shouZhi);
    type.Needs("startObjs", &DragRibbishTeachWood::startObjs);
    type.Needs("endObj", &DragRibbishTeachWood::endObj);
}

void DragRibbishTeachWood::DragTeach() {
    std::vector<Ref<DragRibbshWood>> left = startObjs;
    std::erase_if(left, [](Ref<DragRibbshWood> piece) { return !piece->object->IsActive(); });
    if (left.empty()) return;
    Ref<DragRibbshWood> piece = left[size_t(chance.Range(0, int(left.size())))];
    shouZhi->SetActive(true);
    shouZhi->SetPosition(piece->object->Position());
    MoveTo(shouZhi, endObj.at(size_t(piece->ribbishType))->Position(), 1.5f).Loops(4).Named("DragRibbishTeachWood")
        .OnComplete(this, [this] {
            StopDragTeach();
            object->GetAbove<RubbishWood>()->RestartTips();
        });
}

void DragRibbishTeachWood::StopDragTeach() {
    StopTweens("DragRibbishTeachWood");
    shouZhi->SetActive(false);
}

}  // namespace police
