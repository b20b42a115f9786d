#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Error.h"
#include "base/Maths.h"

namespace stage {

using namespace engine;

// What a play points at: a class, narrowed by a field if need be, "ChooseCasePhone[caseType=Rob]"; with a member, "Bell.door",
// the object that the field holds or the button bound to that method; or a point, "0.5 0.2", as shares of the screen from
// its lower left corner.
struct Thing {
    std::string text;                            // as it stands in the play
    std::string type, field, wanted, member;     // type[field=wanted].member
    std::optional<Vec2> point;
};

// What can be asked of the running game.
struct Question {
    enum Kind { Scene, Seen, Value, Preference, Heard, Said, Sent, Faults } kind = Scene;
    std::string text;                            // as it stands in the play
    bool negated = false;
    Thing thing;                                 // of Seen and Value
    std::string key;                             // of Preference
    std::string wanted;                          // the scene, value or text
};

// One line of a play, checked word by word. What does not belong to its verb keeps its default.
struct Line {
    std::string file, text;
    int number = 0;

    std::string verb;
    std::string key, value;                      // with, answer, set pref, key, do, picture, scene, bot
    std::vector<Thing> things;                   // what the finger goes to, one after the other; what is set
    Vec2 toward{0};                              // drag, swipe: a way, in heights of the screen
    float degrees = 0;                           // turn
    float seconds = 0;                           // wait, hold, in, for, each
    float span = 0;                              // each S for T
    std::optional<Question> what;                // until, expect, where
    float within = 0;
    size_t inner = 0;                            // each: so many of the next lines belong to it
};

struct PlayError : Exception { using Exception::Exception; };

// All lines in a row, those of other plays (`do`) in the place of the line that names them. Throws PlayError with every
// fault of the file, one a line, each with its place.
std::vector<Line> ReadPlay(const std::string& file);
std::vector<Line> ParsePlay(const std::string& text, const std::string& file);
Thing ReadThing(const std::string& text);    // no point

}  // namespace stage
