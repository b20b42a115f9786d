#include "securitycheck/TeacherCheck.h"

#include <algorithm>

#include "parts/SceneLoader.h"
#include "securitycheck/CameraCheck.h"
#include "securitycheck/CatchPrisonerCheck.h"
#include "securitycheck/ClickLeftRightButton.h"
#include "securitycheck/CluesUICheck.h"
#include "securitycheck/SwitchCheck.h"
#include "touch/ControlMaskDiving.h"
#include "world/Tween.h"

namespace police {

void TeacherCheck::Describe(Type<TeacherCheck>& type) {
    type.Needs("center", &TeacherCheck::center);
    type.Needs("posiOfMask", &TeacherCheck::posiOfMask);
    type.Needs("shouZhi", &TeacherCheck::shouZhi);
    type.Needs("jianTou", &TeacherCheck::jianTou);
    type.Field("isStartTeach2", &TeacherCheck::isStartTeach2);
    type.Static("isTeach1", &TeacherCheck::isTeach1);
    type.Static("isTeach2", &TeacherCheck::isTeach2);
}

void TeacherCheck::OnFirstFrame() {
    for (Ref<Object> sign : {shouZhi, jianTou}) sign->SetActive(false);
    CameraCheck::Instance()->moveComplete.Add<&TeacherCheck::StartCheckTeach>(this);
}

// --- The lever ---

void TeacherCheck::Teach1() {
    jianTou->SetActive(true);
    if (!isTeach1) ControlMaskDiving::Instance()->SetPosition(posiOfMask->Position(), 0.7f);
    hints = delays.Every(this, GameSeconds(1), GameSeconds(5), [this] { isTeach1 ? IdleTeachCheck() : TipsRepeat(); });
}

void TeacherCheck::TipsRepeat() { SwitchCheck::Instance()->Tips(); }
void TeacherCheck::IdleTeachCheck() {
    if (isIdle) TipsRepeat();
}

void TeacherCheck::Stop() {
    isIdle = false;
    if (isTeach1) jianTou->SetActive(false);
}

void TeacherCheck::StopTeach1() {
    if (std::exchange(isTeach1, true)) return;
    delays.Cancel(hints);
    jianTou->SetActive(false);
    ControlMaskDiving::Instance()->Hide();
}

// --- The screen ---

void TeacherCheck::StartCheckTeach() {
    if (isTeach2) return;
    DebugBuild::Log(" 开始引导");
    isStartTeach2 = true;
    After(RealSeconds(1), [this] {
        ControlMaskDiving::Instance()->SetPosition(center->Position(), 1.3f);
        shouZhi->SetActive(true);
        ClickLeftRightButton::Instance()->StartTeacher([this] { StopTeach2(); });
    });
}

void TeacherCheck::StopTeach2() {
    isStartTeach2 = false;
    isTeach2 = true;
    shouZhi->SetActive(false);
    ControlMaskDiving::Instance()->Hide();
    Find<ClickTavikCheck>()->Say("04001");
    CluesUICheck::Instance()->ShakeUI();
}

// --- The overlay ---

void UIControlCheck::Describe(Type<UIControlCheck>& type) {
    type.Field("rightUI", &UIControlCheck::rightUI);
    type.Needs("back", &UIControlCheck::back);
    type.Method<&UIControlCheck::LoadScene>("LoadScene");
}

void UIControlCheck::RightImage(Ref<Object> target) {
    auto free = std::ranges::find_if(rightUI, [](Ref<Image> tick) { return !tick->Enabled(); });
    if (free == rightUI.end()) return;
    Ref<Image> tick = *free;
    tick->SetEnabled(true);
    tick->fill = 0;
    tick->Get<Rect>()->PutAt(Camera::Main()->ToScreen(target->Position()));
    TweenTo(tick.Get(), [] { return 0.0f; }, [tick](float share) { tick->fill = share; }, 1, 0.5f).With(Ease::Linear);
}

void UIControlCheck::HideUI() {
    for (Ref<Image> tick : rightUI) tick->SetEnabled(false);
}

void UIControlCheck::LoadScene() { SceneLoader::Instance().LoadPolice(); }

}  // namespace police
