#pragma once

#include "parts/Singleton.h"
#include "ui/Rect.h"

namespace police {

// The shade with a hole in it that shows a child where to tap. It lies on a canvas; the picture is its first child.
class ControlMaskDiving : public Singleton<ControlMaskDiving> {
public:
    Ref<Object> MaskObj;

    void SetAlpha(float alpha);
    void SetPosition(Vec3 worldPoint, float scale);               // around something in space
    void MaskVector2Pos(Ref<Rect> anPos, float defaultScale);     // around something on the canvas
    void Hide();

    void OnCreated() override;

private:
    void Show(float scale);
};

}  // namespace police
