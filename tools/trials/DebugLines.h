#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// Draws lines for debugging. Each is visible for one frame.
class DebugLines : public HelperSingleton<DebugLines> {
public:
    static void Draw(Vec3 from, Vec3 to, Colour colour = {});    // call this before the frame's OnLateFrame

    void OnLateFrame() override;

private:
    struct Line {
        Vec3 from, to;
        Colour colour;
    };
    std::vector<Line> lines;
    Ref<MeshRenderer> render;
};

}  // namespace police
