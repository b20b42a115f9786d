/*
 * Decides which features and which language the app uses, from the platform, the channel, the app
 * configuration and the phone's switches. A button must pass each test that applies to it, and one
 * refusal is enough to hide it. The phone's language code is first changed to the app's code, then
 * on Android compared with the configured list, which is kept once it has entries.
 */
#include "shell/Switches.h"

#include <algorithm>

#include "base/Text.h"
#include "device/Phone.h"
#include "shell/QuibAndroid.h"

namespace quillo {
namespace {

// The phone's code for Indonesian is not the one that the app's files have.
std::string AppCode(std::string language) { return language == "id" ? "in" : language; }

}  // namespace

std::string SharedPreferences::Get(const std::string& key) {
    return BasicEntry::IsAndroidPlatform() ? QuibAndroid::GetStringForKey(key) : "1";
}
// The order of the tests matters: an international Chinese build gets "0" even on an iOS phone set
// to English, which would otherwise get "2". iOS in "zh" falls through to Get and receives "1".
std::string SharedPreferences::GetWelcomReState() {
    if (BasicEntryInternalExt::IsChineseInternational()) return "0";
    if (BasicEntry::IsIOSPlatform() && BasicEntryInternalExt::GetLanguage() != "zh") return "2";
    return Get("welcome_re_state");
}

void QLProductSwitches::Describe(Type<QLProductSwitches>& type) {
    type.Method<&QLProductSwitches::MVButtonEnabled>("MVButtonEnabled");
    type.Method<&QLProductSwitches::YoutubeEntryEnabled>("YoutubeEntryEnabled");
}

QLProductSwitches::QLProductSwitches() {
    std::string line = "QLProductSwitch:";
    // Calls whatever Describe registers, so a new switch appears in the log only after it is added
    // there. The calls pass no arguments, so a registered method must need none.
    for (const MethodInfo& method : InfoOf<QLProductSwitches>().methods)
        line += "\n\t" + method.name + ": " + method.call(this, {}).Text();
    ULog::Info(line);
}

bool QLProductSwitches::MVButtonEnabled() const {
    QuibChannel channel = BasicEntryInternalExt::Channel();
    bool android = BasicEntry::IsAndroidPlatform();
    if (android && (channel == QuibChannel::A029 || channel == QuibChannel::A005 || SharedPreferences::GetMVState() != "1")) return false;
    if (!VelmoCfg::App().GetBool("enable_mv_button") || QuibChannelHelper::IsPurePackeageChannel(channel)) return false;
    // On Android, an international Chinese build shows this button only if the YouTube entry is on
    // as well. Elsewhere the tests above decide alone.
    return !android || !BasicEntryInternalExt::IsChineseInternational() || YoutubeEntryEnabled();
}

bool QLProductSwitches::YoutubeEntryEnabled() const {
    if (BasicEntry::IsAndroidPlatform() && SharedPreferences::GetYoutubeState() != "1") return false;
    return VelmoCfg::App().GetBool("enable_youtube_button") && BasicEntryInternalExt::IsChannelInternational() &&
           !QuibChannelHelper::IsPurePackeageChannel(BasicEntryInternalExt::Channel());
}

bool BasicEntryQLProductExt::IsDedicatedChannel() {
    return BasicEntry::IsAndroidPlatform() && ApplicationMetaData::GetBoolean("FIRST_PUBLISH");
}
QLBuildTarget BasicEntryQLProductExt::BuildTarget() {
    // Letter case is ignored, so "Pure" and "pure" give the same target. A missing or unknown
    // value gives Quillo.
    std::string target = Lower(VelmoCfg::App().GetString("build_target").value_or(""));
    return target == "personal" ? QLBuildTarget::Personal : target == "pure" ? QLBuildTarget::Pure : QLBuildTarget::Quillo;
}
std::string BasicEntryQLProductExt::GetPhoneLanguage() {
    std::string language = OpenProtocol::InvokeDirectly("base/getLanguage").Text();
    return language.empty() ? "zh" : AppCode(language);
}

QuibLocalizer::QuibLocalizer() { ULog::Info("=====App Language: " + GetLanguageString()); }

std::string QuibLocalizer::GetLanguageString() {
    if (BasicEntryInternalExt::IsSimplifiedChineseOnly()) return "zh";
    return BasicEntry::IsAndroidPlatform() ? GetAndroidLanguage(GetPhoneLanguage()) : GetIOSLanguage(GetPhoneLanguage());
}
std::string QuibLocalizer::GetPhoneLanguage() {
    if (!BasicEntry::IsAndroidPlatform()) return defaultLocalizer.GetLanguageString();
    return AppCode(QuibAndroid::CallStatic<std::string>("getLanguage"));
}
std::string QuibLocalizer::GetAndroidLanguage(const std::string& lang) {
    // With the list "zh,en" a phone in "fr" gets "en"; with "zh,ja" it gets "zh". That last resort
    // is returned without being looked up in the list.
    return IsLanguageSupported(lang) ? lang : IsLanguageSupported("en") ? "en" : "zh";
}
std::string QuibLocalizer::GetIOSLanguage(const std::string& lang) {
    // Arabic belongs to the Arabic app alone, so "ar" elsewhere becomes "en". Other languages pass
    // without a look at the supported list.
    return BasicEntryInternalExt::IsArabicApp() ? "ar" : lang == "ar" ? "en" : lang;
}
bool QuibLocalizer::IsLanguageSupported(const std::string& lang) {
    // "zh, id" is stored as "zh" and "in": the entries go through AppCode like the phone's
    // language, or Indonesian would never match. Without a configured list, every language counts
    // as supported.
    if (supportedLanguages.empty())
        for (const std::string& piece : Split(VelmoCfg::App().GetString("supported_languages").value_or(""), ','))
            if (!piece.empty()) supportedLanguages.push_back(AppCode(std::string(Trim(piece))));
    return supportedLanguages.empty() || std::ranges::find(supportedLanguages, lang) != supportedLanguages.end();
}

}  // namespace quillo
