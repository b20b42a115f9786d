#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// `Describe` registers the functions for the phone's services that other modules can call through facade/OMNI.h. Functions for
// files throw if a path leads out of their folder, as "../x" does.
struct NativeOmniApi {
    static void ShowAppStore(const std::string& appKey);
    static bool IsInstalled(const std::string& appkey);
    static std::string GetBasicConfig(const std::string& key);    // a setting of the phone's plug-in; "" if unknown
    static void Describe(engine::Type<NativeOmniApi>& type);
};

// `Describe` registers the functions with which other modules begin and end the title phase, through facade/OMNI.h. The title
// phase lasts from the title scene until the child starts to play.
struct WelcomeSceneOmniApi {
    static void Describe(engine::Type<WelcomeSceneOmniApi>& type);
};

}  // namespace quillo
