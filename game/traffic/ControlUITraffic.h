#pragma once

#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police {

// The bar with the time that is left. In the last quarter its clock trembles.
class TimeBarTraffic : public Component {
public:
    static constexpr const char* Ticking = "12021倒计时提示音效";

    Ref<Rect> timeBar;                        // initially as wide as its frame
    Ref<Object> clock;
    Ref<ParticleSystem> timeEffect, clockEffect;
    Ref<Object> effectOfTime;                 // visible in the last quarter

    void SetTimeBar(float per);
    void HideClock();                         // call when the game ends
    static void Describe(Type<TimeBarTraffic>& type);

private:
    void Tremble();
    bool isPlayTime = false;
    float full = 0;
};

// A part of the overlay to which lights fly from the streets.
class LightGoalTraffic : public Component {
public:
    Ref<Object> moveLightEffect;              // template of a light
    Ref<Camera> uiCamera;
    static void Describe(Type<LightGoalTraffic>& type);

protected:
    void FlyLight(Vec3 worldPoint, Ref<Object> goal, std::function<void()> arrived);
};

// Text with thick, outlined letters, like numbers on toys.
class PlumpText : public Text {
public:
    Colour rim;
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<PlumpText>& type);

private:
    std::string laidOut;                      // the text in `plain`
    TextLayout plain;                         // the letters without their colours, for the rim
};

// Shows how many cars have arrived. For each, a light flies here.
class SuccessUITraffic : public LightGoalTraffic {
public:
    Ref<Text> text;
    Ref<ParticleSystem> successEffect;
    Ref<Image> sphere;                        // fills up

    void Init(int nowIndex, int count);
    void SetText(Vec3 worldPoint, int nowIndex, int count);
    static void Describe(Type<SuccessUITraffic>& type);
};

// Pictures of cars that are crossed out one by one.
class LostSliderTraffic : public LightGoalTraffic {
public:
    std::shared_ptr<Texture> errorImage;
    std::vector<Ref<Image>> carImage;
    std::vector<Ref<ParticleSystem>> replaceImageEffect;    // by picture
    void ControlErrorCarImage(Vec3 worldPoint);
    static void Describe(Type<LostSliderTraffic>& type);

private:
    size_t errorIndex = 0;
};

// A heart that fills.
class LoveSliderTraffic : public LightGoalTraffic {
public:
    Ref<Image> loveSlider, loveBack;
    Ref<ParticleSystem> loveEffect, headEffect;
    void ControlSlider(Vec3 worldPoint, float per);
    void OnFirstFrame() override { loveSlider->fill = 0; }
    static void Describe(Type<LoveSliderTraffic>& type);
};

// The overlay of the game.
class ControlUITraffic : public Singleton<ControlUITraffic> {
public:
    Ref<TimeBarTraffic> timeBar;
    Ref<SuccessUITraffic> successUI;
    static void Describe(Type<ControlUITraffic>& type);
};

}  // namespace police
