#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Cost.h"
#include "stage/Hand.h"
#include "stage/Recorder.h"

namespace stage {

// Plays a script on the real program. Throws PlayError at the first line that does not hold, with its place, what was
// expected and what was the case.
class Stage {
public:
    Stage(std::string file, std::vector<Line> lines) : file(std::move(file)), lines(std::move(lines)) {}

    void Play(size_t from, size_t to);
    void PrintCost() { cost.Print(program); }
    void ShowFailure();    // the log's last lines, and a picture of what the child sees

    Program program;
    std::string folder;      // where pictures and kept saves go
    bool photographs = false;    // the game itself can draw all the time
    bool measures = false;
    std::optional<Recorder> recorder;    // none: nobody wants to listen
    bool isCopy = false;     // made by `each`

private:
    void Do(const Line& line, size_t index, size_t to);
    void Start(const Line& line, size_t index, size_t to);
    void StartAgain(size_t index, size_t to);
    int FindSeed(const Line& line);
    void Set(const Line& line);
    void Expect(const Line& line);
    void Each(const Line& line, size_t index);

    void Gesture(const Line& line);
    std::string Reach(const Thing& thing, Ref<Object>& object, Vec2& at);    // "", or why it cannot be touched now
    void Touch(const Line& line, Ref<Object> object, Vec2 at);
    void Drag(const Line& line, Vec2 from);

    void AfterFrame();
    void Wait(double until);     // until the goal is reached, or so long

    std::string file;
    std::vector<Line> lines;
    Hand hand{program};
    Cost cost;

    // What the line that is being played waits for; asked on every frame.
    const Question* goal = nullptr;
    bool reached = false;
    std::string found;
};

}  // namespace stage
