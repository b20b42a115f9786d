#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// On the longest phones (2.3 times as wide as high): fits the camera's view to the plane at the back of the scene.
class BackgroudCamera : public Component {
public:
    Ref<Object> backGroudPlane;
    Ref<Camera> mainCamera;    // null: the scene's main camera
    void OnCreated() override;
    static void Describe(Type<BackgroudCamera>& type);
};

// On a camera: widens or narrows its view, so that it shows the same width of the scene on every shape of screen.
class CameraScaleToAspectController : public Component {
public:
    Vec2 idealAspect{0};          // shape for which the scene was made, such as 16, 9
    bool onlyNarrower = false;    // true: a wider screen shows more at its sides
    inline static float ScaleFactor = 1;
    void OnCreated() override;
    static void Describe(Type<CameraScaleToAspectController>& type);
};

// Computes how much larger the screen is than the one that the scene's UI was drawn for. UIScaleAdapter applies it to a canvas.
class UIScaleController : public Component {
public:
    Vec2 idealResolution{1366, 768};
    inline static float ScaleFactor = 1;
    void OnCreated() override;
    static void Describe(Type<UIScaleController>& type);
};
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
