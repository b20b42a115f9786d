#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// On the longest phones, 2.3 times as wide as high: fits the picture to the plane at the back of the scene.
class BackgroudCamera : public Component {
public:
    Ref<Object> backGroudPlane;
    Ref<Camera> mainCamera;    // missing: the main one
    void OnCreated() override;
    static void Describe(Type<BackgroudCamera>& type);
};

// On a camera: shows as much of the width as on the screen that the scene was made for.
class CameraScaleToAspectController : public Component {
public:
    Vec2 idealAspect{0};          // width, height
    bool onlyNarrower = false;    // a wider screen just shows more at its sides
    inline static float ScaleFactor = 1;
    void OnCreated() override;
    static void Describe(Type<CameraScaleToAspectController>& type);
};

// How much larger the screen is than the one that the scene's UI was drawn for; its canvases take it over.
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

// Where the UI's own camera is known to all.
class SimpleCameraManager : public Singleton<SimpleCameraManager> {
public:
    Ref<Camera> m_uiCamera;
    static void Describe(Type<SimpleCameraManager>& type) { type.Field("m_uiCamera", &SimpleCameraManager::m_uiCamera); }
};

}  // namespace police
