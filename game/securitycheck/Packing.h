#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "base/Random.h"
#include "memory/CaseState.h"

namespace police {

// The contents of the three suitcases. Picture can be any type that can be copied.
template <class Picture>
struct Packing {
    static constexpr size_t Most = 7;            // in one suitcase

    std::array<std::vector<Picture>, 3> suitcases;
    int ofThief = 0;                             // the suitcase with all stolen things

    // `level` is 0 to 2: a higher one packs more things. `alike` look like the stolen things; they go into any suitcase.
    // `others` needs 18 pictures.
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

// Returns the NPCType of the next thief, never the last one again. `last` is -1 if there was none.
inline int NextThief(int last, engine::Random& random) {
    constexpr int All = int(NPCType::None);
    const int drawn = random.Range(0, All);
    return drawn == last ? (drawn + 1) % All : drawn;
}

// Returns the level of the next game.
inline int NextLevel(int level, int wrongTaps) { return std::clamp(level + (wrongTaps < 6 ? 1 : -1), 0, 2); }

}  // namespace police
