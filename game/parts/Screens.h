#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// On the longest phones (2.3 times as wide as high): fits the camera's view to the plane at the back of the scene.
class BackgroudCamera : public Component {
public:
    Ref<Object> backGroudPlane;
    Ref<Camera> mainCamera;    // missing: the main one
    void OnCreated() override;
    static void Describe(Type<BackgroudCamera>& type);
};

// On a camera: shows the same width of the scene on every screen shape.
class CameraScaleToAspectController : public Component {
public:
    Vec2 idealAspect{0};          // width, height
    bool onlyNarrower = false;    // a wider screen shows more at its sides instead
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

// Gives access to the UI's own camera.
class SimpleCameraManager : public Singleton<SimpleCameraManager> {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<SimpleCameraManager>& type) { type.Field("m_uiCamera", &SimpleCameraManager::m_uiCamera); }
};

}  // namespace police
