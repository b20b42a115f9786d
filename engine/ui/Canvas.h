#pragma once

#include "ui/Rect.h"
#include "view/Camera.h"

namespace engine {

// The root of UI objects. Children are drawn over their parents, later children on top. Without a camera it covers the
// screen; with one, that camera's picture. Then only a camera of a higher depth draws in front of it.
class Canvas : public Component {
public:
    Ref<Camera> camera;                  // null: covers the screen
    float distance = 100;                // in front of the camera, metres
    int order = 0;                       // higher lies on top

    // A unit is one pixel on a screen of this size. Other screens are scaled by their height.
    Vec2 reference{1366, 768};
    bool scales = true;                  // false: `factor` gives the pixels per unit
    float factor = 1;

    float Scale() const;                 // pixels per unit
    Vec2 Size() const;                   // units
    Rectangle Area() const;              // relative to its centre
    Mat4 ToClip() const;                 // from world to clip space
    Vec3 ToScreen(Vec3 world) const;     // pixels
    Ray RayThrough(Vec2 screenPoint) const;

    void Arrange();                      // places itself and every Rect below it

    static const std::vector<Ref<Canvas>>& All();    // the active ones, back to front; valid until the next call

    void OnCreated() override;
    void OnEnabled() override { changed = true; }
    void OnDisabled() override { changed = true; }
    static void Describe(Type<Canvas>& type);

private:
    void Place();
    inline static bool changed = false;    // the set of active ones
};

// Sets opacity and touch input for everything below it.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool interactable = true;            // false: buttons do nothing
    bool blocksRaycasts = true;          // false: touches reach the objects behind
    static void Describe(Type<CanvasGroup>& type);
};

}  // namespace engine
