/*
 * Scales the content to 1 in 0.35 seconds or to 0 in 0.25, then reports completion.
 */
#include "windows/ProductBasicWindow.h"

#include "world/Tween.h"

namespace quillo {

void ProductBasicWindow::Describe(Type<ProductBasicWindow>& type) {
    type.Base<VelmoWindow>();
    type.Needs("windowContent", &ProductBasicWindow::windowContent);
}

void ProductBasicWindow::PlayOpenAnimation(std::function<void()> onComplete) {
    ScaleTo(windowContent, Vec3(1), 0.35f).OnComplete(this, std::move(onComplete));
}
void ProductBasicWindow::PlayCloseAnimation(std::function<void()> onComplete) {
    // An opening that still runs would pull the scale towards 1 while this one shrinks it.
    StopTweens(windowContent.Get());
    ScaleTo(windowContent, Vec3(0), 0.25f).OnComplete(this, std::move(onComplete));
}

}  // namespace quillo
