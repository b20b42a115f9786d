#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Renderers.h"

namespace police {

// The camera that shows the city. All other cameras in the scene only mark views: this camera flies to their positions, and
// copies their rotations and fields of view. When a case begins, the opening flight shows the child the place of the case.
class CameraMap : public Singleton<CameraMap> {
public:
    using Then = std::function<void()>;
    Ref<Camera> endCamera;                      // where the opening flight starts and ends
    std::vector<Ref<Camera>> shaowCaseType;     // for each CaseType: a view of the place where the case happened

    // Flights to a view. They begin after `delay` seconds, last `time` seconds, and then call `complete`.
    // MoveToScene turns the camera the shortest way. MoveToScenes turns it about each axis separately.
    // MoveTo calls MoveToScene in the lost-way case, and MoveToScenes in all other cases.
    void MoveTo(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    void MoveToScenes(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    void MoveToScene(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    // Begins the flight at once. After the flight, waits for `delay` seconds, and then calls `complete`.
    void MoveToSceneDelay(Ref<Camera> target, float time, Then complete, float delay);
    void MoveToReporter(Ref<Camera> target) { MoveTo(target, 1); }
    // Flies to `target` in one second, waits there for `delay` seconds, and flies on to `target1` in time - 1 seconds.
    void MoveTo(Ref<Camera> target, Ref<Camera> target1, float time, Then complete = nullptr, float delay = 0);
    // Flies to `target`, calls midComplete, waits there for delayTime + delay seconds, and flies on to `target1`. Each flight
    // takes time / 2 seconds.
    void MoveToPlayScene(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete,
                         Then complete, float delay);
    // Flies to `target` and on to `target1`. Each flight takes time / 2 seconds. Calls midComplete after the second one, and
    // `complete` delayTime seconds later.
    void MoveToPlay(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete, Then complete);

    void KaiChang();                            // the opening flight: to the place of the case, and back
    static constexpr float Rest = 1.5f;         // seconds from ControlMap::showCaseAction until it leaves the officer's car

    void OnFirstFrame() override;               // enables the camera's Glow in the cases Rob and LostWay
    static void Describe(Type<CameraMap>& type);

private:
    Routine ShowCase();
    Routine Soar(Ref<Camera> target);    // flies there in one second, high over the roofs, so that the town passes slowly
    void Fly(const Camera& target, float time, Then complete, float delay);    // moves and zooms, without turning
};

// Makes the camera follow the car while the child drives.
class CameraFollowMap : public Singleton<CameraFollowMap> {
public:
    Ref<Object> Target;
    Vec3 positionVector3{0};                    // the camera's offset from the target
    float interval = 0.2f;                      // seconds in which the camera catches up, roughly

    void OnLateFrame() override;
    static void Describe(Type<CameraFollowMap>& type);

private:
    Vec3 velocity{0}, place{0};                 // place: the camera's position in the last frame
};

// Makes a building transparent while it hides the car.
class CameraRayHideMap : public Component {
public:
    bool m_isHideBlock = false;                 // true: this component does nothing
    Ref<Object> centerTarget;                   // the officer's car

    void OnFrame() override;
    static void Describe(Type<CameraRayHideMap>& type);

private:
    Ref<MeshRenderer> render;                   // the building that is transparent now
};

}  // namespace police
