#include "device/Window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cstdlib>

#include "view/Renderer.h"

namespace engine {

// Reduces the size until it fits on the desktop, beside the desktop's bars and the window's title.
static void FitDesktop(int& width, int& height) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
    const float title = 0.95f;
    const float share = std::min({1.0f, float(room.w) / float(width), float(room.h) * title / float(height)});
    width = int(float(width) * share), height = int(float(height) * share);
}

bool Window::Open(const std::string& title, int width, int height, bool wantsDisplay) {
    visible = wantsDisplay;
    if (!wantsDisplay) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");    // a failure returns an error; with GLX it would end the program
    // Without a desktop session, the libraries below would print their own errors.
    if (wantsDisplay && !getenv("DISPLAY") && !getenv("XDG_RUNTIME_DIR")) return problem = "there is no display", false;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return problem = SDL_GetError(), false;
    std::string driver = SDL_GetCurrentVideoDriver();    // without a display, SDL takes a driver that shows nothing
    if (wantsDisplay && (driver == "offscreen" || driver == "dummy")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return problem = "there is no display", false;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    if (wantsDisplay) FitDesktop(width, height);
    unsigned flags = SDL_WINDOW_OPENGL | (wantsDisplay ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
    SDL_Window* made = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    auto noDriver = [this] { return problem = std::string("a driver for OpenGL ES 3.0 is missing: ") + SDL_GetError(), false; };
    if (!made) return noDriver();
    window = made;
    context = SDL_GL_CreateContext(made);
    if (!context) return noDriver(), Close(), false;
    SDL_GL_SetSwapInterval(wantsDisplay ? 1 : 0);
    SDL_GL_GetDrawableSize(made, &screen.width, &screen.height);
    renderer.Open();
    return true;
}

void Window::Fit(bool isNewScene) {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(static_cast<SDL_Window*>(window), &width, &height);
    if (width <= 0 || height <= 0) return;    // minimised
    screen.Fit(width, height, isNewScene);
    screen.left = (width - screen.width) / 2;
    screen.bottom = (height - screen.height) / 2;
}

void Window::Show() { SDL_GL_SwapWindow(static_cast<SDL_Window*>(window)); }

void Window::Close() {
    if (!window) return;
    renderer.Close();
    if (context) SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(static_cast<SDL_Window*>(window));
    window = context = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::KeepAwake() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_DisableScreenSaver();
}

}  // namespace engine
