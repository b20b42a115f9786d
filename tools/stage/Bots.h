#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/Hand.h"

namespace stage {

// An automatic player. It knows what a child sees and uses only the fingers. Each call does one thing, such as a tap.
using Bot = std::function<void(Program& program, Hand& hand)>;

// Taps things that react to a finger, in random order, and sometimes drags one of them elsewhere.
void Curious(Program& program, Hand& hand);

// Adds a second finger to about half of the gestures. It rests near the first finger or on another thing, then moves away.
void Sibling(Program& program, Hand& hand);

// Runs after the robber: swipes as the tutorial shows, otherwise towards gifts, and over, under or around obstacles.
void Runner(Program& program, Hand& hand);

// Links chains of cookies of one kind: golden ones first if there are three. At the end it opens the boxes.
void Baker(Program& program, Hand& hand);

// Traces the digit on the writing board: drags the arrow along its line.
void Writer(Program& program, Hand& hand);

// Looks for the lost puppy: inserts the tape, slides through the recording until the dog appears, and traces digits.
void Detective(Program& program, Hand& hand);

// Pulls the lever, then searches one suitcase after the other for the things on the board.
void Inspector(Program& program, Hand& hand);

// Opens one piece of furniture after the other in the hippo's cabin.
void Searcher(Program& program, Hand& hand);

// Drags each waiting car towards the road of its colour, and lets go anywhere between the gate and the sign.
void Dispatcher(Program& program, Hand& hand);

// Plays the event that has stopped the ride with the little hedgehog, such as the jigsaw; false if there is none.
bool HelpOnTheWay(Program& program, Hand& hand);

// All bots, by their names in plays.
const std::map<std::string, Bot>& Bots();

}  // namespace stage
