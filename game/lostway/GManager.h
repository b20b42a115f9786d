#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"

namespace police {

// A saved view of the map's camera.
struct CameraParameter {
    Vec3 m_pos{0};
    Quat m_rot{1, 0, 0, 0};
    float m_fieldView = 35;
};

// An event is a small game that interrupts the ride in the lost-way case. Before an event, GManager saves where the officer's
// car returns to, and the camera's view. After the event, GManager restores them.
class GManager : public Singleton<GManager> {
public:
    Ref<Object> m_tavik;                     // the officer's car, which the child drives

    void RecordMessage(const Object& place);    // saves where the car returns to, and the camera's view
    // If `hide` is true, only saves the camera's view. Otherwise moves the camera back to the saved view within a second, and
    // then calls `then`. Ignores isCamera.
    void OnInitialized(bool hide, bool isCamera, std::function<void()> then);
    void OnInitialized(bool hide);           // true: stops the car for an event; false: restores car and camera
    // Alternates between two actions: the first call restores car and camera, the second stops and hides the car, and so on.
    void OnInitialized();
    void ReturnMessage();                    // fades the screen to black, moves the camera above the car, and fades in again
    void Disapear();                         // hides the car at (1000, 1000, 1000); LostWay/colliders has triggers there

    static void Describe(Type<GManager>& type) { type.Needs("m_tavik", &GManager::m_tavik); }

private:
    void CommonFunction();
    void RecordCamera();
    void Restore();
    bool m_hide = true;                      // true: the next OnInitialized() restores car and camera
    Vec3 m_callBackPos{0};                   // where the car returns to
    Quat heading{1, 0, 0, 0};                // the car's rotation after its return
    CameraParameter m_camera;
};

// Marks where the officer's car returns to after an event: outside the event's trigger, or the event would begin again. The car
// looks along the marker's z axis. The marker's own trigger covers the event's trigger, so that no car is too fast for it.
class DetcetCollider : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool isHasDetect = false;                // true while the car is in the trigger; prevents a second save
};

Ref<Object> Rider();    // the little hedgehog on the back seat; null if he isn't there

// Turns the little hedgehog on the back seat `heading` degrees to the right of the driving direction. He leans `lean` degrees to
// his own right.
void TurnRider(float heading, float lean = 0);

// The officer at the wheel and the little hedgehog turn to this character, and half to the viewer at `eye`. Both are worried.
void ListenTo(Ref<Object> who, Vec3 eye);
void LookAhead();    // the officer waves until the child drives on

}  // namespace police
