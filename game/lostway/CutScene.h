#pragma once

#include "memory/Prelude.h"
#include "ui/Graphic.h"

namespace police {

// Fades the screen to black, calls `atBlack`, fades the picture in again, and calls `atEnd`. Use `atBlack` for changes that the
// player must not see. Fading in takes half a second with OnFadeInOut, a second with OnFadeInOuts.
class CutScene : public Component {
public:
    using Then = std::function<void()>;
    Ref<Image> m_image;                      // covers the screen

    void OnFadeInOut(Then atBlack, Then atEnd = nullptr) { Fade(0.5f, std::move(atBlack), std::move(atEnd)); }
    void OnFadeInOuts(Then atBlack, Then atEnd = nullptr) { Fade(1, std::move(atBlack), std::move(atEnd)); }

    static void Describe(Type<CutScene>& type) { type.Needs("m_image", &CutScene::m_image); }

private:
    void Fade(float clearing, Then atBlack, Then atEnd);
};

}  // namespace police
