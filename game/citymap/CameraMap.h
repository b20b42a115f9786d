#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Renderers.h"

namespace police {

// The camera over the city. It flies to the views of other cameras, which stand in the scene for nothing else: takes their
// place, their heading and their field of view.
class CameraMap : public Singleton<CameraMap> {
public:
    using Then = std::function<void()>;
    Ref<Camera> endCamera;                      // where the opening begins and ends
    std::vector<Ref<Camera>> shaowCaseType;     // the view of each case, by CaseType

    void MoveTo(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    void MoveToScenes(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);
    void MoveToScene(Ref<Camera> target, float time, Then complete = nullptr, float delay = 0);    // turns the shortest way
    void MoveToSceneDelay(Ref<Camera> target, float time, Then complete, float delay);    // leaves at once; delays complete
    void MoveToReporter(Ref<Camera> target) { MoveTo(target, 1); }
    // By way of another view.
    void MoveTo(Ref<Camera> target, Ref<Camera> target1, float time, Then complete = nullptr, float delay = 0);
    void MoveToPlayScene(Ref<Camera> target, Ref<Camera> target1, float time, float delayTime, Then midComplete,
                         Then complete, float delay);
    Routine MoveToPlay(Ref<Camera> target, Ref<Camera> target1, float time, float time1);    // seconds to each

    void KaiChang();                            // shows the case and comes back

    void OnFirstFrame() override;               // in two of the cases a soft glow shows who has called
    static void Describe(Type<CameraMap>& type);

private:
    void Fly(const Camera& target, float time, Then complete, float delay);    // without turning
};

// Goes along with the car while the child drives.
class CameraFollowMap : public Singleton<CameraFollowMap> {
public:
    Ref<Object> Target;
    Vec3 positionVector3{0};                    // from the target
    float interval = 0.2f;                      // seconds in which it catches up

    void OnLateFrame() override;
    static void Describe(Type<CameraFollowMap>& type);

private:
    Vec3 velocity{0}, place{0};                 // place: in the last frame
};

// Looks through the building that stands before the car.
class CameraRayHideMap : public Component {
public:
    bool m_isHideBlock = false;                 // leaves all as it is
    Ref<Object> centerTarget;

    void OnFrame() override;
    static void Describe(Type<CameraRayHideMap>& type);

private:
    Ref<MeshRenderer> render;                   // the one that is clear now
};

}  // namespace police
