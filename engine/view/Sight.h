#pragma once

#include <span>
#include <vector>

#include "view/Camera.h"
#include "view/Renderers.h"

namespace engine {

// Finds what the cameras see, and chooses levels of detail to limit the triangles in a frame. It works without a graphics
// context, so MeshRenderer::IsVisible is correct even if nothing is drawn.
class Sight {
public:
    void Prepare();                                           // call first in a frame: updates the objects' bounds and movement
    int Count(std::span<Camera* const> cameras, int most);    // number of triangles in view; lowers the detail if above `most`
    void See(const Camera& camera);                           // lists the visible objects in `seen`, and sets their detail
    void Forget(MeshRenderer& thing);
    void RaiseVisibility();    // at the end of the frame: raises onBecameVisible and onBecameInvisible

    std::vector<MeshRenderer*> seen;    // the objects that the last call of See() has found

private:
    static int LevelOf(const MeshRenderer& thing, size_t plainness);
    std::vector<Ref<MeshRenderer>> gone;    // objects disabled while visible, for which onBecameInvisible is still to be raised
    size_t plainness = 0;
};

}  // namespace engine
