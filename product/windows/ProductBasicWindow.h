#pragma once

#include "kit/VelmoWindow.h"

namespace quillo {

// A window whose content grows when it opens and shrinks when it closes.
class ProductBasicWindow : public VelmoWindow {
public:
    Ref<Object> windowContent;    // the part of the window that grows and shrinks; give it the scale 0 in the scene

    static void Describe(Type<ProductBasicWindow>& type);

protected:
    void PlayOpenAnimation(std::function<void()> onComplete) override;
    void PlayCloseAnimation(std::function<void()> onComplete) override;
};

}  // namespace quillo
