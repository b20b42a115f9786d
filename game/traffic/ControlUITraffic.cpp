#include "traffic/ControlUITraffic.h"

#include "foundation/SoundManager.h"
#include "world/Tween.h"

namespace police {

// --- The time ---

void TimeBarTraffic::Describe(Type<TimeBarTraffic>& type) {
    type.Needs("timeBar", &TimeBarTraffic::timeBar);
    type.Needs("clock", &TimeBarTraffic::clock);
    type.Needs("timeEffect", &TimeBarTraffic::timeEffect);
    type.Needs("clockEffect", &TimeBarTraffic::clockEffect);
    type.Needs("effectOfTime", &TimeBarTraffic::effectOfTime);
}

void TimeBarTraffic::SetTimeBar(float per) {
    if (full == 0) full = timeBar->size.x;
    timeBar->size.x = full * Clamp01(per);
    if (per >= 0.25f || std::exchange(isPlayTime, true)) return;
    timeEffect->Play();
    clockEffect->Play();
    effectOfTime->SetActive(true);
    Tremble();
}

void TimeBarTraffic::Tremble() {
    auto turn = [this](float over) {
        clock->SetLocalEuler({0, 0, 22 * (1 - over) * std::sin(over * 10 * Pi)});
    };
    TweenTo(this, [] { return 0.0f; }, turn, 1, 1).With(Ease::Linear).Loops(-1).Named("clock");
}

void TimeBarTraffic::HideClock() {
    SoundManager::Instance().DestorySound(Ticking, true);
    timeEffect->Stop();
    clockEffect->Stop();
    effectOfTime->SetActive(false);
    StopTweens("clock");
    clock->SetLocalEuler(Vec3(0));
}

// --- The cars ---

void SuccessUITraffic::Describe(Type<SuccessUITraffic>& type) {
    type.Needs("moveLightEffect", &SuccessUITraffic::moveLightEffect);
    type.Needs("uiCamera", &SuccessUITraffic::uiCamera);
    type.Needs("text", &SuccessUITraffic::text);
    type.Needs("successEffect", &SuccessUITraffic::successEffect);
    type.Needs("sphere", &SuccessUITraffic::sphere);
}

void SuccessUITraffic::Init(int nowIndex, int count) {
    sphere->fill = 0;
    text->text = fmt::format("<color=#FFE92DFF>{}</color><color=#F94545FF> /{}</color>", nowIndex, count);
}

void SuccessUITraffic::SetText(Vec3 worldPoint, int nowIndex, int count) {
    Vec3 goal = text->object->Position(), start = Camera::Main()->ToScreen(worldPoint);
    start.z = uiCamera->ToScreen(goal).z;
    Ref<Object> light = moveLightEffect->Clone();
    light->SetActive(true);
    light->SetPosition(uiCamera->ToWorld(start));
    SoundManager::Instance().PlaySceneSound("12011成功调度");
    MoveTo(light, goal, 1).OnComplete(this, [=, this] {
        light->Destroy();
        successEffect->Play();
        float before = sphere->fill;
        Init(nowIndex, count);
        sphere->fill = before;
        TweenTo(this, [this] { return sphere->fill; }, [this](float fill) { sphere->fill = fill; },
                float(nowIndex) / float(count), 0.5f);
    });
}

void ControlUITraffic::Describe(Type<ControlUITraffic>& type) {
    type.Needs("timeBar", &ControlUITraffic::timeBar);
    type.Needs("successUI", &ControlUITraffic::successUI);
}

}  // namespace police
