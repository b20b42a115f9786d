#include "monitor/RecordingOrder.h"

namespace police::monitor {

std::vector<int> ShuffledRecordings(engine::Random& random) {
    std::vector<int> order{0, 1, 2, 3};
    random.Shuffle(order);
    order.insert(order.begin() + random.Range(1, 5), DogClip);
    return order;
}

bool Reminder::IsDueAt(int recording) {
    const bool third = switchAnimationCount > 0 && switchAnimationCount % 3 == 0;
    if (third && recording == DogClip) return false;    // the next one is the third then
    switchAnimationCount++;
    return third;
}

}  // namespace police::monitor
