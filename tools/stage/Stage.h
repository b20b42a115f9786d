#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Cost.h"
#include "stage/Hand.h"
#include "stage/Recorder.h"

namespace stage {

// Plays a script on the real game. At the first line that fails it throws a PlayError with the place, the expected and the
// actual state.
class Stage {
public:
    Stage(std::string file, std::vector<Line> lines) : file(std::move(file)), lines(std::move(lines)) {}

    void Play(size_t from, size_t to);
    void PrintCost() { cost.Print(program); }
    void ShowFailure();    // prints the end of the log and saves a picture of the screen

    Program program;
    std::string folder;      // for pictures, sounds and kept saves
    bool photographs = false;    // --photos: the game draws all the time
    bool measures = false;   // --cost
    std::optional<Recorder> recorder;    // only with --sound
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
    std::string Reach(const Thing& thing, Ref<Object>& object, Vec2& at);    // returns "", or why it cannot be touched now
    void Touch(const Line& line, Ref<Object> object, Vec2 at);
    void Drag(const Line& line, Vec2 from);

    void AfterFrame();
    void Wait(double until);     // until the goal is reached or this time has come

    std::string file;
    std::vector<Line> lines;
    Hand hand{program};
    Cost cost;

    // The condition that the current line waits for, checked in every frame.
    const Question* goal = nullptr;
    bool reached = false;
    std::string found;
};

}  // namespace stage
