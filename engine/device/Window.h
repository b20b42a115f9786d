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
    // Scenes place what is in them for the screen's shape once. So the picture keeps its shape until the next one comes, with
    // black edges in a window that has changed; and it is never one that no phone or tablet has.
    void Fit(bool isNewScene);
    void Show();                     // the frame that was drawn
    void Close();
    static void KeepAwake();         // the display doesn't go dark while nobody touches it

    ~Window() { Close(); }

private:
    void* window = nullptr;
    void* context = nullptr;
    bool visible = false;
    float shape = 16 / 9.0f;         // width a height
    std::string problem;
};

}  // namespace engine
