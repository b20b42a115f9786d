#pragma once

#include "parts/ZRKTTweenBase.h"
#include "ui/Canvas.h"
#include "ui/Graphic.h"
#include "ui/Rect.h"
#include "view/Camera.h"
#include "view/Renderers.h"

namespace police {

// Changes the position, rotation or scale of the target object. `get` and `set` are the methods of Object for this property.
template <Vec3 (Object::*get)() const, void (Object::*set)(Vec3)>
class ZRKTTweenPlace : public ZRKTTweenBase {
protected:
    void PreStart() override { Capture((targetTransform.Get()->*get)()); }
    void UpdateTweener() override { (targetTransform.Get()->*set)(currentValue); }
    bool BurstsByFrames() const override { return true; }
};

struct ZRKTTweenPosition : ZRKTTweenPlace<&Object::LocalPosition, &Object::SetLocalPosition> {
    static void Describe(Type<ZRKTTweenPosition>& type) { DescribeTween(type); }
};
struct ZRKTTweenWorldPosition : ZRKTTweenPlace<&Object::Position, &Object::SetPosition> {
    static void Describe(Type<ZRKTTweenWorldPosition>& type) { DescribeTween(type); }
};
struct ZRKTTweenRotation : ZRKTTweenPlace<&Object::LocalEuler, &Object::SetLocalEuler> {
    static void Describe(Type<ZRKTTweenRotation>& type) { DescribeTween(type); }
};
struct ZRKTTweenWorldRotation : ZRKTTweenPlace<&Object::Euler, &Object::SetEuler> {
    static void Describe(Type<ZRKTTweenWorldRotation>& type) { DescribeTween(type); }
};
struct ZRKTTweenScale : ZRKTTweenPlace<&Object::LocalScale, &Object::SetLocalScale> {
    static void Describe(Type<ZRKTTweenScale>& type) { DescribeTween(type); }
};

class ZRKTTweenUIAnchoredPosition : public ZRKTTweenBase {
public:
    static void Describe(Type<ZRKTTweenUIAnchoredPosition>& type) { DescribeTween(type); }

protected:
    void PreStart() override { Capture({targetTransform->Get<Rect>()->position, 0}); }
    void UpdateTweener() override { targetTransform->Get<Rect>()->position = Vec2(currentValue); }
};

class ZRKTTweenUICanvasGroup : public ZRKTTweenBase {
public:
    Ref<CanvasGroup> target;    // null: the CanvasGroup on the component's own object
    void OnCreated() override;
    static void Describe(Type<ZRKTTweenUICanvasGroup>& type);

protected:
    void PreStart() override { Capture({target->alpha, 0, 0}); }
    void UpdateTweener() override { target->alpha = currentValue.x; }
};

// Changes a numeric field of the camera on its object. Waits while there is none.
template <float Camera::*number>
class ZRKTTweenCamera : public ZRKTTweenBase {
public:
    void OnFrame() override { if (Get<Camera>()) ZRKTTweenBase::OnFrame(); }

protected:
    void PreStart() override { if (Ref<Camera> camera = Get<Camera>()) Capture({camera.Get()->*number, 0, 0}); }
    void UpdateTweener() override { if (Ref<Camera> camera = Get<Camera>()) camera.Get()->*number = currentValue.x; }
};
struct ZRKTTweenCameraFieldOfView : ZRKTTweenCamera<&Camera::fieldOfView> {
    static void Describe(Type<ZRKTTweenCameraFieldOfView>& type) { DescribeTween(type); }
};
struct ZRKTTweenCameraSize : ZRKTTweenCamera<&Camera::orthographicSize> {
    static void Describe(Type<ZRKTTweenCameraSize>& type) { DescribeTween(type); }
};

// Changes the colour of an image or a model. fromValue and toValue contain red, green and blue, each from 0 to 1.
class ZRKTTweenColor : public ZRKTTweenBase {
public:
    Ref<Graphic> uiImageTarget;           // null: the Graphic on the component's own object
    Ref<MeshRenderer> rendererTarget;     // null: the MeshRenderer on the component's object, unless the object has a Graphic
    // Select the target to change. If both are false, the tween changes uiImageTarget; if that is null, rendererTarget.
    bool useUIImage = false, useRenderer = false;
    float alphaFromValue = 0, alphaToValue = 0;
    Curve animationAlphaCurve = Ramp();

    void OnCreated() override;
    static void Describe(Type<ZRKTTweenColor>& type);

protected:
    void PreStart() override;
    void PostCurrentValueCalculation() override;
    void UpdateTweener() override;

private:
    Colour* Target();
    float alpha = 1;
};

// Changes how transparent the model on its object is: alpha 0 is invisible, 1 opaque.
class ZRKTTweenMaterialColorAlpha : public ZRKTTweenBase {
public:
    float alphaFromValue = 0, alphaToValue = 0;
    static void Describe(Type<ZRKTTweenMaterialColorAlpha>& type);

protected:
    void PreStart() override {
        fromValue.x = alphaFromValue;
        toValue.x = alphaToValue;
    }
    void UpdateTweener() override { Get<MeshRenderer>()->OwnMaterial().colour.a = currentValue.x; }
};

// Scales the texture of a model about the texture's centre.
class ZRKTTweenUV : public ZRKTTweenBase {
public:
    bool useSameXValueToWithAndHeight = false;
    static void Describe(Type<ZRKTTweenUV>& type);

protected:
    void PreStart() override;
    void UpdateTweener() override;
};

}  // namespace police
