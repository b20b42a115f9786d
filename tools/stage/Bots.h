#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/Hand.h"

namespace stage {

// An automatic player for tests. It sees only what a child sees, and uses only simulated fingers. Each call makes one move,
// such as a tap.
using Bot = std::function<void(Program& program, Hand& hand)>;

// Taps things that react to a finger, in random order, and sometimes drags one of them elsewhere.
void Curious(Program& program, Hand& hand);

// Adds a second finger to the next gesture, in about half of the calls. The second finger starts where the first one is or on
// some other thing, stays there for a moment, and then moves to another thing.
void Sibling(Program& program, Hand& hand);

// Plays the chase after the robber: swipes as the tutorial shows, otherwise towards gifts, and over, under or around obstacles.
void Runner(Program& program, Hand& hand);

// Plays the cookie game: links chains of cookies of one type. Prefers the cookies that break the ice around the three boxes of
// clues, if it can link three of them. Taps the free boxes at the end.
void Baker(Program& program, Hand& hand);

// Traces the digit on the writing board: drags the arrow along the digit's line.
void Writer(Program& program, Hand& hand);

// Looks for the lost puppy: inserts the tape, slides through the recording until the dog appears, and traces digits.
void Detective(Program& program, Hand& hand);

// Plays the security check: pulls the lever, then searches one suitcase after the other for the stolen things.
void Inspector(Program& program, Hand& hand);

// Opens one piece of furniture after the other in the hippo's cabin.
void Searcher(Program& program, Hand& hand);

// Plays the traffic game: drags each waiting car towards the road of its colour, and lets go at a random point.
void Dispatcher(Program& program, Hand& hand);

// During the ride with the little hedgehog, plays the event that has stopped the ride, such as the jigsaw. Returns false if
// no event has stopped it.
bool HelpOnTheWay(Program& program, Hand& hand);

// Returns all bots, by the names that plays (test scripts) use.
const std::map<std::string, Bot>& Bots();

}  // namespace stage
