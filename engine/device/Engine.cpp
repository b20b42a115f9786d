#include "device/Engine.h"

#include <SDL2/SDL.h>

#include <chrono>

#include "base/Threads.h"
#include "device/Window.h"
#include "motion/Start.h"
#include "physics/Start.h"
#include "sound/Mixer.h"
#include "sound/Start.h"
#include "ui/Input.h"
#include "ui/Start.h"
#include "view/Renderer.h"
#include "view/Start.h"
#include "world/Start.h"
#include "world/World.h"

namespace engine {

void StartRooms() {
    SetMainThread();
    StartWorld();
    StartMotion();
    StartPhysics();
    StartView();
    StartUI();
    StartSound();
}

namespace {

Vec2 Flipped(float x, float y) { return {x, float(screen.height) - y}; }

void Take(const SDL_Event& event, Window& window) {
    float scale = 1;    // mouse events come in window points, the picture has pixels
    int points = 0;
    if (SDL_Window* at = SDL_GetMouseFocus()) {
        SDL_GetWindowSize(at, &points, nullptr);
        if (points > 0) scale = float(screen.width) / float(points);
    }
    auto mouse = [&](int x, int y) { return Flipped(float(x) * scale, float(y) * scale); };
    switch (event.type) {
        case SDL_QUIT: return world.Quit();
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) input.Down(0, mouse(event.button.x, event.button.y));
            return;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state) input.Move(0, mouse(event.motion.x, event.motion.y));
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) input.Up(0, mouse(event.button.x, event.button.y));
            return;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            Vec2 at = Flipped(event.tfinger.x * float(screen.width), event.tfinger.y * float(screen.height));
            int id = int(event.tfinger.fingerId % 1000) + 1;
            if (event.type == SDL_FINGERDOWN) input.Down(id, at);
            else if (event.type == SDL_FINGERMOTION) input.Move(id, at);
            else input.Up(id, at);
            return;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            if (event.key.repeat) return;
            std::string key = event.key.keysym.sym == SDLK_AC_BACK ? "Escape" : SDL_GetKeyName(event.key.keysym.sym);
            for (char& c : key) c = char(std::tolower(c));
            return input.Key(key, event.type == SDL_KEYDOWN);
        }
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_SIZE_CHANGED:
                    if (SDL_Window* resized = SDL_GetWindowFromID(event.window.windowID)) SDL_GL_GetDrawableSize(resized, &screen.width, &screen.height);
                    return;
                case SDL_WINDOWEVENT_MINIMIZED:
                    input.LoseAll();
                    mixer.suspended = true;
                    return world.onPause.Raise(true);
                case SDL_WINDOWEVENT_RESTORED:
                    if (mixer.suspended.exchange(false)) world.onPause.Raise(false);
                    return;
                case SDL_WINDOWEVENT_FOCUS_GAINED: return world.onFocus.Raise(true);
                case SDL_WINDOWEVENT_FOCUS_LOST: return world.onFocus.Raise(false);
                default: return;
            }
        default: (void)window; return;
    }
}

// The loudspeaker pulls the mix whenever it needs more.
SDL_AudioDeviceID OpenSpeaker() {
    if (!mixer.Open() || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return 0;
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* to, int bytes) { mixer.Render(reinterpret_cast<float*>(to), bytes / 8); };
    SDL_AudioDeviceID speaker = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (speaker) SDL_PauseAudioDevice(speaker, 0);
    return speaker;
}

}  // namespace

bool RunGame(const std::string& title, std::string& problem) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    Window window;
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) return problem = "there is no display", false;
    if (!window.Open(title, 1280, 720, true)) return problem = window.Problem(), false;
    SDL_GL_SetSwapInterval(1);
    SDL_AudioDeviceID speaker = OpenSpeaker();

    using Clock = std::chrono::steady_clock;
    Clock::time_point before = Clock::now();
    while (!world.Quitting()) {
        for (SDL_Event event; SDL_PollEvent(&event);) Take(event, window);
        Clock::time_point now = Clock::now();
        float seconds = std::chrono::duration<float>(now - before).count();
        before = now;
        if (mixer.suspended) {    // in the background nothing moves on
            SDL_Delay(50);
            continue;
        }
        clocks.milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
        Clock::time_point drawn = Clock::now();
        world.Frame(seconds);
        window.Show();
        renderer.Adapt(std::chrono::duration<float>(Clock::now() - drawn).count());
    }
    world.onQuit.Raise();
    world.Close();
    if (speaker) SDL_CloseAudioDevice(speaker);
    mixer.Close();
    return true;
}

}  // namespace engine
