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

// Saves car and camera before an event, and puts them back afterwards.
class GManager : public Singleton<GManager> {
public:
    Ref<Object> m_tavik;                     // the officer's car, which the child drives

    void RecordMessage();                    // saves the car's position and the camera's view
    // hide: saves the camera's view. Otherwise flies back to it in a second, and then calls `then`. Ignores isCamera.
    void OnInitialized(bool hide, bool isCamera, std::function<void()> then);
    void OnInitialized(bool hide);           // true: an event begins, the car stops; false: car and camera are put back
    void OnInitialized();                    // alternates between the two, and hides the car during the event
    void ReturnMessage();                    // while the screen is black, puts the camera back above the car
    void Disapear();                         // moves the car far away

    static void Describe(Type<GManager>& type) { type.Needs("m_tavik", &GManager::m_tavik); }

private:
    void CommonFunction();
    void RecordCamera();
    void Restore();
    bool m_hide = true;                      // last value of the alternating OnInitialized()
    Vec3 m_callBackPos{0};                   // of the car
    CameraParameter m_camera;
};

// A trigger on the road before an event: saves car and camera, which are put back here after the event.
class DetcetCollider : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool isHasDetect = false;                // already saved on this pass
};

// Lets the little hedgehog on the back seat lean out by `far` metres to the right, and look `heading` degrees to the right of
// the driving direction. With 0 and 180 he sits in the middle and looks backwards.
void LeanOut(float far, float heading);

}  // namespace police
