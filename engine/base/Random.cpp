/*
 * Advances a 64-bit state by a constant and mixes it into 32-bit results, from which both Range
 * functions take their numbers.
 */
#include "base/Random.h"

namespace engine {

Random chance;

void Random::Seed(uint64_t seed) {
    state = seed * 0x9E3779B97F4A7C15u + 0x1234567u;
    Next();
}

uint32_t Random::Next() {    // splitmix64
    uint64_t z = state += 0x9E3779B97F4A7C15u;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
    return uint32_t((z ^ (z >> 31)) >> 32);
}

int Random::Range(int from, int below) {
    if (below <= from) return from;
    uint64_t width = uint64_t(int64_t(below) - from);
    // Scales the 32 bits to the width: for a width of 6, 2^31 gives 3.
    return int(from + int64_t(uint64_t(Next()) * width >> 32));
}

float Random::Range(float from, float to) { return from + (to - from) * float(Next() >> 8) / float(1 << 24); }

}  // namespace engine
