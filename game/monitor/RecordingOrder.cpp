#include "monitor/RecordingOrder.h"

#include "memory/DebugBuild.h"

namespace police::MonitorScene {

std::vector<int> ShuffledRecordings(engine::Random& random) {
    std::vector<int> order{0, 1, 2, 3, DogClip};
    auto draw = [&](int a, int b) {
        DebugBuild::Log(fmt::format("switching: {} and {}", a, b));
        std::swap(order[size_t(a)], order[size_t(b)]);
        return a != b;
    };
    for (int swaps = 0; swaps < 4;) {
        const int a = random.Range(0, 4), b = random.Range(0, 4);
        if (!draw(a, b)) continue;
        DebugBuild::Log(fmt::format("Switching screen animation {} and {}", a, b));
        swaps++;
    }
    draw(random.Range(1, 5), DogClip);
    return order;
}

bool Reminder::IsDueAt(int recording) {
    const bool third = switchAnimationCount > 0 && switchAnimationCount % 3 == 0;
    if (third && recording == DogClip) return false;    // the next recording repeats it instead
    switchAnimationCount++;
    return third;
}

}  // namespace police::MonitorScene
