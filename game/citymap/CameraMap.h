#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Renderers.h"

namespace police {

// The camera above the city. Other cameras in the scene only mark views: this one flies there, and takes over their position,
// rotation and field of view.
class CameraMap : public Singleton<CameraMap> {
public:
    using Then = std::function<void()>;
    Ref<Camera> endCamera;                      // first and last view of the opening
    std::vector<Ref<Camera>> shaowCaseType;     // the view of each case, by CaseType

    // MoveTo turns the camera like MoveToScene in the lost-way case, and like MoveToScenes in others.
    void MoveTo(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    void MoveToScenes(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);    // turns axis by axis
    void MoveToScene(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);    // turns the shortest way
    void MoveToSceneDelay(Ref<Camera> target, float time, Then complete, float delay);    // delays only `complete`
    void MoveToReporter(Ref<Camera> target) { MoveTo(target, 1); }
    // Flies first to `target`, then to `target1`.
    void MoveTo(Ref<Camera> target, Ref<Camera> target1, float time, Then complete = nullptr, float delay = 0);
    void MoveToPlayScene(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete,
                         Then complete, float delay);
    Routine MoveToPlay(Ref<Camera> target, Ref<Camera> target1, float time, float time1);    // seconds of each flight

    void KaiChang();                            // the opening: flies to the case and back

    void OnFirstFrame() override;               // Rob and LostWay: makes the reporter glow
    static void Describe(Type<CameraMap>& type);

private:
    void Fly(const Camera& target, float time, Then complete, float delay);    // without turning
};

// Follows the car while the child drives.
class CameraFollowMap : public Singleton<CameraFollowMap> {
public:
    Ref<Object> Target;
    Vec3 positionVector3{0};                    // offset from the target
    float interval = 0.2f;                      // seconds in which it catches up

    void OnLateFrame() override;
    static void Describe(Type<CameraFollowMap>& type);

private:
    Vec3 velocity{0}, place{0};                 // place: position in the last frame
};

// Makes a building transparent while it hides the car.
class CameraRayHideMap : public Component {
public:
    bool m_isHideBlock = false;                 // true: switched off
    Ref<Object> centerTarget;

    void OnFrame() override;
    static void Describe(Type<CameraRayHideMap>& type);

private:
    Ref<MeshRenderer> render;                   // the building that is transparent now
};

}  // namespace police
