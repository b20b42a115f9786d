#pragma once

#include "core/BasicEntry.h"

namespace quillo {

// Switches that the phone's plug-in keeps; one that it doesn't know is on.
struct SharedPreferences {
    static bool GetBannerState() { return IsOn("banner"); }
    static bool GetStartupState() { return IsOn("startup_state"); }
    static bool GetShutdownState() { return IsOn("shutdown_state"); }
    static bool GetInfixState() { return IsOn("infix_state"); }
    static bool GetGameReState() { return IsOn("game_re_state"); }
    static bool GetPushState() { return IsOn("push_state"); }
    static bool GetNaturalState() { return IsOn("natural_state"); }
    static bool GetBoxState() { return !BasicEntryInternalExt::IsChineseInternational() && IsOn("box_state"); }
    static bool GetIntroductionState() { return !BasicEntryInternalExt::IsChineseInternational() && IsOn("introduction_state"); }
    static std::string GetWelcomReState();
    static std::string GetYoutubeState() { return Get("youtube_state"); }
    static std::string GetMVState() { return BasicEntryInternalExt::IsChineseInternational() ? "0" : Get("mv_state"); }

private:
    static std::string Get(const std::string& key);
    static bool IsOn(const std::string& key) { return Get(key) != "0"; }
};

// What follows from switches, configuration and channel together.
class QLProductSwitches : public LazyEasyAccess<QLProductSwitches> {
public:
    QLProductSwitches();    // tells all of them in the log
    bool MVButtonEnabled() const;
    bool YoutubeEntryEnabled() const;
    static void Describe(Type<QLProductSwitches>& type);
};

enum class QLBuildTarget { Quillo, Personal, Pure };
struct BasicEntryQLProductExt {
    static bool IsDedicatedChannel();
    static QLBuildTarget BuildTarget();
    static std::string GetPhoneLanguage();
};

}  // namespace quillo
