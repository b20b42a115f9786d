/*
 * Decides which features are on by combining the plug-in's switches, the configuration and the
 * channel of the package. SharedPreferences fetches the switch values, and QLProductSwitches joins
 * them with the other two sources, where one refusal is enough to turn a feature off.
 * BasicEntryQLProductExt answers questions about the build and the phone's language.
 */
#include "bridge/Switches.h"

#include "base/Text.h"
#include "bridge/OpenProtocol.h"
#include "bridge/QuibAndroid.h"
#include "bridge/QuibLocalizer.h"

namespace quillo {

std::string SharedPreferences::Get(const std::string& key) {
    // Off Android there is no plug-in to ask, so a switch reads as on.
    return BasicEntry::IsAndroidPlatform() ? QuibAndroid::GetStringForKey(key) : "1";
}
std::string SharedPreferences::GetWelcomReState() {
    if (BasicEntryInternalExt::IsChineseInternational()) return "0";
    // Only iOS in another language than Chinese gets "2" here. iOS in Chinese goes on to Get,
    // which gives "1".
    if (BasicEntry::IsIOSPlatform() && BasicEntryInternalExt::GetLanguage() != "zh") return "2";
    return Get("welcome_re_state");
}

void QLProductSwitches::Describe(Type<QLProductSwitches>& type) {
    // The constructor logs just the methods registered here, so a new feature needs its own line.
    type.Method<&QLProductSwitches::MVButtonEnabled>("MVButtonEnabled");
    type.Method<&QLProductSwitches::YoutubeEntryEnabled>("YoutubeEntryEnabled");
}

QLProductSwitches::QLProductSwitches() {
    std::string line = "QLProductSwitch:";
    for (const MethodInfo& method : InfoOf<QLProductSwitches>().methods)
        line += "\n\t" + method.name + ": " + method.call(this, {}).Text();
    ULog::Info(line);
}

bool QLProductSwitches::MVButtonEnabled() const {
    QuibChannel channel = BasicEntryInternalExt::Channel();
    bool android = BasicEntry::IsAndroidPlatform();
    if (android && (channel == QuibChannel::A029 || channel == QuibChannel::A005)) return false;
    // GetMVState gives "0" if IsChineseInternational is true, so on Android the button is then off
    // whatever the plug-in says.
    if (android && SharedPreferences::GetMVState() != "1") return false;
    if (!VelmoCfg::App().GetBool("enable_mv_button") || QuibChannelHelper::IsPurePackeageChannel(channel)) return false;
    return !android || !BasicEntryInternalExt::IsChineseInternational() || YoutubeEntryEnabled();
}

bool QLProductSwitches::YoutubeEntryEnabled() const {
    // Off Android the switch isn't asked, and the configuration and the channel decide alone.
    if (BasicEntry::IsAndroidPlatform() && SharedPreferences::GetYoutubeState() != "1") return false;
    return VelmoCfgQLProductExt::YoutubeButtonEnabled() && BasicEntryInternalExt::IsChannelInternational() &&
           !QuibChannelHelper::IsPurePackeageChannel(BasicEntryInternalExt::Channel());
}

bool BasicEntryQLProductExt::IsDedicatedChannel() {
    return BasicEntry::IsAndroidPlatform() && ApplicationMetaData::GetBoolean("FIRST_PUBLISH");
}
QLBuildTarget BasicEntryQLProductExt::BuildTarget() {
    std::string target = Lower(VelmoCfg::App().GetString("build_target").value_or(""));
    // A missing or unknown setting falls through to Quillo. Lower makes "Pure" and "pure" equal.
    return target == "personal" ? QLBuildTarget::Personal : target == "pure" ? QLBuildTarget::Pure : QLBuildTarget::Quillo;
}
std::string BasicEntryQLProductExt::GetPhoneLanguage() {
    std::string language = OpenProtocol::InvokeDirectly("base/getLanguage").AsString();
    // An empty answer becomes "zh" here, whereas QuibLocalizer::GetPhoneLanguage passes it on as
    // it is.
    return language.empty() ? "zh" : QuibLocalizer::AppCode(language);
}

}  // namespace quillo
