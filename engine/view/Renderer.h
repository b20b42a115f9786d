#pragma once

#include <functional>
#include <string>

#include "view/Camera.h"

namespace engine {

// Draws what the cameras see, by the formulas of the game's look. It needs a graphics context that is current; without
// one it draws nothing and everything else goes on.
class Renderer {
public:
    bool Open();                         // once there is a context; false when it cannot draw
    bool IsOpen() const { return open; }
    void Close();                        // before the context goes
    bool drawing = true;                 // off: frames pass without a picture
    void Frame();                        // all cameras in order, then what the UI room adds
    std::vector<uint32_t> Picture();     // the screen as last drawn, the first row the lowest

    // What other rooms draw after the cameras: the UI.
    std::function<void()> overlay;

    int triangles = 0, draws = 0;        // of the last frame
    enum class Tier { Cheap, Full } tier = Tier::Cheap;    // per vertex with one shadow tap, or per pixel

    Renderer();
    ~Renderer();

private:
    friend class Camera;
    void See(const std::vector<Ref<Camera>>& cameras);
    void Draw(Camera& camera);
    bool open = false;
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Renderer renderer;

bool WritePng(const std::string& file, int width, int height, const std::vector<uint32_t>& pixels);

}  // namespace engine
