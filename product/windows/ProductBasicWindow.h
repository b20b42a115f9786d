#pragma once

#include "kit/VelmoWindow.h"

namespace quillo {

// A window whose content grows when it opens and shrinks when it closes.
class ProductBasicWindow : public VelmoWindow {
public:
    Ref<Object> windowContent;    // what grows; the scene begins with it at the size 0

    static void Describe(Type<ProductBasicWindow>& type);

protected:
    void PlayOpenAnimation(std::function<void()> onComplete) override;
    void PlayCloseAnimation(std::function<void()> onComplete) override;
};

}  // namespace quillo
