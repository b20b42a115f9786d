#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// What a program says before it starts.
struct EngineOptions {
    std::string title;
    std::vector<std::string> scenes;    // the first ones, by index
    std::string content;                // the built content; "": the folder "data" beside the program
    std::function<void()> onLoad;       // once the program is there, before its first scene
    // What the first scene does before any other may come. For who begins elsewhere: begins it, and tells when it is done.
    std::function<bool()> startUp;
    std::string save;                   // what the phone keeps from start to start; "": the user's own folder
};

// Starts the phone and every room of the engine; throws when the user's own folder is in another game's hands: either would lose
// what the other saves. From here on frames can be run, and whoever runs them says whose time and whose fingers they follow:
// RunEngine those of the real world, a play its own.
void StartEngine(const EngineOptions& options);

// The rooms alone, for tools that only read what the game reads.
void StartRooms();

// Opens window and loudspeaker and runs the game in real time until it quits or the window is closed. Throws when there is
// no display.
void RunEngine();

// The end: the game hears of it, then all scenes close.
void EndEngine();

// The phone shows another program, and then the game again. No frames are run in between.
void LeaveGame();
void ReturnToGame();
bool IsAway();
void SetFocus(bool has);    // something lies over the game, which goes on

}  // namespace engine
