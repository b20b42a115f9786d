#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// The settings for StartEngine.
struct EngineOptions {
    std::string title;
    std::vector<std::string> scenes;    // scenes that can be loaded by index; the game begins with 0
    std::string content;                // folder of the built content; "": "data" beside the program
    std::function<void()> onLoad;       // called at the end of StartEngine, before the first scene loads
    // Does the start-up work of scene 0; returns true when it is done. The engine never calls this function. It is for programs
    // that start with another scene, such as test scripts: they call it every frame until the result is true.
    std::function<bool()> startUp;
    std::string save;                   // folder for saved data; "": in the user's home folder
};

// Starts the simulated phone and all rooms (modules) of the engine. Throws if `options.save` is "" and another running game
// already uses the default folder. Then call RunEngine; plays (scripted tests) run the frames themselves instead.
void StartEngine(const EngineOptions& options);

// Starts only the engine's rooms (modules), without the phone, for tools that read the game's content.
void StartRooms();

// Opens window and loudspeaker and runs the game in real time until it quits or the window is closed. Throws when there is
// no display.
void RunEngine();

// Raises world.onQuit, closes all scenes and saves the preferences. RunEngine calls this at its end.
void EndEngine();

// Call these when the game goes to the background and when it returns. Run no frames in between.
void LeaveGame();
void ReturnToGame();
bool IsAway();              // true between LeaveGame and ReturnToGame
void SetFocus(bool has);    // call when the game's window gets the focus (true) or loses it (false); the game continues

}  // namespace engine
