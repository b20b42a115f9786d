#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"

namespace police {

// Darkens the screen except for a hole that shows the player where to tap. Add this component to an object on a canvas. The
// first child object of that object must be the dark image with the hole. A `scale` above 1 enlarges the hole.
class ControlMaskDiving : public Singleton<ControlMaskDiving> {
public:
    Ref<Object> MaskObj;                                          // the dark image; set by OnCreated

    void SetAlpha(float alpha);
    void SetPosition(Vec3 worldPoint, float scale);               // shows the hole around a point of the scene
    void MaskVector2Pos(Ref<Rect> anPos, float defaultScale);     // shows the hole around an element of the canvas
    void Hide();

    void OnCreated() override;

private:
    void Show(float scale);
};

}  // namespace police
