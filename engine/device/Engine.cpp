#include "device/Engine.h"

#include <SDL2/SDL.h>
#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <random>
#include <thread>

#include "base/Files.h"
#include "base/Random.h"
#include "data/Preferences.h"
#include "device/Events.h"
#include "device/Phone.h"
#include "device/PlatformSystem.h"
#include "device/Plugin.h"
#include "device/Speaker.h"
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
namespace {

using Time = std::chrono::steady_clock;
using Seconds = std::chrono::duration<float>;

std::string title;
bool away = false, focused = true;

std::string ProgramFolder() {
    char* path = SDL_GetBasePath();
    std::string text = path ? path : "./";
    SDL_free(path);
    return text;
}

std::string SaveFolder() {
    const char *data = getenv("XDG_DATA_HOME"), *home = getenv("HOME");
    if (data && *data) return data + std::string("/officer-tavik");
    const passwd* user = home ? nullptr : getpwuid(getuid());
    return std::string(user ? user->pw_dir : home ? home : "") + "/.local/share/officer-tavik";
}

void ReadDate() {
    using namespace std::chrono;
    clocks.milliseconds = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

void StartRooms() {
    world.At(Moment::Input, [] { plugin.Deliver(); });    // before touch events
    StartWorld();
    StartMotion();
    StartPhysics();
    StartView();
    StartUI();
    StartSound();
}

void StartEngine(const EngineOptions& options) {
    title = options.title;
    resources.folder = options.content.empty() ? ProgramFolder() + "data" : options.content;
    scenes.startScenes = options.scenes;
    const std::string save = options.save.empty() ? SaveFolder() : options.save;
    if (options.save.empty() && !ClaimFolder(save)) throw IOException("the game is already running");
    RemoveTemporaryFiles(save);
    phone.SetFolder(save);
    ReadDate();
    StartRooms();
    ProvidePlatformSystem();
    if (options.onLoad) options.onLoad();
}

void RunEngine() {
    chance.Seed(std::random_device()());
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");    // otherwise touches also arrive as mouse events
    Window window;
    if (!window.Open(title, screen.width, screen.height, true)) throw IOException(window.Problem());
    Speaker speaker;
    speaker.Open();

    // Vertical sync sets the frame rate. Without it, frames come only slightly faster than the display can show them.
    SDL_DisplayMode mode;
    bool known = SDL_GetCurrentDisplayMode(0, &mode) == 0 && mode.refresh_rate > 0;
    const float period = 1.0f / float(known ? mode.refresh_rate : 60);
    auto shortest = std::chrono::duration_cast<Time::duration>(Seconds(0.9f * period));
    const float idle = std::max(period - 1 / 60.0f, 0.0f);    // displays below 60 Hz make even a fast card wait

    Time::time_point last = Time::now();
    for (;;) {
        if (TakeInEvents()) last = Time::now();    // doesn't count the time in the background
        if (world.Quitting()) break;
        Time::time_point now = Time::now();
        ReadDate();
        const bool isNewScene = scenes.IsChanging();
        window.Fit(isNewScene);
        world.Frame(Seconds(now - last).count());
        window.Show();
        Time::time_point shown = Time::now();
        last = isNewScene ? shown : now;    // without the scene's loading: its first voice would lose its end
        renderer.quality.Adapt(Seconds(shown - now).count() - idle);
        std::this_thread::sleep_until(now + shortest);
    }
    EndEngine();
}

void EndEngine() {
    world.onQuit.Raise();
    world.Close();
    preferences.Save();
}

bool IsAway() { return away; }

void SetFocus(bool has) {
    if (std::exchange(focused, has) != has) world.onFocus.Raise(has);
}

void LeaveGame() {
    if (std::exchange(away, true)) return;
    SetFocus(false);
    input.LoseAll();
    mixer.suspended = true;
    world.onPause.Raise(true);
    preferences.Save();    // a phone may end apps in the background
}

void ReturnToGame() {
    if (!std::exchange(away, false)) return;
    mixer.suspended = false;
    world.onPause.Raise(false);
    SetFocus(true);
}

}  // namespace engine
