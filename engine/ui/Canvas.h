#pragma once

#include "ui/Rect.h"
#include "view/Camera.h"

namespace engine {

// The root of UI objects. Children are drawn over their parents, later children on top. Without a camera the canvas covers
// the whole screen. With a camera it covers that camera's picture, and only cameras that draw later are in front of it.
class Canvas : public Component {
public:
    Ref<Camera> camera;                  // null: covers the screen
    float distance = 100;                // metres from the camera to the canvas
    int order = 0;                       // canvases with a higher order lie on top

    // On a screen of this size, a unit is one pixel. On a screen twice as high, a unit is two pixels.
    Vec2 reference{1366, 768};
    bool scales = true;                  // false: a unit is `factor` pixels on every screen
    float factor = 1;

    float Scale() const;                 // pixels per unit
    Vec2 Size() const;                   // units
    Rectangle Area() const;              // relative to the canvas's centre, units
    Mat4 ToClip() const;                 // matrix from world space to OpenGL's clip space
    Vec3 ToScreen(Vec3 world) const;     // pixels from the bottom left of the screen
    Ray RayThrough(Vec2 screenPoint) const;

    void Arrange();                      // places the canvas and the Rects of all its descendants

    static const std::vector<Ref<Canvas>>& All();    // active canvases, back to front; valid until the next call

    void OnCreated() override;
    void OnEnabled() override { changed = true; }
    void OnDisabled() override { changed = true; }
    static void Describe(Type<Canvas>& type);

private:
    void Place();
    inline static bool changed = false;    // a canvas was enabled or disabled since the last All()
};

// Sets opacity and touch input for its object and all descendants.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true;            // false: buttons do nothing
    bool blocksRaycasts = true;          // false: touches reach the objects behind
    static void Describe(Type<CanvasGroup>& type);
};

}  // namespace engine
