#include "parts/ZRKTTweens.h"

namespace police {

// --- ZRKTTweenUICanvasGroup ---

void ZRKTTweenUICanvasGroup::Describe(Type<ZRKTTweenUICanvasGroup>& type) {
    DescribeTween(type);
    type.Field("target", &ZRKTTweenUICanvasGroup::target);
}
void ZRKTTweenUICanvasGroup::OnCreated() {
    ZRKTTweenBase::OnCreated();
    if (!target) target = Get<CanvasGroup>();
}

// --- ZRKTTweenColor ---

void ZRKTTweenColor::Describe(Type<ZRKTTweenColor>& type) {
    DescribeTween(type);
    type.Field("uiImageTarget", &ZRKTTweenColor::uiImageTarget);
    type.Field("rendererTarget", &ZRKTTweenColor::rendererTarget);
    type.Field("useUIImage", &ZRKTTweenColor::useUIImage);
    type.Field("useRenderer", &ZRKTTweenColor::useRenderer);
    type.Field("alphaFromValue", &ZRKTTweenColor::alphaFromValue);
    type.Field("alphaToValue", &ZRKTTweenColor::alphaToValue);
    type.Field("animationAlphaCurve", &ZRKTTweenColor::animationAlphaCurve);
}

void ZRKTTweenColor::OnCreated() {
    ZRKTTweenBase::OnCreated();
    if (!uiImageTarget) uiImageTarget = Get<Graphic>();
    if (!uiImageTarget && !rendererTarget) rendererTarget = Get<MeshRenderer>();
    if (!uiImageTarget && !rendererTarget) autoPlay = isTweenerPlaying = false;
    else if (!useUIImage && !useRenderer) (uiImageTarget ? useUIImage : useRenderer) = true;
}

Colour* ZRKTTweenColor::Target() {
    if (useUIImage) return uiImageTarget ? &uiImageTarget->colour : nullptr;
    return rendererTarget ? &rendererTarget->OwnMaterial().colour : nullptr;
}

void ZRKTTweenColor::PreStart() {
    const Colour* now = useCurrentValueAsStartingValue ? Target() : nullptr;
    if (!now) return;
    fromValue = {now->r, now->g, now->b};
    alphaFromValue = now->a;
}

void ZRKTTweenColor::PostCurrentValueCalculation() {
    alpha = GetValueBasedOnAnimationCurve(animationAlphaCurve, alphaFromValue, alphaToValue);
}

void ZRKTTweenColor::UpdateTweener() {
    if (Colour* colour = Target()) *colour = {currentValue.x, currentValue.y, currentValue.z, alpha};
}

// --- ZRKTTweenMaterialColorAlpha ---

void ZRKTTweenMaterialColorAlpha::Describe(Type<ZRKTTweenMaterialColorAlpha>& type) {
    DescribeTween(type);
    type.Field("alphaFromValue", &ZRKTTweenMaterialColorAlpha::alphaFromValue);
    type.Field("alphaToValue", &ZRKTTweenMaterialColorAlpha::alphaToValue);
}

// --- ZRKTTweenUV ---

void ZRKTTweenUV::Describe(Type<ZRKTTweenUV>& type) {
    DescribeTween(type);
    type.Field("useSameXValueToWithAndHeight", &ZRKTTweenUV::useSameXValueToWithAndHeight);
}

void ZRKTTweenUV::PreStart() {
    useRelativeValueBasedOnStartingValue = false;
    Capture({targetTransform->Get<MeshRenderer>()->OwnMaterial().textureScale, 0});
}

void ZRKTTweenUV::UpdateTweener() {
    Material& material = targetTransform->Get<MeshRenderer>()->OwnMaterial();
    material.textureScale = useSameXValueToWithAndHeight ? Vec2(currentValue.x) : Vec2(currentValue);
    material.textureOffset = (material.textureScale - Vec2(1)) * -0.5f;
}

}  // namespace police
