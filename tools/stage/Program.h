#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "stage/Finder.h"

namespace stage {

// The real program on scripted time. Every start is a process of its own: nothing ever needs resetting.
class Program {
public:
    std::map<std::string, std::string> settings;                 // of `with`
    struct StageSetting {
        Thing thing;
        std::string value;
        bool done = false;
    };
    std::vector<StageSetting> stageSettings;       // fields to be set when a scene with them comes in, before its first hook

    void Start();                                  // the engine, on the phone that the settings describe; no scene yet
    void Load(const std::string& scene);
    void Resize(const std::string& size);          // the window, such as "1280x720"
    void Answer(const std::string& request, std::string answer);    // the phone's, from now on and after a new start
    void End();
    bool IsRunning() const { return running; }
    bool HasEnded() const { return ended; }

    // One frame and all the work begun in it. In the background only time goes by.
    void Frame();
    void Run(float seconds);
    std::function<void()> afterFrame;

    double Seconds() const { return seconds; }     // frames times frame time, since the start
    float FrameTime() const { return frame; }      // as a rule; a scene's first frames may take longer
    float CostOfFrame() const { return cost; }     // the last one's, to the main thread: milliseconds

    // Whether it holds now; `found` tells what is the case. What was heard, said and sent is searched from the last match
    // or the last finger line on, so that questions in a row prove an order.
    bool Holds(const Question& question, std::string& found);
    void SearchFromHere() { searched = {notes.size(), {}}; }
    std::vector<std::string> LastWords(size_t count) const;    // the end of the log
    std::string Faults() const;                                // each fault, a line

private:
    struct Note {
        Question::Kind kind;
        std::string text;
        double at;
    };
    bool FindNote(const Question& question, std::string& found);

    std::vector<Note> notes;                       // what was heard, said and sent, in order
    struct { size_t from = 0; std::vector<size_t> used; } searched;    // places in the notes

    int width = 0, height = 0;                     // of the window, pixels
    bool running = false, ended = false;
    std::function<bool()> startUp;
    float frame = 1.0f / 60, load = frame;
    bool hasNewScene = false;
    double seconds = 0;
    float cost = 0;
};

}  // namespace stage
