#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "view/Quality.h"
#include "view/Sight.h"

namespace engine {

// Draws what the cameras see. Without a graphics context it draws nothing, but still updates MeshRenderer::IsVisible.
class Renderer {
public:
    void Open();                        // call when a graphics context is current
    bool IsOpen() const { return parts != nullptr; }
    void Close();                       // call before the context is destroyed
    bool drawing = true;                // false: frames run without drawing
    void Frame();                       // draws all active cameras, in the order of their depth
    std::vector<uint32_t> Picture();    // the last frame: screen.width × screen.height pixels 0xAABBGGRR, bottom row first

    // Draws the UI. Called with each camera, after it has drawn, for the canvases of that camera. Called with null for canvases
    // without a camera.
    std::function<void(Camera* camera)> overlay;

    Quality quality;

    // Shader values for all surfaces, by name. The colour "_VELMOShaderShadowColor" is the sunlight that remains in a shadow.
    // The number "_VELMOShaderLightmapOpacity" is the strength of the meshes' occlusion, 0 to 1.
    std::map<std::string, Colour> colours;
    std::map<std::string, float> numbers;

    int triangles = 0;    // number of triangles in view in the last frame, even if nothing was drawn
    int draws = 0;        // number of draw calls in the last frame

    Renderer();
    ~Renderer();

private:
    friend class Camera;
    friend class MeshRenderer;
    friend class RenderTarget;
    void Prepare();    // call before drawing: finds out which objects have moved or changed
    static bool IsPlain(const MeshRenderer& thing);
    struct Surface {
        unsigned frame;
        int width, height;
    };              // a framebuffer to draw into
    struct Item;    // one part of a mesh, with its material
    void Gather(const Camera& camera, std::vector<int>& pieces, std::vector<Item>& items) const;
    void Draw(Camera& camera, const Surface& onto);    // draws what `sight` has found
    void Render(Camera& camera);                       // draws one camera into its target
    void Paint(Texture& picture, RenderTarget& onto);
    void Forget(MeshRenderer& thing);

    struct Parts;    // the renderer's resources in the graphics context
    std::unique_ptr<Parts> parts;
    Sight sight;
    std::vector<Camera*> cameras;    // the cameras of this frame, lowest depth first
};

extern Renderer renderer;

}  // namespace engine
