#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// The phone's services, callable by name from other modules. The file functions throw if a path leads out of their folder.
struct NativeOmniApi {
    static void ShowAppStore(const std::string& appKey);
    static bool IsInstalled(const std::string& appkey);
    static std::string GetBasicConfig(const std::string& key);    // "" when the phone has none
    static void Describe(engine::Type<NativeOmniApi>& type);
};

// The title's phases, callable by name from other modules.
struct WelcomeSceneOmniApi {
    static void Describe(engine::Type<WelcomeSceneOmniApi>& type);
};

}  // namespace quillo
