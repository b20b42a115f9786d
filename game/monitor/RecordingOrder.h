#pragma once

#include <vector>

#include "base/Random.h"

namespace police::MonitorScene {

constexpr int DogClip = 4;    // the last of the five recordings shows the lost dog

// Which recording lies at each place of the timeline. The dog is never at the first.
std::vector<int> ShuffledRecordings(engine::Random& random);

// Says when the child is told again what to do: at every third recording after the first, but not when the dog is in it.
class Reminder {
public:
    bool IsDueAt(int recording);

private:
    int switchAnimationCount = 0;
};

}  // namespace police::MonitorScene
