#pragma once

#include <span>
#include <vector>

#include "view/Camera.h"
#include "view/Renderers.h"

namespace engine {

// What the cameras see, and how plainly each thing may be drawn so that all of it stays within a number of triangles.
// It needs no graphics: things become visible and invisible also where nothing is drawn.
class Sight {
public:
    void Prepare();                                           // brings what is known of each thing up to date
    int Count(std::span<Camera* const> cameras, int most);    // a frame's triangles; the more there are, the plainer
    void See(const Camera& camera);                           // into `seen`, each thing at its level
    void Forget(MeshRenderer& thing);
    void TellVisible();    // at the end of the frame: to those who listen

    std::vector<MeshRenderer*> seen;    // by the camera whose turn it is

private:
    static int LevelOf(const MeshRenderer& thing, size_t plainness);
    std::vector<Ref<MeshRenderer>> gone;    // hidden while in view: their listeners are yet to learn of it
    size_t plainness = 0;
};

}  // namespace engine
