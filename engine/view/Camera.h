#pragma once

#include "physics/Physics.h"
#include "view/Roster.h"
#include "view/Texture.h"

namespace engine {

// The size of what the player sees, in pixels; set by the device or by a play.
struct Screen {
    int width = 1280, height = 720;
    int left = 0, bottom = 0;    // width of the black edges beside and below the picture
    float dpi = 160;    // 0 if unknown
    float shape = 16 / 9.0f;    // width / height, in this scene

    // Sets the picture's size for a window of this size. Scenes are laid out once, for the shape at their start, so the
    // shape changes only with a new scene. It stays between that of a tablet and that of a long phone.
    void Fit(int windowWidth, int windowHeight, bool isNewScene);
};
extern Screen screen;

// Looks along its object's z axis. The one tagged "MainCamera" is the main one.
class Camera : public Component {
public:
    float fieldOfView = 60;              // vertical, degrees
    bool orthographic = false;
    float orthographicSize = 5;          // half the height of the picture, metres
    float near = 0.1f, far = 200;
    int depth = 0;                       // lower draws first; from 100 on, over all canvases too
    uint32_t layers = ~0u;               // bit n: shows layer n
    enum class Clear { Sky, Colour, Depth, Nothing } clear = Clear::Sky;
    Colour background;
    std::shared_ptr<RenderTarget> target;    // null: the screen

    static Ref<Camera> Main();           // the active camera with this tag; missing if there is none

    float Aspect() const;                // width / height
    Mat4 View() const;                   // from the world to the camera: x right, y up, z forward
    Mat4 Projection() const;             // from the camera to OpenGL's clip space
    Vec3 ToScreen(Vec3 world) const;     // pixels from the bottom left; z: metres in front
    Vec3 ToWorld(Vec3 screenPoint) const;    // z: metres in front
    Ray RayThrough(Vec2 screenPoint) const;
    void CopyFrom(const Camera& other);  // all settings, but not the position
    void Render();                       // draws one picture into `target` now

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override { active.Leave(*this); }
    ~Camera() override { active.Leave(*this); }
    static void Describe(Type<Camera>& type);

private:
    friend class Renderer;
    friend class Sight;
    friend class Roster<Camera>;
    static Roster<Camera> active;
    int place = -1;
};

}  // namespace engine
