/*
 * Decides which usage reports an operation of the game sends and what each one says. A constant
 * table has one line per report, with the operation's name, a condition, a form, the report's ID
 * and the functions that give its texts. An operation packs its arguments into Given and calls
 * Tell with its own name, and Tell sends each line whose name and condition match. Some operations
 * also call others, whose lines are then told too. Platform, channel, language and network are
 * asked anew at each call.
 */
#include "statistics/UmengEventStorage.h"

#include "bridge/Switches.h"
#include "core/VelmoCfg.h"
#include "shell/Analytics.h"
#include "statistics/UmengStringHelper.h"

namespace quillo {
namespace {

using S = UmengStringHelper;

// The arguments of a report.
struct Given {
    std::string text, more = "";
    // Borrowed from the operation's argument while Tell runs, and null unless the operation has an
    // advertisement. So only the lines of such operations may use conditions and texts that read
    // it.
    const QuibAdvertismentData* ad = nullptr;
};

// --- When an event is told ---

bool Always(const Given&) { return true; }
bool IsAbroad(const Given&) { return BasicEntryInternalExt::IsChannelInternational(); }
bool IsAtHome(const Given& given) { return !IsAbroad(given); }
bool IsIOS(const Given&) { return BasicEntry::IsIOSPlatform(); }
bool IsAndroid(const Given&) { return BasicEntry::IsAndroidPlatform(); }
// Of IsIOS, Jumps and JumpsNot just one is true at a time, which is how the ScoutHat lines pick a
// single report.
bool Jumps(const Given& given) { return !IsIOS(given) && S::isTurnChannel(); }
bool JumpsNot(const Given& given) { return !IsIOS(given) && !S::isTurnChannel(); }
// iOS counts as elsewhere even in the home channel, so this isn't the same as IsAbroad.
bool IsElsewhere(const Given& given) { return IsAbroad(given) || IsIOS(given); }
bool IsNotElsewhere(const Given& given) { return !IsElsewhere(given); }

bool IsOwn(const Given& given) { return given.ad->AdType() == AdKind::DEFAULTAD; }
bool IsOwnElsewhere(const Given& given) { return IsElsewhere(given) && IsOwn(given); }
bool IsAdElsewhere(const Given& given) { return IsElsewhere(given) && !IsOwn(given); }
bool IsChinese(const Given&) { return BasicEntryInternalExt::GetLanguage() == "zh"; }
bool JumpsInChinese(const Given& given) { return IsChinese(given) && Jumps(given); }
bool HasInstaller(const Given& given) { return !given.ad->LocalApkPath().empty(); }
bool IsChineseAlone(const Given& given) { return IsChinese(given) && !HasInstaller(given); }

// Both a text that is reported and the mark that selects the short form of the kids' report, so
// the conditions and the callers must share it.
constexpr const char* TrainButton = "瑞洛车按钮";
bool IsForKids(const Given&) { return !BasicEntry::IsAndroidPlatform() && VelmoCfgKeys::IsForKids(); }
bool IsKidsTrain(const Given& given) { return IsForKids(given) && given.text == TrainButton; }
bool IsOtherForKids(const Given& given) { return IsForKids(given) && given.text != TrainButton; }

// --- What it says ---

template <auto word> std::string Say(const Given&) { return word(); }
std::string Text(const Given& given) { return given.text; }
std::string More(const Given& given) { return given.more; }
std::string OwnPicture(const Given&) { return "默认图"; }
std::string JumpAndNetwork(const Given&) {
    // With the network state "WIFI" this gives "跳转渠道_WIFI" or "非跳转渠道_WIFI". JumpOrNetwork gives
    // just one of the two parts.
    return (S::isTurnChannel() ? "跳转渠道_" : "非跳转渠道_") + S::internetStateValue();
}
std::string JumpOrNetwork(const Given&) { return S::isTurnChannel() ? "跳转渠道" : S::internetStateValue(); }
std::string KidsOrNetwork(const Given&) { return VelmoCfgKeys::IsForKids() ? "儿童榜" : S::internetStateValue(); }
std::string LanguageAndText(const Given& given) { return S::LanguageSwitch() + "_" + given.text; }

std::string App(const Given& given) { return given.ad->AppKey(); }
std::string Id(const Given& given) { return given.ad->AdID(); }
std::string LanguageAndApp(const Given& given) { return S::LanguageSwitch() + "_" + App(given); }
std::string LanguageAndId(const Given& given) { return S::LanguageSwitch() + "_" + Id(given); }

// An advertisement's age group and ID. The package's own picture has neither, so its app key is reported instead. `isOwn`
// recognises that picture, which each feature does in its own way.
bool HasNoAge(const Given& given) { return !given.ad->mediaAge; }
bool HasEmptyAge(const Given& given) { return given.ad->MediaAge().empty(); }
template <auto isOwn> std::string AgeUnless(const Given& given) {
    // This test comes first, so that a picture without an age doesn't get as far as the age text.
    if (isOwn(given)) return OwnPicture(given);
    return given.ad->MediaType() == MediaType::ALL_AGE ? "通龄" : S::GetAdAgeString(given.ad->MediaAge());
}
// A line must give this and AgeUnless the same test, or its two texts could speak of different
// pictures. The own picture then reports "默认图" with its app key, another one its age group with
// its ID.
template <auto isOwn> std::string IdUnless(const Given& given) { return isOwn(given) ? App(given) : Id(given); }

// --- The catalogue ---

using Word = std::string (*)(const Given&);
enum Form { Label, Pair, Map, Zephra };    // a label; a key and a value, alone or as a list; the company's other service

// A line of the catalogue. Tell calls the functions without testing for null: `when` must always
// be set, `first` for Label, and both `first` and `second` for Pair and Map. Zephra sends the ID
// alone and needs neither.
struct Report {
    std::string_view operation;
    bool (*when)(const Given&);
    Form form;
    const char* id;
    Word first = nullptr, second = nullptr;
};

// Say makes a Word from a function without arguments. These constants are functions, not texts:
// they run for each report, so a change of network shows in the next one.
constexpr Word Network = Say<S::internetStateValue>, NetworkOrKids = Say<S::GetDataKidsOffWifi>, Chart = Say<S::isiOSForKids>,
               Language = Say<S::LanguageSwitch>, Group = Say<S::GetLanguageGroup>;

// All lines that match are sent, in this order. Lines with the same name are alternatives only if
// their conditions exclude each other. At home on Android in a jump channel,
// RailoCarClickTimesEvent sends three: the Zephra one, then those of IsAtHome and Jumps. Abroad on
// iOS it sends two. An ID may stand on several lines, as with NextLearnTarget_Click.
constexpr Report Catalogue[] = {
    {"CopyRightEvent", IsAbroad, Map, "a82e387f2bc044278ae68a3550d7d01a", Network, Language},
    {"CopyRightAppearReason_International", Always, Label, "EE221054D67B28E4E81F29FAD8256927", Text},
    {"CopyRightAppearReason_Domestic", Always, Pair, "1EA67A5C5EF170FCD61A836A33586831", JumpAndNetwork, Text},

    {"RailoCarVerifyPassEvent", Always, Label, "27e9d8ec9cf5439c99ccfcef51bac872", Say<S::GetLocalDataOrKids>},
    {"RailoCarClickTimesEvent", Always, Zephra, "01C1F9B0-04AE-CD0F-417B-60312BE46E44"},
    {"RailoCarClickTimesEvent", IsAbroad, Pair, "88F8231411FE59877250434F6C0481F4", NetworkOrKids, Language},
    {"RailoCarClickTimesEvent", IsAtHome, Label, "29dac04dc1d045e3b9ef0d138a315225", NetworkOrKids},
    {"RailoCarClickTimesEvent", Jumps, Label, "5F6B598083B675E2ACC80CE96D034A6C", Network},
    {"RailoCarButtonExposureEvent", IsAbroad, Pair, "4BDCE4D75920F81BEFAF3A923AEF98BF", NetworkOrKids, Language},
    {"RailoCarButtonExposureEvent", IsAtHome, Label, "e0abaadd964d439b92ddafe4c4094c66", NetworkOrKids},
    {"RailoCarButtonExposureEvent", Jumps, Label, "3EC1FFBBDB75628D520A4A1CD533BE88", Network},

    {"SelfChannel_KidsVersion_Click", IsKidsTrain, Label, "63E096AE4B23BAF5F45454D6AB5651DB", Text},
    {"SelfChannel_KidsVersion_Click", IsOtherForKids, Map, "63E096AE4B23BAF5F45454D6AB5651DB", Text, More},
    {"SelfChannel_KidsVersion_Exposure", IsKidsTrain, Label, "20AB4D0B3C519AB9284947CE492A29D0", Text},
    {"SelfChannel_KidsVersion_Exposure", IsOtherForKids, Map, "20AB4D0B3C519AB9284947CE492A29D0", Text, More},

    {"LeftLogoClickEventUmeng", JumpsInChinese, Map, "FE7F915E43C14DA25E7ACCE567BFAF71", AgeUnless<HasNoAge>, IdUnless<HasNoAge>},
    {"LeftLogoClickEventUmeng", IsChinese, Map, "FC59E2F6B9E124734C06347ECA32F87E", AgeUnless<HasNoAge>, IdUnless<HasNoAge>},
    {"LeftLogoClickEventUmeng_International", IsAdElsewhere, Map, "9ED2CFEF2AED6B6D61E34A6DF0CF08BF", Group, LanguageAndId},
    {"LeftLogoClickEventUmeng_International", IsOwnElsewhere, Map, "C6D823F34BCB4FE716708286DE33BF71", Group, LanguageAndApp},
    {"LeftLogoExposureInternational", IsAdElsewhere, Map, "7595403C3E63A62837EE1B814DF3FB87", Group, LanguageAndId},
    {"LeftLogoExposureInternational", IsOwnElsewhere, Map, "4918CE277CC059B392A1A03458AF180F", Group, LanguageAndApp},
    {"LeftLogoExposureDomestic", IsChineseAlone, Map, "17F77EC9B8EDFFAD3BE7D799720434F8", AgeUnless<HasEmptyAge>, IdUnless<HasEmptyAge>},
    {"Console_LeftExposureUmeng", Jumps, Pair, "86CC48DC7E10C39C01A5630FD417A9D5", AgeUnless<IsOwn>, IdUnless<IsOwn>},
    {"Console_Left_UninstallApk_Exposure", HasInstaller, Pair, "9E7F27AA000DFCA27D886F652232293D", Text, App},

    {"ScoutHatExposure", IsIOS, Label, "4ede4d6222ac43a19f206bdd228603be", Chart},
    {"ScoutHatExposure", Jumps, Label, "BBBF8B7580EC9B4C847C7E472AE31AEE", Text},
    {"ScoutHatExposure", JumpsNot, Label, "50862297798EFD69BAD235C707AF06E2", Text},
    {"ScoutHatClick", IsIOS, Label, "5414b4434eec4014909d6b0dbc268e31", Chart},
    {"ScoutHatClick", Jumps, Label, "6CE894F5115625166F1931FD1C7E061C", Text},
    {"ScoutHatClick", JumpsNot, Label, "36D1B8ED670E991CE7DD744391323889", Text},
    {"ScoutHat_TixiPageExposure", IsIOS, Label, "19d36e5604ff4cbb91f93ff618e48417", Say<S::TurnToString>},
    {"ScoutHat_TixiPageExposure", Jumps, Label, "2331DD33968A1BF48220D6E7F5FB0AC0", Text},
    {"ScoutHat_TixiPageExposure", JumpsNot, Label, "C7017CDAD5778FC371F31EA1D7B6DF3E", Text},
    {"NextLearnTarget_Click", IsAndroid, Map, "9967f9794aed42a58dd669f9d0f5b84b", JumpOrNetwork, Text},
    {"NextLearnTarget_Click", IsIOS, Map, "9967f9794aed42a58dd669f9d0f5b84b", KidsOrNetwork, Text},
    {"NextLearnTarget_Install_Btn_Click", Always, Label, "d074a74982354711ba80b70c7b1e1487", Text},
    {"NextLearnTarget_Open_Btn_Click", Always, Label, "758341554e3248ebb0fb6d27cc3757a7", Text},
    {"SendUM4LearnSystemRecomend", Always, Pair, "5512C49E64752F0BC98DB17C014EB623", JumpAndNetwork, Text},

    {"StartUpPic_Exposure", IsElsewhere, Map, "D041FBF295C4A4453B782039B67B63E7", Group, LanguageAndText},
    {"StartUpPic_Exposure", IsNotElsewhere, Map, "488cada247f640ce814cf72f51e115ff", OwnPicture, Text}};

// `operation` is the C++ name of the calling method, from __func__. If a method is renamed without
// its lines in the catalogue, the code still compiles but its reports stop.
void Tell(std::string_view operation, const Given& given = {}) {
    for (const Report& report : Catalogue) {
        // The name is compared first, because conditions such as IsOwn follow `ad`, which is null
        // for operations without an advertisement. The loop goes on after a match, so later lines
        // can report too.
        if (report.operation != operation || !report.when(given)) continue;
        switch (report.form) {
            case Label: Analytics::Event(report.id, report.first(given)); break;
            case Pair: Analytics::Event(report.id, report.first(given), report.second(given)); break;
            case Map: Analytics::Event(report.id, Analytics::Attributes{{report.first(given), report.second(given)}}); break;
            case Zephra: Analytics::onEvent4Zephra(report.id); break;
        }
    }
}

// Takes the place of the network state in `var` when the startup state is off; WhyCopyRight
// recognises it by its text.
constexpr const char* SwitchedOff = "关闭自媒体";

// The first reason that holds wins: no WIFI, then the switch. With "WIFI" in both and no
// `otherwise`, portrait gives "竖屏" and landscape an empty text, which is still reported. An
// `otherwise` that isn't empty is returned even in portrait.
std::string WhyCopyRight(const std::string& net, const std::string& var, const std::string& otherwise = "") {
    if (net != "WIFI") return "无wifi";
    if (var == SwitchedOff) return "关闭自媒体开关";
    return otherwise.empty() && BasicEntry::IsPortrait() ? "竖屏" : otherwise;
}

}  // namespace

// Each operation finds its lines in the catalogue by its own name.
using Storage = UmengEventStorage;

void Storage::CopyRightEvent(Text state) {
    // `net` must come first, as `var` copies it. With WIFI and the startup state off, `net` is
    // "WIFI", `var` is SwitchedOff and the reason becomes "关闭自媒体开关".
    std::string net = S::internetStateValue(), var = SharedPreferences::GetStartupState() ? net : SwitchedOff;
    Tell(__func__);
    if (BasicEntryInternalExt::IsChannelInternational()) CopyRightAppearReason_International(net, var);
    else CopyRightAppearReason_Domestic(net, var, state);
}
void Storage::CopyRightAppearReason_International(Text net, Text var) { Tell(__func__, {WhyCopyRight(net, var)}); }
void Storage::CopyRightAppearReason_Domestic(Text net, Text var, Text handwriteState) {
    Tell(__func__, {WhyCopyRight(net, var, handwriteState)});
}

void Storage::RailoCarVerifyPassEvent() { Tell(__func__); }
void Storage::RailoCarClickTimesEvent() {
    Tell(__func__);
    // Adds the kids' report, which goes out only where IsForKids holds. The empty texts aren't
    // reported, since the line for this button is a label.
    SelfChannel_KidsVersion_Click(TrainButton, "", "");
}
void Storage::RailoCarButtonExposureEvent() {
    Tell(__func__);
    SelfChannel_KidsVersion_Exposure(TrainButton, "", "");
}

void Storage::SelfChannel_KidsVersion_Click(Text state, Text ID, Text packetName) {
    Tell(__func__, {state, ID.empty() ? packetName : ID});
}
void Storage::SelfChannel_KidsVersion_Exposure(Text state, Text ID, Text packetName) {
    Tell(__func__, {state, ID.empty() ? packetName : ID});
}

void Storage::LeftLogoClickEventUmeng(Ad data) { Tell(__func__, {.ad = &data}); }
void Storage::LeftLogoClickEventUmeng_International(Ad data) { Tell(__func__, {.ad = &data}); }
void Storage::LeftLogoExposureInternational(Ad data) { Tell(__func__, {.ad = &data}); }
void Storage::LeftLogoExposureDomestic(Ad data) { Tell(__func__, {.ad = &data}); }
void Storage::Console_LeftExposureUmeng(Ad data) {
    // These two and this operation's own line can each report the same picture. In Chinese at home
    // on Android, in a jump channel and with no installer, the first call sends nothing, the
    // second sends one report and the own line another. A caller that also calls either of them
    // itself would count the exposure twice.
    LeftLogoExposureInternational(data);
    LeftLogoExposureDomestic(data);
    Tell(__func__, {.ad = &data});
    // This text isn't the train button's, so the kids' report takes the form with a second text:
    // the ID or, if that is empty, the app key.
    SelfChannel_KidsVersion_Exposure("左下角", data.AdID(), data.AppKey());
}
void Storage::Console_Left_UninstallApk_Exposure(Ad data, Text state) { Tell(__func__, {.text = state, .ad = &data}); }

// On iOS the lines of the three ScoutHat operations ignore `nextAppId` and report a text from
// UmengStringHelper instead.
void Storage::ScoutHatExposure(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::ScoutHatClick(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::ScoutHat_TixiPageExposure(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::NextLearnTarget_Click(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::NextLearnTarget_Install_Btn_Click(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::NextLearnTarget_Open_Btn_Click(Text nextAppId) { Tell(__func__, {nextAppId}); }
void Storage::SendUM4LearnSystemRecomend(Text state) { Tell(__func__, {state}); }

// Elsewhere the key goes out behind the language and an underscore, under the language group.
// Otherwise it goes out bare, under "默认图".
void Storage::StartUpPic_Exposure(Text defaultPicADkey) { Tell(__func__, {defaultPicADkey}); }

}  // namespace quillo
