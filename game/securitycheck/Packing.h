#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "base/Random.h"
#include "memory/CaseState.h"

namespace police {

// Packs the three suitcases of the security check at random; one gets all stolen things. Picture: any copyable type.
template <class Picture>
struct Packing {
    static constexpr size_t Most = 7;            // most things in one suitcase

    std::array<std::vector<Picture>, 3> suitcases;
    int ofThief = 0;                             // index of the suitcase with all stolen things

    // level: 0 to 2; a higher level packs more things. alike: things that look like the stolen ones, spread over all suitcases.
    // others: things that fill the rest of the suitcases, at least 18.
    Packing(int level, std::vector<Picture> stolen, std::vector<Picture> alike, std::vector<Picture> others,
            engine::Random& random) {
        random.Shuffle(others);
        ofThief = random.Range(0, 3);
        suitcases[size_t(ofThief)] = std::move(stolen);
        const size_t full = Most - 2 + size_t(level);
        for (Picture& picture : alike) {
            size_t any;
            do any = size_t(random.Range(0, 3));
            while (suitcases[any].size() >= full);
            suitcases[any].push_back(std::move(picture));
        }
        for (auto& suitcase : suitcases) {
            for (; suitcase.size() < full && !others.empty(); others.pop_back()) suitcase.push_back(others.back());
            random.Shuffle(suitcase);
        }
    }
};

// Returns a random NPCType for the next thief, but never `last`. Pass the type of the previous thief as `last`, or -1 if there
// was no previous thief.
inline int NextThief(int last, engine::Random& random) {
    constexpr int All = int(NPCType::None);
    const int drawn = random.Range(0, All);
    return drawn == last ? (drawn + 1) % All : drawn;
}

// Returns the level of the next game, 0 to 2: one higher after fewer than 6 wrong taps, else one lower.
inline int NextLevel(int level, int wrongTaps) { return std::clamp(level + (wrongTaps < 6 ? 1 : -1), 0, 2); }

}  // namespace police
