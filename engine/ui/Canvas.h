#pragma once

#include "ui/Rect.h"
#include "view/Camera.h"

namespace engine {

// The root of UI things: the parents of what they show come first, and later children lie on top. Over everything, or with
// a camera, whose picture it fills and covers; what shall stand before it is drawn by a camera of a higher depth.
class Canvas : public Component {
public:
    Ref<Camera> camera;                  // missing: over everything
    float distance = 100;                // in front of the camera, metres
    int order = 0;                       // higher lies on top

    // A unit is a pixel of a screen of this size; the height decides on other screens.
    Vec2 reference{1366, 768};
    bool scales = true;                  // false: a unit has as many pixels as `factor` says
    float factor = 1;

    float Scale() const;                 // pixels a unit
    Vec2 Size() const;                   // units
    Rectangle Area() const;              // from its middle
    Mat4 ToClip() const;                 // from the world to the graphics card's space
    Vec3 ToScreen(Vec3 world) const;     // pixels
    Ray RayThrough(Vec2 screenPoint) const;

    void Arrange();                      // puts itself and all that is below in place

    static const std::vector<Ref<Canvas>>& All();    // active ones, the back-most first; until the next call

    void OnCreated() override;
    void OnEnabled() override { changed = true; }
    void OnDisabled() override { changed = true; }
    static void Describe(Type<Canvas>& type);

private:
    void Place();
    inline static bool changed = false;    // which ones are active
};

// Fades, and opens or closes to fingers, all that is below.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true;            // false: buttons do nothing
    bool blocksRaycasts = true;          // false: fingers reach what lies behind
    static void Describe(Type<CanvasGroup>& type);
};

}  // namespace engine
