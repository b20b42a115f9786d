#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Error.h"
#include "base/Maths.h"

namespace stage {

using namespace engine;

// The target of a line in a play, which is a test script for the game. It is written in one of these forms:
//     ClickPhone                       components of this class
//     ChooseCasePhone[caseType=Rob]    components of this class whose field has this value
//     Bell.door                        the object in this field, or the button that calls this method
//     0.5 0.2                          a point, in fractions of the screen from the lower left
struct Thing {
    std::string text;                            // as written in the play
    std::string type, field, wanted, member;     // type[field=wanted].member
    std::optional<Vec2> point;
};

// A condition that a play checks in the running game, such as "not seen ClickPhone".
struct Question {
    enum Kind { Scene, Seen, Value, Preference, Heard, Said, Sent, Faults } kind = Scene;
    std::string text;                            // as written in the play
    bool negated = false;
    Thing thing;    // only for the kinds Seen and Value: what must be seen, or whose field is compared
    std::string key;                             // only for the kind Preference: name of the preference
    std::string wanted;                          // the scene, value or text that the condition expects
};

// A line of a play. The comment at a field names the verbs that use it; other verbs leave it at its default.
struct Line {
    std::string file, text;
    int number = 0;

    std::string verb;
    std::string key, value;                      // with, answer, set pref, key, do, picture, scene, bot
    std::vector<Thing> things;                   // gestures: their targets, in order; set: the field
    Vec2 toward{0};                              // drag, swipe: distance in screen heights
    float degrees = 0;                           // turn
    float seconds = 0;                           // wait, hold, each; for other verbs, the time after `in` or `for`
    float span = 0;                              // the time T in "each S for T"
    std::optional<Question> what;                // the condition after `until`, `expect` or `where`
    float within = 0;                            // until, bot: seconds after which the line fails
    size_t inner = 0;                            // each: number of lines below that belong to this one
};

struct PlayError : Exception { using Exception::Exception; };

// Returns the lines of a play in order. A line `do FILE` is replaced by the lines of that file. Throws a PlayError that lists
// all mistakes with file and line.
std::vector<Line> ReadPlay(const std::string& file);
std::vector<Line> ParsePlay(const std::string& text, const std::string& file);
Thing ReadThing(const std::string& text);    // reads a target that is no point

}  // namespace stage
