#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "stage/Finder.h"

namespace stage {

// Runs the real game with simulated time, for plays (test scripts). A process can start the game only once.
class Program {
public:
    std::map<std::string, std::string> settings;                 // settings from the `with` lines of the play, by name
    struct StageSetting {
        Thing thing;
        std::string value;
        bool done = false;
    };
    // Fields that the play sets once, when a scene with these fields has loaded and before the scene's code runs.
    std::vector<StageSetting> stageSettings;

    void Start();                                  // starts the engine with `settings`; loads no scene
    void Load(const std::string& scene);
    void Resize(const std::string& size);          // sets the size of the window, such as "1280x720"
    // Sets what the phone answers when the game sends it this request, such as "getADData". The answer stays valid when the
    // play restarts the game in a new process.
    void Answer(const std::string& request, std::string answer);
    void End();                                    // ends the game
    bool IsRunning() const { return running; }
    bool HasEnded() const { return ended; }

    // Runs one frame and waits for work on other threads. While the game is in the background, only time passes.
    void Frame();
    void Run(float seconds);                       // runs frames for this time
    std::function<void()> afterFrame;              // called after each frame

    double Seconds() const { return seconds; }     // simulated time since the start, seconds
    // Simulated duration of a frame, seconds. The setting `load` can make the first two frames of a scene longer.
    float FrameTime() const { return frame; }
    float CostOfFrame() const { return cost; }     // real time that the main thread needed for the last frame, milliseconds

    // Returns true if the condition holds now; `found` describes the actual state. For sounds (`heard`), log lines (`said`) and
    // calls to the phone (`sent`), only events since the last match or gesture count, so successive conditions check the order.
    bool Holds(const Question& question, std::string& found);
    // Call before a gesture: later conditions ignore what was heard, said and sent before.
    void SearchFromHere() { searched = {notes.size(), {}}; }
    std::vector<std::string> LastLogLines(size_t count) const;
    std::string Faults() const;                                // all faults that the game has logged, one per line

private:
    struct Note {
        Question::Kind kind;
        std::string text;
        double at;
    };
    bool FindNote(const Question& question, std::string& found);

    std::vector<Note> notes;    // what the game has done, in order: sounds, log lines, faults and calls to the phone
    // Indices in `notes`. from: where the search begins; used: notes that earlier conditions have matched.
    struct { size_t from = 0; std::vector<size_t> used; } searched;

    int width = 0, height = 0;                     // size of the window, pixels
    bool running = false, ended = false;
    std::function<bool()> startUp;
    float frame = 1.0f / 60, load = frame;
    bool hasNewScene = false;
    double seconds = 0;
    float cost = 0;
};

}  // namespace stage
