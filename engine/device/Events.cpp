#include "device/Events.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <vector>

#include "base/Text.h"
#include "device/Engine.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/World.h"

namespace engine {
namespace {

// From fractions of the window, from its top left. A touch on a black edge counts as on the picture's edge.
Vec2 ToPixels(float x, float y) {
    const Vec2 edge(screen.left, screen.bottom), picture(screen.width, screen.height);
    return glm::clamp(Vec2(x, 1 - y) * (picture + 2.0f * edge) - edge, Vec2(0), picture);
}

// The mouse position is in window units; on dense displays a unit is several pixels.
Vec2 ToPixels(unsigned windowId, int x, int y) {
    int width = 1, height = 1;
    if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
    return ToPixels(float(x) / float(width), float(y) / float(height));
}

// Fingers are numbered from 1 in the order in which they come; a number is free again once its finger is up.
int NumberOf(SDL_FingerID finger, bool down, bool up) {
    static std::vector<SDL_FingerID> fingers;
    constexpr SDL_FingerID Free = -1;
    auto place = std::find(fingers.begin(), fingers.end(), finger);
    if (place == fingers.end()) {
        if (!down) return -1;
        place = std::find(fingers.begin(), fingers.end(), Free);
        if (place == fingers.end()) place = fingers.insert(place, finger);
        *place = finger;
    }
    if (up) *place = Free;
    return int(place - fingers.begin()) + 1;
}

void TakeInFinger(const SDL_TouchFingerEvent& event) {
    int number = NumberOf(event.fingerId, event.type == SDL_FINGERDOWN, event.type == SDL_FINGERUP);
    Vec2 at = ToPixels(event.x, event.y);
    if (number < 0) return;
    if (event.type == SDL_FINGERDOWN) input.Down(number, at);
    if (event.type == SDL_FINGERMOTION) input.Move(number, at);
    if (event.type == SDL_FINGERUP) input.Up(number, at);
}

void TakeInKey(const SDL_KeyboardEvent& event) {
    if (event.repeat) return;
    std::string name = event.keysym.sym == SDLK_AC_BACK ? "escape" : Lower(SDL_GetKeyName(event.keysym.sym));
    input.Key(name, event.type == SDL_KEYDOWN);
}

void TakeInWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: LeaveGame(); break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: ReturnToGame(); break;
        case SDL_WINDOWEVENT_FOCUS_LOST: SetFocus(false); break;
        case SDL_WINDOWEVENT_FOCUS_GAINED: SetFocus(true); break;
        default: break;
    }
}

}  // namespace

bool TakeInEvents() {
    bool wasAway = false;
    SDL_Event event;
    while (!world.Quitting() && (IsAway() ? SDL_WaitEvent(&event) : SDL_PollEvent(&event))) {
        switch (event.type) {
            case SDL_QUIT: world.Quit(); break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP: {
                if (event.button.button == SDL_BUTTON_RIGHT) input.Key("rightbutton", event.type == SDL_MOUSEBUTTONDOWN);
                if (event.button.button != SDL_BUTTON_LEFT) break;
                Vec2 at = ToPixels(event.button.windowID, event.button.x, event.button.y);
                if (event.type == SDL_MOUSEBUTTONDOWN) input.Down(0, at);
                else input.Up(0, at);
                break;
            }
            case SDL_MOUSEMOTION:
                if (event.motion.state & SDL_BUTTON_LMASK)
                    input.Move(0, ToPixels(event.motion.windowID, event.motion.x, event.motion.y));
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: TakeInFinger(event.tfinger); break;
            case SDL_KEYDOWN:
            case SDL_KEYUP: TakeInKey(event.key); break;
            case SDL_WINDOWEVENT: TakeInWindow(event.window); break;
            default: break;
        }
        wasAway |= IsAway();
    }
    return wasAway;
}

}  // namespace engine
