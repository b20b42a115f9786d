#pragma once

#include "ui/Rect.h"
#include "view/Camera.h"

namespace engine {

// The root of UI things. Over everything, or in front of a camera.
class Canvas : public Component {
public:
    Ref<Camera> camera;                  // missing: over everything
    float distance = 100;                // in front of the camera
    int order = 0;                       // higher lies on top

    // A unit is a pixel of a screen of this size; the height decides on other screens.
    Vec2 reference{1366, 768};
    bool scales = true;                  // false: a unit is a pixel

    float Scale() const;                 // pixels a unit
    Vec2 Size() const;                   // units
    Mat4 ToClip() const;                 // from the world to the graphics card's space
    Vec3 ToScreen(Vec3 world) const;     // pixels
    bool ToPlane(Vec2 screenPoint, Vec3& world) const;    // where a finger meets it

    void Arrange();                      // puts all that is below in its place

    static std::vector<Ref<Canvas>> All();    // active ones, the back-most first

    static void Describe(Type<Canvas>& type);
};

// Fades, and opens or closes to fingers, all that is below.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true, blocksRaycasts = true;
    static void Describe(Type<CanvasGroup>& type);
};

}  // namespace engine
