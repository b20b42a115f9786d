#include "memory/DebugBuild.h"

#include <set>

namespace police {

void DebugBuild::LogOnce(const std::string& log) {
    static std::set<std::string> told;
    if (told.insert(log).second) Log(log);
}

}  // namespace police
