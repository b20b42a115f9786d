#include "woodcabin/BaseFurniture.h"

#include "memory/LeagueTotal.h"
#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "woodcabin/LostThingWood.h"
#include "woodcabin/Motions.h"
#include "woodcabin/OverlayWood.h"

namespace police {

Vec2 FingerShare() { return input.Pointer() / Vec2(screen.width, screen.height); }

void BaseFurniture::Describe(Type<BaseFurniture>& type) {
    type.Field("type", &BaseFurniture::type);
    type.Field("meshCollider", &BaseFurniture::meshCollider);
    type.Needs("tipsEffect", &BaseFurniture::tipsEffect);
    type.Needs("wrongImagePosi", &BaseFurniture::wrongImagePosi);
    type.Needs("ScaleTrans", &BaseFurniture::ScaleTrans);
    type.Field("anima", &BaseFurniture::anima);
    type.Field("smokeEffect", &BaseFurniture::smokeEffect);
    type.Field("isOncomplete", &BaseFurniture::isOncomplete);
    type.Field("isOnInteract", &BaseFurniture::isOnInteract);
    type.Field("isLostThingIn", &BaseFurniture::isLostThingIn);
}

void BaseFurniture::OnFirstFrame() {
    boxCollider = Get<Collider>();
    for (Ref<Object> target : meshCollider) {
        EventTriggerListener& listener = EventTriggerListener::Get(target);
        listener.onClick.Add(this, [this](Ref<Object> obj) { Click(obj); });
        listener.onDown.Add(this, [this](Ref<Object>) { onDowmWhenComplete(); });
    }
    if (meshCollider.size() > 1) meshCollider[1]->SetActive(false);
}

// --- In the room ---

void BaseFurniture::PlayTipsBy() {
    tipsEffect->object->SetActive(true);
    OnTips();
}

void BaseFurniture::Click(Ref<Object> obj) {
    DebugBuild::Log(InfoOf<WoodHouseState>().NameOf(int(Cabin().State)));
    if (Cabin().State != WoodHouseState::idle || clocks.real - timeClick < 3) return;
    timeClick = clocks.real;
    DebugBuild::Log("点击了:" + obj->name);
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    if (isOncomplete && !isLostThingIn) {
        if (isCompleteClick) Poke();
        return;
    }
    if (!isOncomplete) Cabin().isOnMoveCamera = true;
    Cabin().ShutRoom();
    Later(1.5f, [this] { boxCollider->SetEnabled(false); });    // what is inside can be touched
    tipsEffect->Stop();
    OnClick();
}

void BaseFurniture::FlyHere(const char* inTheWay, float squeeze) {
    Squeeze(ScaleTrans, squeeze);
    Later(0.5f, [this, inTheWay] {
        Cabin().OnClickFurniture(type, [this] {
            isOnInteract = true;
            if (isOpen) OnComplete();    // the child had left before the search counted
            isOncomplete ? OnArriveOpen() : OnArrive();
        });
        if (*inTheWay) Cabin().HideObjs(inTheWay, false);
    });
}

// --- At the piece ---

void BaseFurniture::Opened() {
    isOpen = true;
    if (meshCollider.size() > 1) meshCollider[1]->SetActive(true);
    if (isLostThingIn) Cabin().uiControl->DisableButton();
    else if (smokeEffect) smokeEffect->SetActive(true);
}

void BaseFurniture::OnComplete() {
    if (isOpen && !isOnInteract) return;    // counts on the next visit
    if (std::exchange(isOncomplete, true)) return;
    LeagueTotal::SendEvent("zqmpl019", InteractWood::GetEvenFurnitureName(type));
    tipsEffect->Stop();
    if (isLostThingIn) return Cabin().uiControl->DisableButton();
    if (Cabin().isGameOver || !isOnInteract) return;
    Cabin().uiControl->clickWrong->ShowWrongImage(wrongImagePosi->Position());
    Sounds().DestorySound(NothingHere, true);
    Sounds().PlayVoice(NothingHere);
    Later(Sounds().GetClipLength(NothingHere) + 0.5f, [this] {
        DebugBuild::LogError("Complete Is On");
        Cabin().ReturnMain(true);
        OnReturnMain();
    });
}

void BaseFurniture::ShowLostThing() {
    if (!isLostThingIn) return;
    Ref<ClickLostWood> thing = LostThingControlWood::Instance()->nowLostObj->Get<ClickLostWood>();
    thing->isCanClick = true;
    thing->OnClick();
}

void BaseFurniture::OnReturnMain() {
    isOnInteract = false;
    boxCollider->SetEnabled(true);
    OnExit();
    Cabin().uiControl->clickWrong->Hide();
}

// --- Open and empty ---

void BaseFurniture::onDowmWhenComplete() {
    if (!isOncomplete || isLostThingIn || !isCompleteClick) return;
    isOnMouse = true;
    startMouse = FingerShare();
}

void BaseFurniture::OnFrame() {
    if (isOnMouse && glm::distance(FingerShare(), startMouse) > 0.1f) {
        isOnMouse = false;
        Poke();
        After(RealSeconds(1), [this] { ReturnImmediately(); });
    }
    if (input.Released()) isOnMouse = false;
}

void BaseFurniture::Poke() {
    isCompleteClick = false;
    After(RealSeconds(2), [this] { isCompleteClick = true; });
    OnCompleteClick();
}

void BaseFurniture::OnCompleteClick() {
    if (!Cabin().isGameOver && !Sounds().isPlay(NothingHere)) Sounds().PlayVoice(NothingHere);
}

void BaseFurniture::Swing(const char* sound) {
    anima->SetTrigger("CompleteClick");
    if (anima->IsIn("打开")) return;
    BaseFurniture::OnCompleteClick();
    Sounds().PlaySceneSound(sound);
}

// The room stays shut until the return that OnComplete has scheduled.
void BaseFurniture::ReturnImmediately() {
    if (Cabin().State == WoodHouseState::idle || !isOnInteract) return;
    Sounds().DestorySound(NothingHere, true);
    DebugBuild::LogError("--Immediately");
    Cabin().ReturnMain(false);
    OnReturnMain();
}

// --- Hidden and shown again: an animator loses its pose meanwhile ---

void BaseFurniture::OnDisabled() {
    if (anima) animaName = anima->Current().name;
}

void BaseFurniture::OnEnabled() {
    if (anima && isOpen) anima->Play(animaName, 0.99f);
}

// --- Places ---

void RandomSwitchWood::OnCreated() {
    for (int i = 0; i < object->ChildCount(); i++) {
        objs.push_back(object->Child(i));
        objs.back()->SetActive(false);
    }
    Ref<Object> chosen = objs.at(size_t(chance.Range(0, int(objs.size()))));
    InteractWood::Instance()->AddGameobj(chosen);
    chosen->SetActive(true);
}

}  // namespace police
