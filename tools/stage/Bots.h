#pragma once

#include <functional>
#include <map>
#include <string>

#include "stage/Hand.h"

namespace stage {

// A player of its own: it knows what a child sees and uses only the finger. Called again and again, it does one thing each
// time.
using Bot = std::function<void(Program& program, Hand& hand)>;

// Goes from piece to piece through the hippo's cabin, and opens each as its hints show.
void Searcher(Program& program, Hand& hand);

// Every bot by its name in plays.
const std::map<std::string, Bot>& Bots();

}  // namespace stage
