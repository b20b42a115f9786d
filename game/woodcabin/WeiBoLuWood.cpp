#include "woodcabin/WeiBoLuWood.h"

#include "soundtrack/SoundManager.h"
#include "touch/InputBases.h"

namespace police {
namespace {

constexpr const char* HintSound = "10019微波炉按钮提示";

}  // namespace

void WeiBoLuWood::Describe(Type<WeiBoLuWood>& type) {
    type.Base<BaseFurniture>();
    type.Needs("button", &WeiBoLuWood::button);
    type.Needs("tipsObj", &WeiBoLuWood::tipsObj);
    type.Field("isDone", &WeiBoLuWood::isDone);
}

void WeiBoLuWood::OnFirstFrame() {
    BaseFurniture::OnFirstFrame();
    EventTriggerListener::Get(button).onClick.Add(this, [this](Ref<Object>) { OnClickButton(); });
    Cabin().zhuoZi->SetLocalScale({1, 0.55f, 1});
}

void WeiBoLuWood::OnFrame() {
    if (!isOnInteract || isOncomplete || Cabin().isGameOver) return;
    if (teachTime < 7) {
        teachTime += clocks.frame;
        return;
    }
    teachTime = 0;
    tipsObj->SetActive(true);
    Sounds().PlaySceneSound(HintSound);
    After(RealSeconds(4), [this] {
        tipsObj->SetActive(false);
        teachTime = float(chance.Range(0, 3));
    });
}

void WeiBoLuWood::OnClickButton() {
    if (isOncomplete) return OnCompleteClick();
    if (std::exchange(isDone, true)) return;    // the door is still opening
    Sounds().DestorySound(HintSound, true);
    tipsObj->SetActive(false);
    anima->SetTrigger("open");
    Sounds().PlaySceneSound(DoorSound);
    Opened();
    Later(1, [this] {
        ShowLostThing();
        OnComplete();
    });
}

}  // namespace police
