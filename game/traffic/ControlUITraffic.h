#pragma once

#include "parts/Singleton.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police {

// The bar that shows how much time is left. During the last quarter of the time, the picture of a clock trembles.
class TimeBarTraffic : public Component {
public:
    static constexpr const char* Ticking = "12021倒计时提示音效";

    Ref<Rect> timeBar;                        // its width shows the time that is left
    Ref<Object> clock;
    Ref<ParticleSystem> timeEffect, clockEffect;
    Ref<Object> effectOfTime;                 // visible in the last quarter of the time

    void SetTimeBar(float per);               // per: fraction of the time that is left
    void HideClock();                         // call when the game ends: stops the clock's trembling, sound and effects
    static void Describe(Type<TimeBarTraffic>& type);

private:
    void Tremble();
    bool isPlayTime = false;
    float full = 0;
};

// Base for counters on the overlay. Before a counter changes, a light flies to it from `worldPoint`, a place in the streets.
class LightGoalTraffic : public Component {
public:
    Ref<Object> moveLightEffect;              // template of a light
    Ref<Camera> uiCamera;                     // the camera that draws the overlay
    static void Describe(Type<LightGoalTraffic>& type);

protected:
    void FlyLight(Vec3 worldPoint, Ref<Object> goal, std::function<void()> arrived);
};

// Text with thick letters that have a rim, like numbers on toys.
class PlumpText : public Text {
public:
    Colour rim;
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<PlumpText>& type);

private:
    std::string laidOut;                      // the text for which `plain` was made
    TextLayout plain;                         // the letters without their colours, for the rim
};

// Shows how many cars have arrived. For each car, a light flies from the streets to this counter.
class SuccessUITraffic : public LightGoalTraffic {
public:
    Ref<Text> text;
    Ref<ParticleSystem> successEffect;
    Ref<Image> sphere;                        // fills as cars arrive

    // nowIndex: the number of cars that have arrived. count: the number of all cars.
    void Init(int nowIndex, int count);
    void SetText(Vec3 worldPoint, int nowIndex, int count);
    static void Describe(Type<SuccessUITraffic>& type);
};

// A row of car pictures. Each call of ControlErrorCarImage crosses out the next one.
class LostSliderTraffic : public LightGoalTraffic {
public:
    std::shared_ptr<Texture> errorImage;
    std::vector<Ref<Image>> carImage;
    std::vector<Ref<ParticleSystem>> replaceImageEffect;    // for each picture, the effect when it is crossed out
    void ControlErrorCarImage(Vec3 worldPoint);
    static void Describe(Type<LostSliderTraffic>& type);

private:
    size_t errorIndex = 0;
};

// A heart. ControlSlider fills it to the fraction `per`.
class LoveSliderTraffic : public LightGoalTraffic {
public:
    Ref<Image> loveSlider, loveBack;
    Ref<ParticleSystem> loveEffect, headEffect;
    void ControlSlider(Vec3 worldPoint, float per);
    void OnFirstFrame() override { loveSlider->fill = 0; }
    static void Describe(Type<LoveSliderTraffic>& type);
};

// The overlay of the traffic game.
class ControlUITraffic : public Singleton<ControlUITraffic> {
public:
    Ref<TimeBarTraffic> timeBar;
    Ref<SuccessUITraffic> successUI;
    static void Describe(Type<ControlUITraffic>& type);
};

}  // namespace police
