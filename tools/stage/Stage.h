#pragma once

#include <optional>
#include <string>
#include <vector>

#include "stage/Cost.h"
#include "stage/Hand.h"
#include "stage/Recorder.h"

namespace stage {

// Runs a play, which is a test script, on the real game. If a line fails, throws a PlayError with the line, the expected and
// the actual state.
class Stage {
public:
    Stage(std::string file, std::vector<Line> lines) : file(std::move(file)), lines(std::move(lines)) {}

    void Play(size_t from, size_t to);    // runs the lines from `from` up to, but without, `to`
    void PrintCost() { cost.Print(program); }
    void ShowFailure();    // prints the end of the log and saves a picture of the screen

    Program program;
    std::string folder;      // folder for pictures, sounds and saved data that remain after the play
    bool photographs = false;    // option --photos: the game draws all the time, so that it can take photos
    bool measures = false;   // option --cost: measures the performance
    std::optional<Recorder> recorder;    // records the sound; only with the option --sound
    bool isCopy = false;     // true: this process is a copy that a line `each` has made

private:
    void Do(const Line& line, size_t index, size_t to);
    void Start(const Line& line, size_t index, size_t to);
    void StartAgain(size_t index, size_t to);
    int FindSeed(const Line& line);
    void Set(const Line& line);
    void Expect(const Line& line);
    void Each(const Line& line, size_t index);

    void Gesture(const Line& line);
    // Finds the object and the point to touch; returns "", or why the object cannot be touched now.
    std::string Reach(const Thing& thing, Ref<Object>& object, Vec2& at);
    void Touch(const Line& line, Ref<Object> object, Vec2 at);
    void Drag(const Line& line, Vec2 from);

    void AfterFrame();
    void Wait(double until);     // runs frames until the goal is reached or this time has come

    std::string file;
    std::vector<Line> lines;
    Hand hand{program};
    Cost cost;

    // The condition that the current line waits for, checked after every frame; null if it waits for none.
    const Question* goal = nullptr;
    bool reached = false;        // the goal was reached
    std::string found;           // describes the actual state, for messages
};

}  // namespace stage
