#pragma once

#include "foundation/Singleton.h"
#include "ui/Widgets.h"
#include "view/Particles.h"

namespace police {

// The time that is left. In the last quarter the clock trembles.
class TimeBarTraffic : public Component {
public:
    static constexpr const char* Ticking = "12021倒计时提示音效";

    Ref<Rect> timeBar;                        // as wide as its frame at the beginning
    Ref<Object> clock;
    Ref<ParticleSystem> timeEffect, clockEffect;
    Ref<Object> effectOfTime;                 // seen in the last quarter

    void SetTimeBar(float per);
    void HideClock();                         // the round is over
    static void Describe(Type<TimeBarTraffic>& type);

private:
    void Tremble();
    bool isPlayTime = false;
    float full = 0;
};

// How many cars have arrived. From its sign a light flies here for each.
class SuccessUITraffic : public Component {
public:
    Ref<Object> moveLightEffect;
    Ref<Camera> uiCamera;
    Ref<Text> text;
    Ref<ParticleSystem> successEffect;
    Ref<Image> sphere;                        // fills up

    void Init(int nowIndex, int count);
    void SetText(Vec3 worldPoint, int nowIndex, int count);
    static void Describe(Type<SuccessUITraffic>& type);
};

// What lies over the streets.
class ControlUITraffic : public Singleton<ControlUITraffic> {
public:
    Ref<TimeBarTraffic> timeBar;
    Ref<SuccessUITraffic> successUI;
    static void Describe(Type<ControlUITraffic>& type);
};

}  // namespace police
