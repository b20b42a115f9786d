#include "parts/Screens.h"

#include "base/Text.h"
#include "ui/Canvas.h"

namespace police {

void BackgroudCamera::Describe(Type<BackgroudCamera>& type) {
    type.Needs("backGroudPlane", &BackgroudCamera::backGroudPlane);
    type.Field("mainCamera", &BackgroudCamera::mainCamera);
}

void BackgroudCamera::OnCreated() {
    if (std::abs(float(screen.width) / float(screen.height) - 2.3f) > 0.1f) return;
    if (!mainCamera) mainCamera = Camera::Main();
    Vec3 place = backGroudPlane->Position();
    place.x = -1.7f;
    backGroudPlane->SetPosition(place);
    float distance = glm::distance(mainCamera->object->Position(), place);
    float half = Degrees(std::atan(backGroudPlane->LocalScale().x * 0.5f / mainCamera->Aspect() / distance));
    mainCamera->fieldOfView = 2 * half;
    DebugBuild::LogError(ToText(half));
}

void CameraScaleToAspectController::Describe(Type<CameraScaleToAspectController>& type) {
    type.Order(-50);    // before components that use ScaleFactor
    type.Field("idealAspect", &CameraScaleToAspectController::idealAspect);
    type.Field("onlyNarrower", &CameraScaleToAspectController::onlyNarrower);
}

void CameraScaleToAspectController::OnCreated() {
    float ideal = idealAspect.x / idealAspect.y;
    if (!(ideal > 0) || !std::isfinite(ideal)) return DebugBuild::LogError("please set the idealAspect correctly!");
    ScaleFactor = ideal / Camera::Main()->Aspect();
    if (onlyNarrower) ScaleFactor = std::max(ScaleFactor, 1.0f);
    Ref<Camera> camera = Get<Camera>();
    (camera->orthographic ? camera->orthographicSize : camera->fieldOfView) *= ScaleFactor;
}

void UIScaleController::Describe(Type<UIScaleController>& type) {
    type.Order(-49);
    type.Field("idealResolution", &UIScaleController::idealResolution);
}
void UIScaleController::OnCreated() {
    if (idealResolution.x <= 0 || idealResolution.y <= 0) return DebugBuild::LogError("idealResolution must be above 0 in width and height");
    ScaleFactor = std::min(float(screen.width) / idealResolution.x, float(screen.height) / idealResolution.y);
}
void UIScaleAdapter::OnFirstFrame() {
    Ref<Canvas> canvas = Get<Canvas>();
    canvas->scales = false;
    canvas->factor = UIScaleController::ScaleFactor;
}

}  // namespace police
