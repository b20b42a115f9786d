#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// The phone's services for other modules, which call by name. Files are named by their paths within the folder of which the
// function speaks; nobody gets out of it.
struct NativeOmniApi {
    static void ShowAppStore(const std::string& appKey);
    static bool IsInstalled(const std::string& appkey);
    static std::string GetBasicConfig(const std::string& key);    // "" when the phone has none
    static void Describe(engine::Type<NativeOmniApi>& type);
};

// The title's phases for other modules, which call by name.
struct WelcomeSceneOmniApi {
    static void Describe(engine::Type<WelcomeSceneOmniApi>& type);
};

}  // namespace quillo
