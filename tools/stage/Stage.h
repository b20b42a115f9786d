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
    // True with the option --photos: the photos that the game itself takes are drawn. Without the option, they stay empty.
    bool photographs = false;
    bool measures = false;   // option --cost: measures the performance
    std::optional<Recorder> recorder;    // records the sound; only with the option --sound
    // True in a copy of the running game. The line `each` of a play makes such copies at several moments, and runs the indented
    // lines below `each` in every copy.
    bool isCopy = false;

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
    // Runs frames until this time of the play, in seconds; stops earlier if the current line's condition comes true.
    void Wait(double until);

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
