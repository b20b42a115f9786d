#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// The settings with which a program starts the engine.
struct EngineOptions {
    std::string title;
    std::vector<std::string> scenes;    // scenes that can be loaded by index; the game begins with 0
    std::string content;                // folder of the built content; "": "data" beside the program
    std::function<void()> onLoad;       // called at the end of StartEngine, before the first scene loads
    // Does the start-up work of the first scene. To begin in another scene, call this every frame until it returns true.
    std::function<bool()> startUp;
    std::string save;                   // folder for saved data; "": in the user's home folder
};

// Starts the simulated phone and all rooms (modules) of the engine. Throws if the game is already running and saves in the
// user's home folder too, because each would overwrite what the other saves. After this call, frames can be run: by RunEngine
// with real time and real touches, or by a play (a scripted test) with simulated ones.
void StartEngine(const EngineOptions& options);

// Starts only the engine's rooms (modules), without the phone, for tools that read the game's content.
void StartRooms();

// Opens window and loudspeaker and runs the game in real time until it quits or the window is closed. Throws when there is
// no display.
void RunEngine();

// Tells the game that it ends, closes all scenes and saves the preferences.
void EndEngine();

// Call these when the game goes to the background and when it returns. Run no frames in between.
void LeaveGame();
void ReturnToGame();
bool IsAway();              // true between LeaveGame and ReturnToGame
void SetFocus(bool has);    // false: something covers the game, but the game continues; true: nothing covers it any more

}  // namespace engine
