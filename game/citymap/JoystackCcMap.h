#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// Tells the child's touches on the map apart: a finger that rests drives the car and has a ring below it; a tap, or two of
// them, arm a short drive or a dash for the next touch. Who never touches the map is shown the way.
class JoystackCcMap : public Singleton<JoystackCcMap> {
public:
    inline static bool isCanTap = true;              // touches drive
    inline static bool isMoveStart = false;          // a finger rests on the map
    inline static bool isClickStart = false, isDoubleClickStart = false;    // a short drive, a dash is armed

    Ref<Camera> UICamera;                            // with the reference: keeps the ring out of the banner
    Ref<Object> reference;
    float MoveMaxDistance = 5000, ActiveMoveDistance = 1;    // of the ring from where it began
    float longtime = 0.2f;                           // seconds after which a finger rests
    float waitDoubleTime = 0.4f;                     // between the first tap and the end of the second
    float coolDownDoubleMaxtime = 5;                 // after a dash, before taps are counted again

    Vec3 MovePosiNorm{0};                            // the ring's way from there, laid on the ground

    static bool IsOnMap();                           // where the finger went down; else on a button, which keeps it
    void ResetDoubleClick(float waitTime);

    void OnEnabled() override;
    void OnFirstFrame() override { Origin = object->Position(); }
    void OnFrame() override;
    void OnDisabled() override;
    static void Describe(Type<JoystackCcMap>& type);

private:
    void CountTaps();
    void Release();
    void StartLongPress();
    void FollowFinger();
    void ForgetTaps();
    bool IsShown() const { return circlePoint->Enabled(); }

    Ref<Image> circlePoint;
    Vec3 Origin{0};
    float tapDownTime = 0, doubleClickTime = 0, coolDownDoubletime = 0;
    int clickNumber = 0;
    double time = 0;                                 // of the last touch
};

}  // namespace police
