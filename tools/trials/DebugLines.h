#pragma once

#include "parts/Singleton.h"
#include "view/Renderers.h"

namespace police {

// Lines that show a maker what goes on in a scene. Each is there for one frame.
class DebugLines : public HelperSingleton<DebugLines> {
public:
    static void Draw(Vec3 from, Vec3 to, Colour colour = {});    // before the late hooks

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
