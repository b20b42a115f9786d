#include "core/BasicEntry.h"

#include <algorithm>

#include "base/Text.h"
#include "core/Localizer.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"
#include "view/Camera.h"

namespace quillo {
namespace {

bool Holds(const QuibChannelHelper::Channels& group, QuibChannel channel) {
    return std::ranges::find(group, channel) != group.end();
}

}  // namespace

bool QuibChannelHelper::IsPurePackeageChannel(QuibChannel channel) { return Holds(GetPureChannels(), channel); }
bool QuibChannelHelper::IsInternationalChannel(QuibChannel channel) { return Holds(GetInternationalChannels(), channel); }
bool QuibChannelHelper::IsChineseInternationalChannels(QuibChannel channel) {
    return Holds(GetChineseInternationalChannels(), channel);
}

QuibChannel QuibChannelHelper::FromString(const std::string& name) {
    for (const auto& known : InfoOf<QuibChannel>().values)
        if (Lower(known.name) == Lower(name)) return QuibChannel(known.value);
    throw ArgumentException("there is no channel \"" + name + "\"");
}
std::string QuibChannelHelper::ToString(QuibChannel channel) { return InfoOf<QuibChannel>().NameOf(int(channel)); }

QuibChannelHelper::Channels QuibChannelHelper::ToQuibChannelArray(const std::vector<std::string>& names) {
    Channels channels;
    for (const std::string& name : names) channels.push_back(FromString(name));
    return channels;
}
std::vector<std::string> QuibChannelHelper::ToChannelStringArray(const Channels& channels) {
    std::vector<std::string> names;
    for (QuibChannel channel : channels) names.push_back(ToString(channel));
    return names;
}

// --- The build ---

bool BasicEntry::IsIOSPlatform() { return !phone.inEditor && phone.player == Phone::Player::IOS; }
bool BasicEntry::IsAndroidPlatform() { return !phone.inEditor && phone.player == Phone::Player::Android; }
bool BasicEntry::IsDebugBuild() { return !phone.inEditor && phone.debugBuild; }
bool BasicEntry::IsPortrait() { return !phone.inEditor && screen.width < screen.height; }
std::string BasicEntry::Identifier() { return phone.inEditor ? "(null)" : phone.package; }
bool BasicEntry::IsPadSize() {
    auto [low, high] = std::minmax(screen.width, screen.height);
    return float(high) / float(low) < 1.5f;
}
int BasicEntry::InternetReachability() { return int(phone.network); }

void BasicEntryInternalExt::Describe(Type<BasicEntryInternalExt>& type) {
    type.FullName("Quillo.Velmo.BasicEntryInternalExt");
    type.Method<&BasicEntryInternalExt::CodeName>("CodeName");
    type.Method<&BasicEntryInternalExt::Channel>("Channel");
    type.Method<&BasicEntryInternalExt::ChannelString>("ChannelString");
    type.Method<&BasicEntryInternalExt::IsChannelInternational>("IsChannelInternational");
    type.Method<&BasicEntryInternalExt::IsKindofInternational>("IsKindofInternational");
    type.Method<&BasicEntryInternalExt::IsChineseInternational>("IsChineseInternational");
    type.Method<&BasicEntryInternalExt::IsSimplifiedChineseOnly>("IsSimplifiedChineseOnly");
    type.Method<&BasicEntryInternalExt::IsLanguageKindofChinese>("IsLanguageKindofChinese");
    type.Method<&BasicEntryInternalExt::GetLanguage>("GetLanguage");
}

std::string BasicEntryInternalExt::CodeName() { return VelmoCfgKeys::CodeName().value_or(""); }
QuibChannel BasicEntryInternalExt::Channel() {
    return QuibChannelHelper::FromString(ApplicationMetaData::GetString("UMENG_CHANNEL"));
}
std::string BasicEntryInternalExt::GetLanguage() { return Localizer::Current().GetLanguageString(); }
bool BasicEntryInternalExt::IsChannelInternational() {
    return BasicEntry::IsIOSPlatform() ? GetLanguage() != "zh" : QuibChannelHelper::IsInternationalChannel(Channel());
}
bool BasicEntryInternalExt::IsChineseInternational() {
    return QuibChannelHelper::IsChineseInternationalChannels(Channel()) && GetLanguage() != "zh";
}
bool BasicEntryInternalExt::IsSimplifiedChineseOnly() {
    if (!BasicEntry::IsAndroidPlatform()) return false;
    QuibChannel channel = Channel();
    return !QuibChannelHelper::IsInternationalChannel(channel) && !QuibChannelHelper::IsChineseInternationalChannels(channel);
}
bool BasicEntryInternalExt::IsLanguageKindofChinese() { return GetLanguage() == "zh" || GetLanguage() == "zht"; }
bool BasicEntryInternalExt::IsArabicApp() {
    static const bool arabic = BasicEntry::Identifier().ends_with(".ar");
    return arabic;
}

// --- The phone's side ---

NativeClass Activity::CurrentActivity() { return plugin.Find("android.app.Activity"); }
void Activity::RunOnUiThread(std::function<void()> action) {
    if (!phone.inEditor) plugin.RunOnUiThread(std::move(action));
}
int Activity::CheckSelfPermission(const std::string& permission) {
    if (phone.inEditor || phone.apiLevel < 23) return PackageManager::PERMISSION_GRANTED;
    return CurrentActivity().Call<int>("checkSelfPermission", permission);
}
void Activity::RequestPermissions(const std::vector<std::string>& permissions, int requestCode) {
    std::vector<std::string> missing = permissions;
    std::erase_if(missing, [](const std::string& asked) { return CheckSelfPermission(asked) == PackageManager::PERMISSION_GRANTED; });
    if (!missing.empty()) CurrentActivity().Call("requestPermissions", missing, requestCode);
}
void Activity::BackPressed() { CurrentActivity().Call("onBackPressed"); }
void Activity::StartActivity(const std::string& action) {
    try {
        CurrentActivity().Call("startActivity", action);
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
    }
}
void Activity::StartActivityForResult(const std::string& action, int requestCode) {
    CurrentActivity().Call("startActivityForResult", action, requestCode);
}

std::string ApplicationMetaData::GetString(const std::string& key, const std::string& defaultValue) {
    const Data& value = phone.metaData[key];
    return value.IsText() ? value.Text() : defaultValue;
}
bool ApplicationMetaData::GetBoolean(const std::string& key, bool defaultValue) {
    return phone.metaData[key].Bool(defaultValue);
}
int ApplicationMetaData::GetInt(const std::string& key, int defaultValue) {
    return int(phone.metaData[key].Integer(defaultValue));
}
float ApplicationMetaData::GetFloat(const std::string& key, float defaultValue) {
    return float(phone.metaData[key].Number(defaultValue));
}

}  // namespace quillo
