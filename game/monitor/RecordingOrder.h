#pragma once

#include <vector>

#include "base/Random.h"

namespace police::MonitorScene {

constexpr int DogClip = 4;    // number of the recording with the lost dog; the five recordings have the numbers 0 to 4

// Returns the numbers of the five recordings in random order, one for each place on the timeline. DogClip is never the first.
std::vector<int> ShuffledRecordings(engine::Random& random);

// Decides when a voice explains again how to look through the recordings: at the fourth recording that is shown, the seventh,
// and so on. If that recording shows the dog, the voice waits for the next recording.
class Reminder {
public:
    // Returns true if the voice explains now. Call once each time a recording is shown, with the number of this recording.
    bool IsDueAt(int recording);

private:
    int switchAnimationCount = 0;
};

}  // namespace police::MonitorScene
