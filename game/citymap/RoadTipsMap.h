#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "ui/Widgets.h"

namespace police {

// The button that shows the way to the reporter, the character who called the police. It slides in when the child can drive,
// and pulses now and then. After each use it is disabled for ten seconds, while a dark shade on the button shrinks. The
// tutorial explains the button in two lessons.
class RoadTipsMap : public Singleton<RoadTipsMap> {
public:
    Ref<Button> button;
    Ref<Image> maskImage;                // the dark shade on the button
    Ref<Image> zheZhao;                  // darkens the screen while the tutorial presents the button
    Ref<Object> centerPosi;              // where the tutorial presents the button
    Ref<Object> effect;                  // a glow while the button pulses

    void OnButtonClick();
    void ClickTeacher(int index);        // call when a lesson begins; index: 0 for the first lesson, 1 for the second
    void Hide();                         // slides the button out; call when the car has reached the reporter
    void Return();                       // slides the button in again, if the button has been shown before

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<RoadTipsMap>& type);

private:
    void Active();
    void Pulse();
    void EndPulse();
    Vec3 Outside() const;

    Vec3 oldPosi{0};                     // the button's place on the screen
    float scaleTime = 10;                // seconds until the button pulses
    bool isInCD = true;                  // true: the button doesn't pulse
};

// A trigger on the road that shows the way when the officer's car passes.
class TipsTriggerMap : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
};

}  // namespace police
