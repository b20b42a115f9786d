#include "securitycheck/NPCImageCheck.h"

#include <algorithm>

#include "securitycheck/CameraCheck.h"
#include "securitycheck/Passengers.h"
#include "securitycheck/SecurityCheckControl.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police {

void NPCImageCheck::Describe(Type<NPCImageCheck>& type) {
    type.Field("touXiang", &NPCImageCheck::touXiang);
    type.Needs("render", &NPCImageCheck::render);
    type.Needs("effect", &NPCImageCheck::effect);
    type.Needs("centerPosi", &NPCImageCheck::centerPosi);
    type.Needs("criticalEffect", &NPCImageCheck::criticalEffect);
    type.Needs("zheZhao", &NPCImageCheck::zheZhao);
    type.Needs("daoluCamera", &NPCImageCheck::daoluCamera);
}

void NPCImageCheck::OnFirstFrame() {
    oldScale = object->LocalScale();
    // Anybody may own any suitcase, but the thief's is the one with the stolen things.
    std::array owners{0, 1, 2};
    chance.Shuffle(owners);
    std::swap(*std::ranges::find(owners, int(SecurityCheckControl::Prisoner)),
              owners.at(size_t(SecurityCheckControl::Instance()->PrisonerBoxIndex)));
    auto arrange = [&owners](auto& list) {
        const auto byType = list;
        for (size_t i = 0; i < owners.size(); i++) list.at(i) = byType.at(size_t(owners[i]));
    };
    arrange(touXiang);
    arrange(PutDownControlCheck::Instance()->npc);
    render->sprite = touXiang[size_t(nowIndex)];
    object->SetLocalScale(Vec3(0));
    CameraCheck::Instance()->moveComplete.Add(this, [this] { ScaleTo(object, oldScale, 0.5f).With(Ease::BackOut); });
}

void NPCImageCheck::Change(int index) {
    if (std::exchange(nowIndex, index) == index) return;
    render->sprite = touXiang[size_t(index)];
    StopTweens(object);
    ScaleTo(object, Vec3(0), 0.1f).OnComplete(this, [this] { ScaleTo(object, oldScale, 0.1f); });
    effect->Play();
    constexpr const char* Slides = "CJ06_07滑动安检机器屏幕";
    if (!SoundManager::Instance().isPlay(Slides)) SoundManager::Instance().PlaySceneSound(Slides);
}

void NPCImageCheck::GameOver() {
    StopTweens(object);
    MoveTo(object, centerPosi->Position(), 0.5f);
    RotateTo(object, centerPosi->Rotation(), 0.5f);
    object->SetLayerOfAll(LayerNamed("daolu"));
    daoluCamera->fieldOfView = Camera::Main()->fieldOfView;
    for (Ref<Object> shown : {Ref<Object>(daoluCamera->object), criticalEffect, zheZhao}) shown->SetActive(true);
    ScaleTo(object, centerPosi->LocalScale(), 0.5f).OnComplete(this, [this] {
        SoundManager::Instance().PlaySceneSound("CJ06_08头像紧急闪烁");
        ScaleTo(object, centerPosi->LocalScale() * 0.9f, 0.5f).With(Ease::Linear).Loops(-1, true);
    });
}

}  // namespace police
