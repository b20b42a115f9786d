#include "view/Quality.h"

#include <algorithm>

#include "base/Maths.h"

namespace engine {

void Quality::Adapt(float seconds) {
    // From lowest to highest quality. Resolution goes down before the tier does.
    struct Step {
        Tier tier;
        float resolution;
    };
    static constexpr Step steps[] = {
        {Tier::Cheap, 0.6f}, {Tier::Cheap, 0.8f}, {Tier::Cheap, 1}, {Tier::Full, 0.75f}, {Tier::Full, 1}};
    usual = Lerp(usual, std::min(seconds, 0.1f), 0.05f);
    if (++sinceStep < 90) return;    // measures each step for a while
    if (usual > 0.028f && level > 0)
        best = level -= 1;    // too slow: never tried again in this run
    else if (usual < 0.019f && level < best)
        level++;
    else
        return;
    sinceStep = 0;
    tier = steps[level].tier;
    resolution = steps[level].resolution;
}

}  // namespace engine
