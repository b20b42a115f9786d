#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/Hand.h"

namespace stage {

// A player of its own: it knows what a child sees and uses only the finger. Called again and again, it does one thing each
// time.
using Bot = std::function<void(Program& program, Hand& hand)>;

// Touches whatever answers to a finger, and sometimes drags it somewhere else.
void Curious(Program& program, Hand& hand);

// Often reaches into the next gesture with a second finger: rests on what the first one holds, or on anything else, and moves on.
void Sibling(Program& program, Hand& hand);

// Runs after the robber: swipes as the tutorial's finger does, else towards gifts and over, under or around what comes next.
void Runner(Program& program, Hand& hand);

// Links all cookies of a kind that touch one after another: golden ones first, as long as there are three. At the end it
// opens the boxes.
void Baker(Program& program, Hand& hand);

// Traces the digit on the writing board: takes the arrow where it is and follows the line.
void Writer(Program& program, Hand& hand);

// Looks for the lost puppy: does what can be done, and stops to look once the dog is there.
void Detective(Program& program, Hand& hand);

// Pulls the lever, and looks through one suitcase after the other for what the board shows.
void Inspector(Program& program, Hand& hand);

// Goes from piece to piece through the hippo's cabin, and opens each as its hints show.
void Searcher(Program& program, Hand& hand);

// Draws the way of each waiting car to the road that has its colour, somewhere between the gate and the sign.
void Dispatcher(Program& program, Hand& hand);

// Whatever the ride with the little hedgehog asks for; false while there is only the road.
bool HelpOnTheWay(Program& program, Hand& hand);

// Every bot by its name in plays.
const std::map<std::string, Bot>& Bots();

}  // namespace stage
