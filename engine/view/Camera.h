#pragma once

#include "physics/Physics.h"
#include "view/Roster.h"
#include "view/Texture.h"

namespace engine {

// The size of the picture that the player sees, in pixels. The device sets it, or a play (a scripted test).
struct Screen {
    int width = 1280, height = 720;
    // Black bars around the picture: `left` is the width of the left and of the right bar, `bottom` the height of the lower and
    // of the upper bar.
    int left = 0, bottom = 0;
    float dpi = 160;    // pixels per inch; 0 if unknown
    float shape = 16 / 9.0f;    // width / height of the picture; changes only with a new scene

    // Fits the picture into a window. `shape` changes only if `isNewScene`, because a scene is laid out once, when it starts.
    // `shape` is never below 4:3 (tablets) or above 22:9 (long phones).
    void Fit(int windowWidth, int windowHeight, bool isNewScene);
};
extern Screen screen;

// Draws the scene as seen from the camera's object, looking along that object's z axis. The object of the main camera has
// the tag "MainCamera".
class Camera : public Component {
public:
    float fieldOfView = 60;              // vertical, degrees
    bool orthographic = false;
    float orthographicSize = 5;          // half the height of the picture, metres
    float near = 0.1f, far = 200;
    // Cameras draw in the order of their depth, the lowest first. Cameras with a depth of 100 or more also draw over the UI
    // canvases that have no camera.
    int depth = 0;
    uint32_t layers = ~0u;               // bit n: shows layer n
    // What to clear before drawing. Clear::Sky and Clear::Colour begin a new picture. Clear::Depth draws over everything that
    // earlier cameras drew. After Clear::Nothing, objects that earlier cameras drew can hide objects of this camera.
    enum class Clear { Sky, Colour, Depth, Nothing } clear = Clear::Sky;
    Colour background;                   // for Clear::Colour
    std::shared_ptr<RenderTarget> target;    // null: the screen

    static Ref<Camera> Main();           // the active main camera; null if there is none

    float Aspect() const;                // width / height
    Mat4 View() const;                   // from the world to the camera: x right, y up, z forward
    Mat4 Projection() const;             // from the camera to OpenGL's clip space
    Vec3 ToScreen(Vec3 world) const;     // pixels from the bottom left; z: metres in front of the camera
    Vec3 ToWorld(Vec3 screenPoint) const;    // the reverse of ToScreen
    Ray RayThrough(Vec2 screenPoint) const;
    void CopyFrom(const Camera& other);  // copies all settings, but not the position
    void Render();                       // draws into `target` at once; does nothing without a target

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
