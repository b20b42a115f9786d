#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Error.h"
#include "base/Maths.h"

namespace stage {

using namespace engine;

// The target of a line: a class, "ClickPhone"; one selected by a field, "ChooseCasePhone[caseType=Rob]"; the object in a field
// or the button that calls a method, "Bell.door"; or a point, "0.5 0.2", in fractions of the screen from the lower left.
struct Thing {
    std::string text;                            // as written in the play
    std::string type, field, wanted, member;     // type[field=wanted].member
    std::optional<Vec2> point;
};

// A condition about the running game, such as "not seen ClickPhone".
struct Question {
    enum Kind { Scene, Seen, Value, Preference, Heard, Said, Sent, Faults } kind = Scene;
    std::string text;                            // as written in the play
    bool negated = false;
    Thing thing;                                 // of Seen and Value
    std::string key;                             // of Preference
    std::string wanted;                          // the scene, value or text
};

// A line of a play. Fields that its verb does not use keep their defaults.
struct Line {
    std::string file, text;
    int number = 0;

    std::string verb;
    std::string key, value;                      // with, answer, set pref, key, do, picture, scene, bot
    std::vector<Thing> things;                   // targets of the finger, in order; the field to set
    Vec2 toward{0};                              // drag, swipe: distance in screen heights
    float degrees = 0;                           // turn
    float seconds = 0;                           // wait, hold, in, for, each
    float span = 0;                              // each S for T: T
    std::optional<Question> what;                // until, expect, where
    float within = 0;
    size_t inner = 0;                            // each: number of lines below it that belong to it
};

struct PlayError : Exception { using Exception::Exception; };

// Returns the lines in order. A `do` line is replaced by the lines of its file. Throws a PlayError that lists all mistakes
// with file and line.
std::vector<Line> ReadPlay(const std::string& file);
std::vector<Line> ParsePlay(const std::string& text, const std::string& file);
Thing ReadThing(const std::string& text);    // not a point

}  // namespace stage
