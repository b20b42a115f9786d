#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "stage/Finder.h"

namespace stage {

// Runs the real game with simulated time. A process starts the game only once, so nothing needs to be reset.
class Program {
public:
    std::map<std::string, std::string> settings;                 // from the `with` lines
    struct StageSetting {
        Thing thing;
        std::string value;
        bool done = false;
    };
    std::vector<StageSetting> stageSettings;       // fields to set when a scene that has them loads, before any hook runs

    void Start();                                  // starts the engine with the settings; loads no scene
    void Load(const std::string& scene);
    void Resize(const std::string& size);          // the window, for example "1280x720"
    void Answer(const std::string& request, std::string answer);    // sets the phone's answer, also for later starts
    void End();
    bool IsRunning() const { return running; }
    bool HasEnded() const { return ended; }

    // Runs one frame and waits for work on other threads. While the game is in the background, only time passes.
    void Frame();
    void Run(float seconds);
    std::function<void()> afterFrame;

    double Seconds() const { return seconds; }     // simulated time since the start
    float FrameTime() const { return frame; }      // seconds; the first two frames of a scene may take longer
    float CostOfFrame() const { return cost; }     // main-thread time of the last frame, milliseconds

    // Whether the condition is true now; `found` describes the actual state. `heard`, `said` and `sent` search on from the
    // last match or gesture, so successive questions check the order.
    bool Holds(const Question& question, std::string& found);
    void SearchFromHere() { searched = {notes.size(), {}}; }
    std::vector<std::string> LastLogLines(size_t count) const;
    std::string Faults() const;                                // one per line

private:
    struct Note {
        Question::Kind kind;
        std::string text;
        double at;
    };
    bool FindNote(const Question& question, std::string& found);

    std::vector<Note> notes;                       // sounds, log lines, faults and calls to the phone, in order
    struct { size_t from = 0; std::vector<size_t> used; } searched;    // indices of notes

    int width = 0, height = 0;                     // of the window, pixels
    bool running = false, ended = false;
    std::function<bool()> startUp;
    float frame = 1.0f / 60, load = frame;
    bool hasNewScene = false;
    double seconds = 0;
    float cost = 0;
};

}  // namespace stage
