#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"

namespace police {

// A look of the map's camera.
struct CameraParameter {
    Vec3 m_pos{0};
    Quat m_rot{1, 0, 0, 0};
    float m_fieldView = 35;
};

// Takes car and camera away from the child while the story needs them, and puts them back where they were.
class GManager : public Singleton<GManager> {
public:
    Ref<Object> m_tavik;                     // the officer's car, which the child drives

    void RecordMessage();                    // where car and camera are
    // The camera alone: true remembers where it is, false flies back there in a second.
    void OnInitialized(bool hide, bool isCamera, std::function<void()> then);
    void OnInitialized(bool hide);           // true: an event begins, the car stands; false: it is over, both are put back
    void OnInitialized();                    // the one and the other by turns; meanwhile the car is out of sight
    void ReturnMessage();                    // behind a fade; the camera goes along with the car again
    void Disapear();                         // the car, out of everybody's sight

    static void Describe(Type<GManager>& type) { type.Needs("m_tavik", &GManager::m_tavik); }

private:
    void CommonFunction();
    void RecordCamera();
    void Restore();
    bool m_hide = true;                      // what the next turn undoes
    Vec3 m_callBackPos{0};                   // of the car
    CameraParameter m_camera;
};

// A place on the road before each event: here the child finds himself again when it is over.
class DetcetCollider : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool isHasDetect = false;                // recorded once a pass
};

// The little hedgehog rides backwards. At the red light, and when somebody calls, he leans out to see it, too.
void LeanOut(float far, float heading);      // in metres and degrees, to the right of the car

}  // namespace police
