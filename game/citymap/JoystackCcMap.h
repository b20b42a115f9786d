#pragma once

#include "parts/Singleton.h"
#include "ui/Graphic.h"

namespace police {

// Recognises touches on the map. While a finger rests on the map, the car drives towards the finger, and a ring (this object)
// is drawn around the finger. A tap alone doesn't move the car: the next touch after a tap starts a short drive, and the next
// touch after a double tap starts a dash, three times as fast. Until the child has driven, a trail shows the route after five
// seconds without a touch.
class JoystackCcMap : public Singleton<JoystackCcMap> {
public:
    inline static bool isCanTap = true;              // false: touches don't drive the car
    inline static bool isMoveStart = false;          // true while a finger rests on the map
    // isClickStart: the next touch starts a short drive; isDoubleClickStart: the next touch starts a dash.
    inline static bool isClickStart = false, isDoubleClickStart = false;

    Ref<Camera> UICamera;                            // the camera of the canvas with the ring; may be null
    Ref<Object> reference;                           // marks the ring's upper edge, so that the ring stays below the ad banner
    // MoveMaxDistance: how far the ring can move from its initial position, in world units.
    // ActiveMoveDistance: how far the ring must move before it has a direction (MovePosiNorm), in world units.
    float MoveMaxDistance = 5000, ActiveMoveDistance = 1;
    float longtime = 0.2f;                           // seconds until a finger counts as resting
    float waitDoubleTime = 0.4f;                     // seconds within which a second tap makes a double tap
    float coolDownDoubleMaxtime = 5;                 // seconds after a double tap until another double tap counts

    Vec3 MovePosiNorm{0};                            // (x, 0, y): direction from the ring's initial position to the ring

    static bool IsOnMap();                           // true if the finger went down on the map, not on a button
    void ResetDoubleClick(float waitTime);           // forgets all taps, waitTime seconds after the call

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
    double time = 0;                                 // scene time of the last touch
};

}  // namespace police
