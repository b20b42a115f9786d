#include "citymap/RoadTipsMap.h"

#include "citymap/ControlMap.h"
#include "citymap/ReporterMap.h"
#include "citymap/ShowTipsByAStarMap.h"
#include "citymap/TeacherMap.h"
#include "world/Tween.h"

namespace police {

constexpr const char* PulseTween = "scaleTips";
constexpr const char* DrainTween = "fillAmount";

void RoadTipsMap::Describe(Type<RoadTipsMap>& type) {
    type.Needs("button", &RoadTipsMap::button);
    type.Needs("maskImage", &RoadTipsMap::maskImage);
    type.Needs("zheZhao", &RoadTipsMap::zheZhao);
    type.Needs("centerPosi", &RoadTipsMap::centerPosi);
    type.Needs("effect", &RoadTipsMap::effect);
    type.Method<&RoadTipsMap::OnButtonClick>("OnButtonClick");
}

Vec3 RoadTipsMap::Outside() const { return oldPosi + Vec3(2 * Get<Rect>()->Size().x, 0, 0); }

void RoadTipsMap::OnFirstFrame() {
    oldPosi = button->object->Position();
    button->object->SetActive(false);
    maskImage->SetEnabled(false);
    zheZhao->object->SetActive(false);
    ControlMap::Instance()->KaiChangEndAction.Add<&RoadTipsMap::Active>(this);
}

void RoadTipsMap::Active() {
    if (!TeacherMap::isDoneClickTeachMap()) return;
    button->object->SetActive(true);
    Return();
}

void RoadTipsMap::Return() {
    if (!button->object->ActiveSelf()) return;
    button->object->SetPosition(Outside());
    button->SetEnabled(false);
    MoveTo(button->object, oldPosi, 1).OnComplete(this, [this] { button->SetEnabled(true); });
    isInCD = false;
}

void RoadTipsMap::OnFrame() {
    if (isInCD || !TeacherMap::isDoneClickTeachMap()) return;
    if (scaleTime > 0) scaleTime -= clocks.frame;
    else Pulse();
}

void RoadTipsMap::Pulse() {
    scaleTime = 10;
    ScaleTo(button->object, Vec3(0.9f), 0.4f).Loops(6, true).Named(PulseTween).OnComplete(this, [this] { EndPulse(); });
    effect->SetActive(true);
}
void RoadTipsMap::EndPulse() {
    button->object->SetLocalScale(Vec3(0.8f));
    effect->SetActive(false);
}

void RoadTipsMap::OnButtonClick() {
    ControlMap::Instance()->teacherMap->StopClick();
    Sounds().DestorySound("11017", true);
    ShowTipsByAStarMap::Instance()->ShowTips(true);
    StopTweens(PulseTween);
    EndPulse();
    isInCD = true;
    button->SetEnabled(false);
    maskImage->fill = 1;
    maskImage->SetEnabled(true);
    TweenTo(maskImage.Get(), maskImage->fill, 0, 10).Named(DrainTween).OnComplete(this, [this] {
        isInCD = false;
        maskImage->SetEnabled(false);
        button->SetEnabled(true);
    });
    scaleTime = 10;
}

void RoadTipsMap::ClickTeacher(int index) {
    StopTweens(DrainTween);
    if (index > 0) {
        button->SetEnabled(true);
        maskImage->fill = 0;
        maskImage->SetEnabled(false);
        return;
    }
    Ref<Object> shown = button->object;
    shown->SetActive(true);
    button->SetEnabled(false);
    shown->SetPosition(centerPosi->Position());
    shown->SetLocalScale(Vec3(0));
    ScaleTo(shown, Vec3(1.5f), 0.6f).With(Ease::BackOut);
    zheZhao->object->SetActive(true);
    After(RealSeconds(2), [this, shown] {
        MoveTo(shown, oldPosi, 1).OnComplete(this, [this] {
            zheZhao->object->SetActive(false);
            button->SetEnabled(true);
        });
        ScaleTo(shown, Vec3(0.8f), 1);
    });
}

void RoadTipsMap::Hide() {
    button->SetEnabled(false);
    MoveTo(button->object, Outside(), 1);
}

void TipsTriggerMap::OnTriggerEnter(Collider& other) {
    if (IsOfficersCar(other)) ShowTipsByAStarMap::Instance()->ShowTips(false);
}

}  // namespace police
