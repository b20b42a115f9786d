#pragma once

#include <cstdint>
#include <utility>

namespace engine {

// A random number generator. The same seed gives the same sequence on every machine.
class Random {
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }

    void Seed(uint64_t seed);
    uint32_t Next();
    int Range(int from, int below);             // excludes `below`; returns `from` if the range is empty
    float Range(float from, float to);
    float Value() { return Range(0.0f, 1.0f); }

    template <class List>
    void Shuffle(List& list) {
        for (int i = int(list.size()) - 1; i > 0; i--) std::swap(list[i], list[Range(0, i + 1)]);
    }

private:
    uint64_t state = 0;
};

// The generator that the whole game shares. Gets a new seed when the program starts; plays (test scripts) can choose the seed.
extern Random chance;

}  // namespace engine
