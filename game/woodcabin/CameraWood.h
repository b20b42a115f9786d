#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Renderers.h"
#include "world/Tween.h"

namespace police {

class LeftRightButtonWood;

enum class CameraStateWood { main, left, right };    // what the camera sees of the room: its middle, or one side

// Flies the camera between views of the cabin. Each disabled camera in `cameraObjs` marks a view. Functions with a parameter
// `name` use the first of these cameras whose object's name contains that text.
class CameraWood : public Singleton<CameraWood> {
public:
    std::vector<Ref<Camera>> cameraObjs;
    Ref<Camera> addLayerCamera;                      // follows the main camera; draws the found thing over all else
    Ref<LeftRightButtonWood> leftRightButton;
    CameraStateWood cameraState = CameraStateWood::main;     // the view to which the camera returns from a piece of furniture

    void MoveToByEase(const std::string& name, float time, std::function<void()> complete, Ease ease);
    void MoveCamera(const std::string& name, float time, std::function<void()> complete = nullptr) {
        MoveToByEase(name, time, std::move(complete), Ease::Linear);
    }
    Ref<Camera> GetCamera(const std::string& name) const;    // logs an error and returns the main camera if not found
    void SetCamera(const std::string& name);                 // jumps to the view of this name
    void ResetCamera(bool isNeedCallBack);                   // flies back to the room; true: furniture accepts taps again
    void StartAnima();                                       // looks at both sides of the room, then lets the child search

    void OnFirstFrame() override { StartAnima(); }
    static void Describe(Type<CameraWood>& type);

private:
    Ref<Camera> ViewOf(const std::string& name) const;
    void MoveTo(Ref<Camera> source, Ref<Camera> target, float time, std::function<void()> complete, Ease ease);
    Routine LookAround();
};

// Officer Tavik searches the room. When the camera comes nearer than the view of the whole room, he comes along, into the lower
// left corner of the screen. He is glad when the lost thing is found.
class GlimpseWood : public Component {
public:
    // In the corner, in fractions of the screen's height: his scale, and the place of his feet, x to the right of the left edge,
    // y below the lower edge.
    float size = .34f;
    Vec2 inset{.22f, .15f};

    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<GlimpseWood>& type);

private:
    Vec3 place{0};             // where he stands in the room
    Quat heading{1, 0, 0, 0};
    float scale = 1;
    std::vector<Ref<MeshRenderer>> shadowed;    // all of him that casts a shadow in the room
};

// The owner of the lost thing. When his object, a child of the camera, becomes active, he rises into the lower right corner of
// the screen.
class OwnerWood : public Component {
public:
    void OnEnabled() override;
};

}  // namespace police
