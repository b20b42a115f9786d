#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "ui/Widgets.h"

namespace police {

// The button that shows the way. It comes when the child may drive, beckons now and then, and rests after each use, while
// a shade drains from it.
class RoadTipsMap : public Singleton<RoadTipsMap> {
public:
    Ref<Button> button;
    Ref<Image> maskImage;                // the shade
    Ref<Image> zheZhao;                  // behind the button while the guide presents it
    Ref<Object> centerPosi;              // where it does
    Ref<Object> effect;                  // glows while the button beckons

    void OnButtonClick();
    void ClickTeacher(int index);        // 0: the guide presents it
    void Hide();                         // while the child doesn't drive
    void Return();                       // after that, if the child knows it

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<RoadTipsMap>& type);

private:
    void Active();
    void Beckon();
    void Rested();
    Vec3 Outside() const;

    Vec3 oldPosi{0};                     // its place
    float scaleTime = 10;                // seconds until it beckons
    bool isInCD = true;                  // it does not
};

// A place on the road where the way is shown to whoever drives by.
class TipsTriggerMap : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
};

}  // namespace police
