#include "lostway/CutScene.h"

#include "world/Tween.h"

namespace police {

void CutScene::Fade(float clearing, Then atBlack, Then atEnd) {
    StopTweens(m_image.Get());    // who leaves in the middle of a fade gets this one alone
    m_image->object->SetActive(true);
    TweenTo(m_image.Get(), m_image->colour.a, 1, 1).OnComplete(this, [=, this] {
        // First the way back to the light, whatever happens in the dark.
        TweenTo(m_image.Get(), m_image->colour.a, 0, clearing).OnComplete(this, [=, this] {
            m_image->object->SetActive(false);
            if (atEnd) atEnd();
        });
        atBlack();
    });
}

}  // namespace police
