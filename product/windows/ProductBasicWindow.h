#pragma once

#include "kit/VelmoWindow.h"

namespace quillo {

// A window whose content grows when it opens and shrinks when it closes.
class ProductBasicWindow : public VelmoWindow {
public:
    Ref<Object> windowContent;    // the part that is scaled; its scale in the scene is 0

    static void Describe(Type<ProductBasicWindow>& type);

protected:
    void PlayOpenAnimation(std::function<void()> onComplete) override;
    void PlayCloseAnimation(std::function<void()> onComplete) override;
};

}  // namespace quillo
