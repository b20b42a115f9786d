#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "view/Quality.h"
#include "view/Sight.h"

namespace engine {

// Draws what the cameras see, by the formulas of the game's look. It needs a graphics context that is current; without
// one it draws nothing and everything else goes on: things still become visible and invisible to cameras.
class Renderer {
public:
    void Open();                        // once there is a context
    bool IsOpen() const { return parts != nullptr; }
    void Close();                       // before the context goes
    bool drawing = true;                // off: frames pass without a picture
    void Frame();                       // all cameras in order
    std::vector<uint32_t> Picture();    // the screen as last drawn, the first row the lowest

    // What the UI room draws: after each camera what hangs in front of it, and at last, with null, what lies over
    // everything.
    std::function<void(Camera* camera)> overlay;

    Quality quality;

    // Values for all surfaces, by name: the colour "_VELMOShaderShadowColor" is what is left of the sun in a shadow, the
    // number "_VELMOShaderLightmapOpacity" how much the shade that lies in the meshes counts, 1 for all of it.
    std::map<std::string, Colour> colours;
    std::map<std::string, float> numbers;

    int triangles = 0;    // in view in the last frame, drawn or not
    int draws = 0;        // of the last frame

    Renderer();
    ~Renderer();

private:
    friend class Camera;
    friend class MeshRenderer;
    friend class RenderTarget;
    void Prepare();    // before anything is seen
    static bool IsPlain(const MeshRenderer& thing);
    struct Surface {
        unsigned frame;
        int width, height;
    };              // what is drawn onto: a framebuffer
    struct Item;    // one part of a thing, with its material
    void Gather(const Camera& camera, std::vector<int>& pieces, std::vector<Item>& items) const;
    void Draw(Camera& camera, const Surface& onto);    // what was seen
    void Render(Camera& camera);                       // alone, into its target
    void Paint(Texture& picture, RenderTarget& onto);
    void Forget(MeshRenderer& thing);

    struct Parts;    // what it keeps in the graphics context
    std::unique_ptr<Parts> parts;
    Sight sight;
    std::vector<Camera*> cameras;    // of this frame, the back-most first
};

extern Renderer renderer;

}  // namespace engine
