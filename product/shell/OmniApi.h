#pragma once

#include <string>

#include "base/Type.h"

namespace quillo {

// Functions for the phone's services. Other modules call them by name, without this header. Describe lists them. Those for
// files throw if a path leads out of their folder, as "../x" does.
struct NativeOmniApi {
    static void ShowAppStore(const std::string& appKey);
    static bool IsInstalled(const std::string& appkey);
    static std::string GetBasicConfig(const std::string& key);    // a setting of the phone's plug-in; "" if it has none
    static void Describe(engine::Type<NativeOmniApi>& type);
};

// Functions that begin and end the title phase. Other modules call them by name, without this header.
struct WelcomeSceneOmniApi {
    static void Describe(engine::Type<WelcomeSceneOmniApi>& type);
};

}  // namespace quillo
