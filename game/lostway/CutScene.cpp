#include "lostway/CutScene.h"

#include "world/Tween.h"

namespace police {

void CutScene::Fade(float clearing, Then atBlack, Then atEnd) {
    StopTweens(m_image.Get());    // a new fade replaces a running one
    m_image->object->SetActive(true);
    TweenTo(m_image.Get(), m_image->colour.a, 1, 1).OnComplete(this, [=, this] {
        // Before atBlack, so that the picture comes back even if atBlack fails.
        TweenTo(m_image.Get(), m_image->colour.a, 0, clearing).OnComplete(this, [=, this] {
            m_image->object->SetActive(false);
            if (atEnd) atEnd();
        });
        atBlack();
    });
}

}  // namespace police
