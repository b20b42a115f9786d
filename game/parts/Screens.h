#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// Sets the camera's field of view so that the plane at the back of the scene fills the width of the screen. Does this only on
// screens that are about 2.3 times as wide as high.
class BackgroudCamera : public Component {
public:
    Ref<Object> backGroudPlane;
    Ref<Camera> mainCamera;    // null: the scene's main camera
    void OnCreated() override;
    static void Describe(Type<BackgroudCamera>& type);
};

// Widens or narrows the view of the camera on its object, so that every screen shows the same width of the scene.
class CameraScaleToAspectController : public Component {
public:
    Vec2 idealAspect{0};                    // aspect ratio for which the scene was made, such as 16, 9
    bool onlyNarrower = false;              // true: never narrows the view, so wider screens show more at the sides
    inline static float ScaleFactor = 1;    // by how much the view was widened; below 1 if it was narrowed
    void OnCreated() override;
    static void Describe(Type<CameraScaleToAspectController>& type);
};

// Computes ScaleFactor: the scale at which a UI that was drawn for a screen of idealResolution just fits on this screen.
class UIScaleController : public Component {
public:
    Vec2 idealResolution{1366, 768};
    inline static float ScaleFactor = 1;
    void OnCreated() override;
    static void Describe(Type<UIScaleController>& type);
};
// Scales the canvas on its object by UIScaleController::ScaleFactor.
class UIScaleAdapter : public Component {
public:
    void OnFirstFrame() override;
};

// Gives access to the camera that draws the UI.
class SimpleCameraManager : public Singleton<SimpleCameraManager> {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<SimpleCameraManager>& type) { type.Field("m_uiCamera", &SimpleCameraManager::m_uiCamera); }
};

}  // namespace police
