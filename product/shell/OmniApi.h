#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Registers the functions of OMNI::Native (see facade/OMNI.h): services of the phone. Functions for files refuse paths that
// lead out of their folder, such as "../x".
struct NativeOmniApi {
    static void ShowAppStore(const std::string& appKey);
    static bool IsInstalled(const std::string& appkey);
    static std::string GetBasicConfig(const std::string& key);    // a setting of the phone's plug-in; "" if unknown
    static void Describe(engine::Type<NativeOmniApi>& type);
};

// Registers the functions of OMNI::Welcome, which begin and end the title phase. The title phase lasts from the title scene
// until the child starts to play.
struct WelcomeSceneOmniApi {
    static void Describe(engine::Type<WelcomeSceneOmniApi>& type);
};

}  // namespace quillo
