#include "cookie/Stories.h"

#include "cookie/CluesBox.h"
#include "memory/CaseState.h"
#include "parts/SceneLoader.h"
#include "parts/Utility.h"
#include "sound/AudioSource.h"
#include "soundtrack/SoundManager.h"
#include "station/Dressed.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

// --- Both ---

void TalkCookie::Describe(Type<TalkCookie>& type) {
    type.Needs("tavik", &TalkCookie::tavik);
    type.Needs("nimsa", &TalkCookie::nimsa);
    type.Needs("endPoint", &TalkCookie::endPoint);
}

Routine TalkCookie::Say(Ref<Animator> speaker, std::string voice, float pause) {
    speaker->SetTrigger("speak");
    co_await WaitForAudioComplete(Sounds().PlayVoice(voice));
    speaker->SetTrigger("idle");
    co_await GameSeconds(pause);
}

void TalkCookie::WalkOff(float tavikTime, float nimsaTime) {
    for (auto [who, time] : {std::pair(tavik, tavikTime), {nimsa, nimsaTime}}) {
        RotateTo(who->object, LookRotation(endPoint->Position() - who->object->Position()), 0.5f);
        MoveTo(who->object, endPoint->Position(), time).With(Ease::Linear);
        who->SetTrigger("walk");
    }
}

// --- Before the game ---

void StartAnimaCookie::Describe(Type<StartAnimaCookie>& type) {
    type.Base<TalkCookie>();
    type.Field("onComplete", &StartAnimaCookie::onComplete);
    type.Field("weiQun", &StartAnimaCookie::weiQun);
}

void StartAnimaCookie::OnFirstFrame() {
    Dressed::DressCaseCloths(tavik->object, CaseType::Steal);
    Utility::AddSkinnedMeshFromModle(nimsa->object, weiQun);
    ControlUV::Ins()->StartTavikAnima(UVAnimaType::Out, this, [this] { Start(Talk()); });
}

Routine StartAnimaCookie::Talk() {
    DebugBuild::Log("塔维和报案人说话");
    co_await Say(nimsa, "03008", 1);
    co_await Say(tavik, "03009", 0.5f);
    WalkOff(3, 3);
    onComplete.Raise();
    co_await GameSeconds(1);
    for (Ref<Animator> who : {tavik, nimsa}) who->object->SetActive(false);
}

// --- After it ---

void EndAnimaCookie::Describe(Type<EndAnimaCookie>& type) {
    type.Base<TalkCookie>();
    type.Needs("tavikPoint", &EndAnimaCookie::tavikPoint);
    type.Needs("nimsaPoint", &EndAnimaCookie::nimsaPoint);
    type.Field("backgroundSound", &EndAnimaCookie::backgroundSound);
    type.Field("spriteObjs", &EndAnimaCookie::spriteObjs);
}

void EndAnimaCookie::OnFirstFrame() {
    InitSprite();
    for (auto [who, point] : {std::pair(tavik, tavikPoint), {nimsa, nimsaPoint}}) {
        who->object->SetActive(true);
        who->object->SetPosition(point->Position());
        who->object->SetRotation(point->Rotation());
    }
    Start(Talk());
}

void EndAnimaCookie::InitSprite() {
    for (size_t i = 0; i < spriteObjs.size(); i++) spriteObjs[i]->sprite = CluesBox::Instance()->cluseSprite.at(i);
}

Routine EndAnimaCookie::Talk() {
    if (Ref<AudioSource> music = Camera::Main()->Get<AudioSource>()) {
        music->clip = backgroundSound;
        music->Play();
    }
    DebugBuild::Log("游戏结束剧情");
    co_await Say(nimsa, "03010", 0.5f);
    co_await Say(tavik, "03011", 0.5f);
    Ref<CluesDialogCookie> suspects = Find<CluesDialogCookie>();
    const Routine shown = suspects->Start(suspects->ShowPrisoner());
    co_await Say(nimsa, "03012", 0);
    co_await Until([shown] { return shown.Done(); });
    co_await Say(tavik, "03013", 0.5f);
    WalkOff(4, 3);
    Sounds().PlaySceneSound("CJ05_16塔维与妮莎离开");
    co_await GameSeconds(1.5);
    SceneLoader::Instance().LoadScene("地铁安监场景");
}

// --- The suspects ---

void CluesDialogCookie::Describe(Type<CluesDialogCookie>& type) {
    type.Needs("camera", &CluesDialogCookie::camera);
    type.Needs("backGround", &CluesDialogCookie::backGround);
    type.Field("prisonerObjs", &CluesDialogCookie::prisonerObjs);
    type.Needs("startPoint", &CluesDialogCookie::startPoint);
}

void CluesDialogCookie::OnFirstFrame() {
    backGround->SetActive(false);
    oldPosi = object->Position();
    oldScale = object->LocalScale();
}

Routine CluesDialogCookie::ShowPrisoner() {
    for (Ref<Object> shown : {camera, backGround}) shown->SetActive(true);
    object->SetPosition(startPoint->Position());
    object->SetLocalScale(Vec3(0));
    MoveTo(object, oldPosi, 0.5f);
    ScaleTo(object, oldScale, 0.5f);
    co_await GameSeconds(2);
    for (size_t i = 1; i < prisonerObjs.size(); i++) {
        ScaleTo(object, Vec3(0), 0.5f);
        ScaleTo(object, oldScale, 0.5f).After(0.5f);
        co_await GameSeconds(0.5);
        prisonerObjs[i]->SetActive(true);
        prisonerObjs[i - 1]->SetActive(false);
        co_await GameSeconds(2);
    }
    ScaleTo(object, Vec3(0), 0.5f);
    co_await GameSeconds(0.5);
}

}  // namespace police
