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

// Saves the position of the officer's car and the camera's view before an event (see CollierManager), and restores them
// afterwards.
class GManager : public Singleton<GManager> {
public:
    Ref<Object> m_tavik;                     // the officer's car, which the child drives

    void RecordMessage();                    // saves the car's position and the camera's view
    // If `hide` is true, saves the camera's view. Otherwise flies back to the saved view in a second, and then calls `then`.
    // Ignores isCamera.
    void OnInitialized(bool hide, bool isCamera, std::function<void()> then);
    void OnInitialized(bool hide);           // true: stops the car for an event; false: restores car and camera
    // Alternates between two actions: the first call restores car and camera, the second stops and hides the car, and so on.
    void OnInitialized();
    void ReturnMessage();                    // fades to black and back; meanwhile moves the camera above the car
    void Disapear();                         // hides the car by moving it far away

    static void Describe(Type<GManager>& type) { type.Needs("m_tavik", &GManager::m_tavik); }

private:
    void CommonFunction();
    void RecordCamera();
    void Restore();
    bool m_hide = true;                      // the last value that OnInitialized() used
    Vec3 m_callBackPos{0};                   // the saved position of the car
    CameraParameter m_camera;
};

// A trigger on the road before an event. When the officer's car enters it, GManager saves the car's position and the view.
class DetcetCollider : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool isHasDetect = false;                // true while the car is in the trigger: saves only once
};

// Lets the little hedgehog on the back seat lean out by `far` metres to the right, and look `heading` degrees to the right of
// the driving direction. With 0 and 180 he sits in the middle and looks backwards.
void LeanOut(float far, float heading);

}  // namespace police
