#pragma once

#include <vector>

#include "base/Random.h"

namespace police::MonitorScene {

constexpr int DogClip = 4;    // the last of the five recordings shows the lost dog

// The child looks through the recordings on a timeline with five places. Returns the recording at each place, in random
// order. The dog is never at the first place.
std::vector<int> ShuffledRecordings(engine::Random& random);

// Decides when the voice repeats how to look through the recordings: at every third recording after the first, but not during
// the one with the dog.
class Reminder {
public:
    bool IsDueAt(int recording);

private:
    int switchAnimationCount = 0;
};

}  // namespace police::MonitorScene
