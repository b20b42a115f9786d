#include "town/TimeSteps.h"

#include <cmath>

namespace police::town {

TimeSteps TimeSteps::Since(Date then, Date now, float minutes) {
    const int64_t step = std::llround(double(minutes) * 60 * Date::Second);
    const int64_t elapsed = now.ToUtc().ticks - then.ToUtc().ticks;
    if (elapsed <= 0) return {0, now};
    const int64_t rest = elapsed % step;
    return {elapsed / step, {now.ticks - rest + rest % Date::Second, now.kind}};
}

}  // namespace police::town
