#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

class LeftRightButtonWood;

enum class CameraStateWood { main, left, right };    // from where the room is seen while no piece is

// Flies the camera between the views that the scene's switched-off cameras stand for. A view is the first one whose name
// contains the one asked for.
class CameraWood : public Singleton<CameraWood> {
public:
    std::vector<Ref<Camera>> cameraObjs;
    Ref<Camera> addLayerCamera;                      // flies along, and draws what is found over all else
    Ref<LeftRightButtonWood> leftRightButton;
    CameraStateWood cameraState = CameraStateWood::main;

    void MoveToByEase(const std::string& name, float time, std::function<void()> complete, Ease ease);
    void MoveCamera(const std::string& name, float time, std::function<void()> complete = nullptr) {
        MoveToByEase(name, time, std::move(complete), Ease::Linear);
    }
    Ref<Camera> GetCamera(const std::string& name) const;    // the main camera, with a line in the log, if there is none
    void SetCamera(const std::string& name);                 // a cut
    void ResetCamera(bool isNeedCallBack);                   // back to the room
    void StartAnima();                                       // the first look around

    void OnFirstFrame() override { StartAnima(); }
    static void Describe(Type<CameraWood>& type);

private:
    Ref<Camera> ViewOf(const std::string& name) const;
    void MoveTo(Ref<Camera> source, Ref<Camera> target, float time, std::function<void()> complete, Ease ease);
    Routine LookAround();
};

// Officer Tavik peeps into the picture from its lower left corner while something is looked at from near. He hangs on the
// camera, rises as its view widens, and is glad when the thing is found. Meanwhile he does not stand in the room: the camera
// flies past there.
class GlimpseWood : public Component {
public:
    float size = .42f;         // he standing, in heights of the picture
    Vec2 inset{.25f, .2f};     // from the corner to his feet: right, down
    Ref<Object> inRoom;        // he, as he stands there

    void OnFirstFrame() override;
    void OnLateFrame() override;
    static void Describe(Type<GlimpseWood>& type);

private:
    float standing = 1;        // his scale there
};

}  // namespace police
