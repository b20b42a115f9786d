#include "securitycheck/NPCImageCheck.h"

#include <utility>

#include "parts/Effects.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/Passengers.h"
#include "securitycheck/SecurityCheckControl.h"
#include "soundtrack/SoundManager.h"
#include "station/Suspects.h"
#include "world/Tween.h"

namespace police {

void NPCImageCheck::Describe(Type<NPCImageCheck>& type) {
    type.Field("touXiang", &NPCImageCheck::touXiang);
    type.Needs("render", &NPCImageCheck::render);
    type.Needs("effect", &NPCImageCheck::effect);
    type.Needs("centerPosi", &NPCImageCheck::centerPosi);
    type.Needs("criticalEffect", &NPCImageCheck::criticalEffect);
    type.Needs("zheZhao", &NPCImageCheck::zheZhao);
    type.Needs("portrait", &NPCImageCheck::portrait);
    type.Field("thieves", &NPCImageCheck::thieves);
    type.Needs("daoluCamera", &NPCImageCheck::daoluCamera);
}

void NPCImageCheck::OnFirstFrame() {
    oldScale = object->LocalScale();
    // The passengers get random suitcases, but the thief gets the one with the stolen things.
    auto& npc = PutDownControlCheck::Instance()->npc;
    auto swap = [&](int a, int b) {
        std::swap(touXiang.at(size_t(a)), touXiang.at(size_t(b)));
        std::swap(npc.at(size_t(a)), npc.at(size_t(b)));
    };
    for (int i = 2; i > 0; i--) swap(i, chance.Range(0, i + 1));
    const std::string thief = GetName(int(SecurityCheckControl::Prisoner));
    for (int i = 0; i < 3; i++)
        if (touXiang[size_t(i)]->name.find(thief) != std::string::npos) swap(i, SecurityCheckControl::Instance()->PrisonerBoxIndex);
    render->sprite = touXiang[size_t(nowIndex)];
    object->SetLocalScale(Vec3(0));
    CameraCheck::Instance()->moveComplete.Add(this, [this] { ScaleTo(object, oldScale, 0.5f).With(Ease::BackOut); });
}

std::string NPCImageCheck::GetName(int type) {
    const Suspect* suspect = type < 0 ? nullptr : SuspectOf(NPCType(type));
    return suspect ? suspect->name : "";
}

void NPCImageCheck::Change(int index) {
    if (SecurityCheckControl::Instance()->isGameOver) return;    // the suitcases may still be sliding
    if (std::exchange(nowIndex, index) == index) return;
    render->sprite = touXiang[size_t(index)];
    StopTweens(object);
    ScaleTo(object, Vec3(0), 0.1f).OnComplete(this, [this] { ScaleTo(object, oldScale, 0.1f); });
    effect->Play();
    constexpr const char* Slides = "CJ06_07滑动安检机器屏幕";
    if (!Sounds().isPlay(Slides)) Sounds().PlaySceneSound(Slides);
}

void NPCImageCheck::GameOver() {
    StopTweens(object);
    render->SetEnabled(false);
    MoveTo(object, centerPosi->Position(), 0.5f);
    RotateTo(object, centerPosi->Rotation(), 0.5f);
    object->SetLayerOfAll(LayerNamed("daolu"));
    daoluCamera->fieldOfView = Camera::Main()->fieldOfView;
    Ref<Object> thief = thieves.at(size_t(SecurityCheckControl::Prisoner));
    for (Ref<Object> shown : {Ref<Object>(daoluCamera->object), criticalEffect, zheZhao, portrait, thief}) shown->SetActive(true);
    FadeTo(zheZhao, Dark, 0.3f);
    ScaleTo(object, centerPosi->LocalScale(), 0.5f).OnComplete(this, [this] {
        Sounds().PlaySceneSound("CJ06_08头像紧急闪烁");
        ScaleTo(object, centerPosi->LocalScale() * 0.9f, 0.5f).With(Ease::Linear).Loops(-1, true);
    });
}

}  // namespace police
