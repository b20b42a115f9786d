#pragma once

#include <string>

namespace engine {

// A window with a graphics context, or a context alone that draws offscreen.
class Window {
public:
    // Draws offscreen unless `visible`. False if there is no display or no driver; Problem returns the reason.
    bool Open(const std::string& title, int width, int height, bool visible);
    const std::string& Problem() const { return problem; }
    bool IsVisible() const { return visible; }
    void Fit(bool isNewScene);       // fits the picture to the window's current size
    void Show();                     // shows the frame that was drawn
    void Close();
    static void KeepAwake();         // the display stays on while nobody touches it

    ~Window() { Close(); }

private:
    void* window = nullptr;
    void* context = nullptr;
    bool visible = false;
    std::string problem;
};

}  // namespace engine
