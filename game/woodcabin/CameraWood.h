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
    Ref<Camera> addLayerCamera;                      // follows the main camera; draws dragged and found things over all else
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

// A figure in the room. When the camera comes nearer than the view of the whole room, the figure comes along, into a lower corner
// of the screen. Its animator learns when the lost thing is found, and when there is nothing in a piece of furniture.
class GlimpseWood : public Component {
public:
    // In the corner, in fractions of the screen's height: the figure's scale, and the place of its feet, x from the left edge or,
    // if negative, from the right one, y below the lower edge.
    float size = .34f;
    Vec2 inset{.22f, .15f};
    bool waits = false;        // true: stays below the screen, and rises into the corner when the found thing shines

    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<GlimpseWood>& type);

private:
    Vec3 place{0};             // where it stands in the room
    Quat heading{1, 0, 0, 0};
    float scale = 1;
    float sunk = 0;            // how far it stands below its place in the corner, in fractions of the screen's height
    std::vector<Ref<MeshRenderer>> shadowed;    // all of it that casts a shadow in the room
};

}  // namespace police
