#pragma once

#include <string>

namespace engine {

// A window with a graphics context in it; or, without a display, a context that draws out of sight.
class Window {
public:
    // False when there is neither a display nor an offscreen driver; the reason can be asked for.
    bool Open(const std::string& title, int width, int height, bool visible);
    const std::string& Problem() const { return problem; }
    bool IsVisible() const { return visible; }
    void Fit(bool isNewScene);       // centres the picture in the window, which may have changed its size
    void Show();                     // the frame that was drawn
    void Close();
    static void KeepAwake();         // the display doesn't go dark while nobody touches it

    ~Window() { Close(); }

private:
    void* window = nullptr;
    void* context = nullptr;
    bool visible = false;
    std::string problem;
};

}  // namespace engine
