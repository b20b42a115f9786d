#pragma once

#include "core/BasicEntry.h"
#include "core/VelmoCfg.h"

namespace quillo {

// Feature switches stored in the phone's plug-in. The bool functions return true if the plug-in doesn't know the switch. The
// others return the switch's value: "0" is off.
struct SharedPreferences {
    static bool GetBannerState() { return IsOn("banner"); }
    static bool GetStartupState() { return IsOn("startup_state"); }
    static bool GetShutdownState() { return IsOn("shutdown_state"); }
    static bool GetInfixState() { return IsOn("infix_state"); }
    static bool GetGameReState() { return IsOn("game_re_state"); }
    static bool GetPushState() { return IsOn("push_state"); }
    static bool GetNaturalState() { return IsOn("natural_state"); }
    static bool GetBoxState() { return !BasicEntryInternalExt::IsChineseInternational() && IsOn("box_state"); }
    static bool GetIntroductionState() {
        return !BasicEntryInternalExt::IsChineseInternational() && IsOn("introduction_state");
    }
    static std::string GetWelcomReState();
    static std::string GetYoutubeState() { return Get("youtube_state"); }
    static std::string GetMVState() { return BasicEntryInternalExt::IsChineseInternational() ? "0" : Get("mv_state"); }

private:
    static std::string Get(const std::string& key);
    static bool IsOn(const std::string& key) { return Get(key) != "0"; }
};

// Features that are on only if three parties allow them: the switches above, the configuration, and the app store for which
// this package was built.
class QLProductSwitches : public LazyEasyAccess<QLProductSwitches> {
public:
    QLProductSwitches();    // logs the state of all features
    bool MVButtonEnabled() const;
    bool YoutubeEntryEnabled() const;
    static void Describe(Type<QLProductSwitches>& type);
};

// Settings that only the product code reads, from section [app] of the configuration.
struct VelmoCfgQLProductExt {
    using App = VelmoCfg::AppClass;
    static bool ParentCenterEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_parent_center"); }
    static bool YoutubeButtonEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_youtube_button"); }
    static bool RailoBoxEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_railo_box"); }
    static bool LearningSystemEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_learning_system"); }
    static bool WelcomeRecommendEnabled(const App& app = VelmoCfg::App()) { return app.GetBool("enable_welcome_recommend"); }
    static bool ForceDisableOpeningAd(const App& app = VelmoCfg::App()) { return app.GetBool("force_disable_opening_ad"); }
};

// Values of the setting build_target. Quillo is the default.
enum class QLBuildTarget { Quillo, Personal, Pure };
struct BasicEntryQLProductExt {
    static bool IsDedicatedChannel();    // true if the Android package carries the mark FIRST_PUBLISH
    static QLBuildTarget BuildTarget();
    static std::string GetPhoneLanguage();
};

}  // namespace quillo
