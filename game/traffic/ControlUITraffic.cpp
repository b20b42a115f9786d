#include "traffic/ControlUITraffic.h"

#include "soundtrack/SoundManager.h"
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
    Sounds().DestorySound(Ticking, true);
    timeEffect->Stop();
    clockEffect->Stop();
    effectOfTime->SetActive(false);
    StopTweens("clock");
    clock->SetLocalEuler(Vec3(0));
}

// --- Lights ---

void LightGoalTraffic::Describe(Type<LightGoalTraffic>& type) {
    type.Needs("moveLightEffect", &LightGoalTraffic::moveLightEffect);
    type.Needs("uiCamera", &LightGoalTraffic::uiCamera);
}

void LightGoalTraffic::FlyLight(Vec3 worldPoint, Ref<Object> goal, std::function<void()> arrived) {
    Vec3 start = Camera::Main()->ToScreen(worldPoint);
    start.z = uiCamera->ToScreen(goal->Position()).z;
    Ref<Object> light = moveLightEffect->Clone();
    light->SetActive(true);
    light->SetPosition(uiCamera->ToWorld(start));
    MoveTo(light, goal->Position(), 1).OnComplete(this, [=] {
        light->Destroy();
        arrived();
    });
}

static void Fill(Ref<Image> image, float share, float seconds) {
    TweenTo(image.Get(), [=] { return image->fill; }, [=](float fill) { image->fill = fill; }, share, seconds);
}

// --- The cars ---

void PlumpText::Describe(Type<PlumpText>& type) {
    type.Base<Text>();
    type.Field("rim", &PlumpText::rim);
}

void PlumpText::Draw(Painter& painter, const Rectangle& area) {
    if (text != laidOut) {
        laidOut = text;
        plain = Layout();
        for (TextLayout::Letter& letter : plain.letters) letter.colour = -1;
    }
    const Vec2 corner{area.x, area.y};
    auto stroke = [&](const TextLayout& letters, float thick, Colour tint) {
        for (int side = 0; side < 12; side++) {
            const float turn = Pi / 6 * float(side);
            Paint(painter, letters, corner + Vec2(std::sin(turn), std::cos(turn)) * thick * letters.size, tint);
        }
    };
    stroke(plain, 0.13f, rim);
    stroke(Layout(), 0.045f, colour);
}

void SuccessUITraffic::Describe(Type<SuccessUITraffic>& type) {
    type.Base<LightGoalTraffic>();
    type.Needs("text", &SuccessUITraffic::text);
    type.Needs("successEffect", &SuccessUITraffic::successEffect);
    type.Needs("sphere", &SuccessUITraffic::sphere);
}

static std::string CountText(int now, int count) {
    return fmt::format("<color=#FFE92DFF>{}</color><color=#F94545FF> /{}</color>", now, count);
}

void SuccessUITraffic::Init(int nowIndex, int count) {
    sphere->fill = 0;
    text->text = CountText(nowIndex, count);
}

void SuccessUITraffic::SetText(Vec3 worldPoint, int nowIndex, int count) {
    Sounds().PlaySceneSound("12011成功调度");
    FlyLight(worldPoint, text->object, [=, this] {
        successEffect->Play();
        text->text = CountText(nowIndex, count);
        Fill(sphere, float(nowIndex) / float(count), 0.5f);
    });
}

void LostSliderTraffic::Describe(Type<LostSliderTraffic>& type) {
    type.Base<LightGoalTraffic>();
    type.Needs("errorImage", &LostSliderTraffic::errorImage);
    type.Needs("carImage", &LostSliderTraffic::carImage);
    type.Needs("replaceImageEffect", &LostSliderTraffic::replaceImageEffect);
}

void LostSliderTraffic::ControlErrorCarImage(Vec3 worldPoint) {
    size_t next = std::min(errorIndex++, carImage.size() - 1);
    FlyLight(worldPoint, carImage.at(next)->object, [=, this] {
        replaceImageEffect.at(next)->Play();
        After(GameSeconds(0.4), [=, this] { carImage[next]->sprite = errorImage; });
    });
}

void LoveSliderTraffic::Describe(Type<LoveSliderTraffic>& type) {
    type.Base<LightGoalTraffic>();
    type.Needs("loveSlider", &LoveSliderTraffic::loveSlider);
    type.Needs("loveBack", &LoveSliderTraffic::loveBack);
    type.Needs("loveEffect", &LoveSliderTraffic::loveEffect);
    type.Needs("headEffect", &LoveSliderTraffic::headEffect);
}

void LoveSliderTraffic::ControlSlider(Vec3 worldPoint, float per) {
    headEffect->object->SetLocalPosition({250 * per, 0, 0});
    headEffect->Play();
    FlyLight(worldPoint, loveBack->object, [=, this] {
        loveEffect->Play();
        Fill(loveSlider, per, 1);
    });
}

void ControlUITraffic::Describe(Type<ControlUITraffic>& type) {
    type.Needs("timeBar", &ControlUITraffic::timeBar);
    type.Needs("successUI", &ControlUITraffic::successUI);
}

}  // namespace police
