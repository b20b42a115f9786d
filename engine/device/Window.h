#pragma once

#include <string>

namespace engine {

// A window with a graphics context, or a context alone that draws offscreen.
class Window {
public:
    // Draws offscreen unless `visible` is true. Returns false if the display or its driver is missing; see Problem.
    bool Open(const std::string& title, int width, int height, bool visible);
    const std::string& Problem() const { return problem; }
    bool IsVisible() const { return visible; }
    // Call it before each frame: fits the game's picture into the window. The ratio of the picture's width to its height
    // changes only with `isNewScene`; otherwise black bars fill the rest of the window.
    void Fit(bool isNewScene);
    void Show();                     // shows the frame that was drawn
    void Close();
    static void KeepAwake();         // keeps the display on when nobody touches it

    ~Window() { Close(); }

private:
    void* window = nullptr;
    void* context = nullptr;
    bool visible = false;
    std::string problem;
};

}  // namespace engine
