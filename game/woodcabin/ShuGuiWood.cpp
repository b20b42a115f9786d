#include "woodcabin/ShuGuiWood.h"

#include <algorithm>

#include "physics/Physics.h"
#include "soundtrack/SoundManager.h"
#include "woodcabin/LostThingWood.h"

namespace police {
namespace {

constexpr const char* DoorSound = "10021书柜门打开";

}  // namespace

// --- The bookcase ---

void ShuGuiWood::Describe(Type<ShuGuiWood>& type) {
    type.Base<BaseFurniture>();
    type.Needs("openShuiGui", &ShuGuiWood::openShuiGui);
}

void ShuGuiWood::OnFrame() {
    std::vector<Ref<OpenShuGuiWood>> shut = openShuiGui;
    std::erase_if(shut, [](Ref<OpenShuGuiWood> door) { return door->isComplete; });
    if (shut.empty() || !isOnInteract || Cabin().isGameOver) return;
    if (tipsTime < 5) {
        tipsTime += clocks.frame;
        return;
    }
    tipsTime = 0;
    shut[size_t(chance.Range(0, int(shut.size())))]->PlayTips();
    After(RealSeconds(3), [this] { tipsTime = float(chance.Range(0, 2)); });
}

void ShuGuiWood::OnOpenComplete(const OpenShuGuiWood& door) {
    int spot = Get<InitLostThingWood>()->index;
    if (isLostThingIn && openShuiGui.at(size_t(spot)).Get() == &door) ShowLostThing();
    else door.smokeEffect->SetActive(true);
    if (std::ranges::all_of(openShuiGui, [](auto& each) { return each->isComplete; })) OnComplete();
}

void ShuGuiWood::OnCompleteClick() {
    for (const RayHit& hit : RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
        if (Ref<OpenShuGuiWood> door = hit.collider->object->Get<OpenShuGuiWood>()) return door->Poke();
}

void ShuGuiWood::NothingHere() {
    auto isOpen = [](Ref<OpenShuGuiWood> door) { return door->anima->IsIn("打开"); };
    if (std::ranges::any_of(openShuiGui, isOpen)) BaseFurniture::OnCompleteClick();
}

void ShuGuiWood::OnExit() {
    tipsTime = float(chance.Range(0, 2));
    TeachControlWood::Instance()->StopTips();
}

// --- Its doors ---

void OpenShuGuiWood::Describe(Type<OpenShuGuiWood>& type) {
    type.Base<BaseDrag>();
    type.Needs("anima", &OpenShuGuiWood::anima);
    type.Needs("smokeEffect", &OpenShuGuiWood::smokeEffect);
    type.Field("tipsDir", &OpenShuGuiWood::tipsDir);
    type.Needs("tipsPosi", &OpenShuGuiWood::tipsPosi);
    type.Field("isLeft", &OpenShuGuiWood::isLeft);
    type.Field("isComplete", &OpenShuGuiWood::isComplete);
    type.Field("percent", &OpenShuGuiWood::percent);
}

void OpenShuGuiWood::OnFirstFrame() {
    BaseDrag::OnFirstFrame();
    shuGui = object->GetAbove<ShuGuiWood>();
    percent = Closed();
}

void OpenShuGuiWood::OnEnabled() {
    if (isComplete) anima->Play("打开", 1);    // an animator loses its pose while the bookcase is hidden
}

void OpenShuGuiWood::OnFrame() {
    BaseDrag::OnFrame();
    if (!isDrag && !isComplete) anima->Play("打开", percent);
}

void OpenShuGuiWood::PlayTips() {
    if (!isDrag && InteractWood::Instance()->State != WoodHouseState::idle)
        TeachControlWood::Instance()->StartTips(tipsDir, tipsPosi->Position());
}

void OpenShuGuiWood::DragBegin(Ref<Object>) {
    if (isComplete || !shuGui->isOnInteract) {
        isDrag = false;
        return Poke();
    }
    StopTweens(this);    // it may still be falling shut
    startMousePosi = FingerShare();
    shuGui->RestartTips();
    TeachControlWood::Instance()->StopTips();
}

float OpenShuGuiWood::Way() const {
    float way = FingerShare().x - startMousePosi.x;
    return isLeft ? -way : way;
}

void OpenShuGuiWood::OnDraging(Vec3) {
    percent = Closed() + std::max(Way(), 0.0f);
    anima->Play("打开", percent);
    shuGui->RestartTips();
    if (Way() >= 0.1f) DragOver();
}

void OpenShuGuiWood::DragOver() {
    isDrag = false;
    if (Way() >= 0.1f) return Over();
    TweenTo(this, [this] { return percent; }, [this](float now) { percent = now; }, Closed(), 0.5f)
        .With(Ease::Linear).For(this);
}

// From here on the door moves by itself.
void OpenShuGuiWood::Over() {
    isComplete = true;
    shuGui->OnOpenComplete(*this);
    Sounds().PlaySceneSound(DoorSound);
}

void OpenShuGuiWood::Poke() {
    if (!isComplete || !std::exchange(isCompleteClick, false)) return;
    After(RealSeconds(1.5), [this] { isCompleteClick = true; });
    anima->SetTrigger("CompleteClick");
    if (anima->IsIn("打开")) return;
    shuGui->NothingHere();
    Sounds().PlaySceneSound(DoorSound);
}

}  // namespace police
