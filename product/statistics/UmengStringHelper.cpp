/*
 * Turns the phone's network, the package's store and language, and an advertisement's codes into
 * Chinese labels. Codes are looked up through NameOf in constant tables, and the caller of NameOf
 * decides what an unknown code gives. Where several cases may apply, the first matching line
 * returns, so swapping lines changes the label. No result is kept: network, language and
 * configuration are asked again in later calls, so two labels for one report can differ if the
 * network changes in between.
 */
#include "statistics/UmengStringHelper.h"

#include <algorithm>
#include <span>

#include "core/VelmoCfg.h"
#include "shell/NativeEntry.h"

namespace quillo {
namespace {

struct Named {
    std::string_view code;
    const char* name;
};
// Null if not found.
const char* NameOf(const std::string& code, std::span<const Named> names) {
    auto known = std::ranges::find(names, code, &Named::code);
    return known == names.end() ? nullptr : known->name;
}

std::string OfLanguage(std::span<const Named> names) {
    std::string code = BasicEntryInternalExt::GetLanguage();
    const char* known = NameOf(code, names);
    return known ? known : "语言缩写为" + code + "未转换为中文";
}

constexpr const char *Kids = "儿童榜", *AllAges = "通龄", *UsualPicture = "默认图", *JumpChannel = "跳转渠道";
// Values of InternetReachability, and so indices into Networks below; 0 means no network.
constexpr int Carrier = 1, Local = 2;    // networks

constexpr Named AdAges[] = {{"0", AllAges}, {"1", "0-1岁"}, {"2", "1-2岁"}, {"3", "2-3岁"},
                            {"4", "3-4岁"}, {"5", "4-5岁"}, {"6", "5+岁"}, {"7", "5+岁"}};
// Unlike GetAdAgeString, this doesn't log an unknown code, so use it for an age that may be the
// child's.
std::string AdAge(const std::string& code) {
    const char* known = NameOf(code, AdAges);
    return known ? known : "年龄参数为:" + code;
}
// The media type goes first: an advertisement for all ages gets 通龄 even if it also has an age
// code, such as "4".
std::string AgeOf(const QuibAdvertismentData& data) {
    return data.MediaType() == MediaType::ALL_AGE ? AllAges : UmengStringHelper::GetAdAgeString(data.MediaAge());
}

}  // namespace

std::string UmengStringHelper::internetStateValue() {
    static constexpr const char* Networks[] = {"无网络", "数据网络", "WIFI"};
    return Networks[BasicEntry::InternetReachability()];
}
std::string UmengStringHelper::isiOSForKids() { return VelmoCfgKeys::IsForKids() ? Kids : "教育榜"; }
std::string UmengStringHelper::AOO5orNormal() {
    return BasicEntryInternalExt::IsChannelInternational() && VelmoCfgKeys::IsFamilyCategory() ? "非家庭专区" : "家庭专区";
}
bool UmengStringHelper::isTurnChannel() {
    using enum QuibChannel;
    // A store added here also hides chart, network and age in the labels that check isTurnChannel
    // first.
    static constexpr QuibChannel Stores[] = {A002, A004, A005, A016, A022, A023, A023_SDK, A030};
    return std::ranges::find(Stores, BasicEntryInternalExt::Channel()) != std::end(Stores);
}
std::string UmengStringHelper::TurnToString() { return isTurnChannel() ? JumpChannel : "无跳转渠道"; }

std::string UmengStringHelper::GetDataKidsOffWifi() {
    std::string known = GetLocalDataOrKids();
    return known.empty() ? internetStateValue() : known;
}
std::string UmengStringHelper::GetLocalDataOrKids() {
    // Mobile data is checked before the chart, so a children's package on mobile data gets 数据网络;
    // without a network it gets 儿童榜.
    if (BasicEntry::InternetReachability() == Carrier) return internetStateValue();
    return VelmoCfgKeys::IsForKids() ? Kids : "";
}

std::string UmengStringHelper::GetTurnDataKidsInternetAge(Ad data) {
    if (isTurnChannel()) return JumpChannel;
    if (VelmoCfgKeys::IsForKids()) return Kids;
    if (BasicEntry::InternetReachability() != Local) return internetStateValue();
    return data ? AgeOf(*data) : UsualPicture;
}
std::string UmengStringHelper::GetByString_TurnDataKidsInternetAge(Ad data, Text age) {
    ULog::Error(data ? "data= Quillo.Product.QuibAdvertismentData" : "data= ");
    ULog::Error("age== ");    // perhaps the child's age: never log it
    // `age` may decide the label only if the advertisement doesn't tell its age and no earlier
    // case of GetTurnDataKidsInternetAge applies. That is why the conditions of that function are
    // repeated here: keep both in step.
    bool isKnown = data && (data->MediaType() == MediaType::ALL_AGE || data->mediaAge);
    if (isKnown || isTurnChannel() || VelmoCfgKeys::IsForKids() || BasicEntry::InternetReachability() != Local)
        return GetTurnDataKidsInternetAge(data);
    return age.empty() ? UsualPicture : AdAge(age);
}
std::string UmengStringHelper::Get_Left_kidsDeafultYearsAD(Ad data) {
    if (VelmoCfgKeys::IsForKids()) return Kids;
    if (data && data->AdType() == AdKind::AD) return AdKind::AD;
    // For an empty age AgeOf would return "年龄参数为:" with nothing behind it, so such an
    // advertisement counts as the usual picture.
    return data && (data->MediaType() == MediaType::ALL_AGE || !data->MediaAge().empty()) ? AgeOf(*data) : UsualPicture;
}
std::string UmengStringHelper::GetAgeDeafultPicStartUp(Text AdMediaType, Text MediaAge, bool isDeafultPic) {
    ULog::Info("AdMediaType==" + AdMediaType + "   MediaAge==" + MediaAge);
    if (AdMediaType == MediaType::ALL_AGE) return AllAges;
    if (AdMediaType == MediaType::ONE_AGE) return GetAdAgeString(MediaAge);
    if (AdMediaType == MediaType::INDEPENDENT) return "独立开屏";
    return isDeafultPic ? UsualPicture : "-1";
}

std::string UmengStringHelper::LanguageSwitch() {
    // A new language needs a row here and in Groups, or one of the two labels falls back to the
    // text with the bare code.
    static constexpr Named Names[] = {{"vi", "越南语"}, {"en", "英语"}, {"in", "印尼语"}, {"th", "泰语"}, {"ko", "韩语"},
                                      {"zh", "简体"}, {"es", "西班牙语"}, {"ru", "俄语"}, {"fr", "法语"}, {"de", "德语"},
                                      {"ar", "阿拉伯语"}, {"pt", "葡萄牙语"}, {"ja", "日语"}, {"ind", "印度语"}, {"zht", "繁体"}};
    return OfLanguage(Names);
}
std::string UmengStringHelper::GetLanguageGroup() {
    constexpr const char *First = "西语_越南语_印度语_印尼语", *Second = "繁体_英语_日语_法语", *Third = "泰语_简体",
                         *Fourth = "俄语_韩语_阿语_葡语";
    static constexpr Named Groups[] = {{"vi", First}, {"in", First}, {"es", First}, {"hi", First}, {"en", Second},
                                       {"fr", Second}, {"ja", Second}, {"zht", Second}, {"th", Third}, {"zh", Third},
                                       {"ko", Fourth}, {"ru", Fourth}, {"ar", Fourth}, {"pt", Fourth}};
    ULog::Info("语言" + BasicEntryInternalExt::GetLanguage());
    return OfLanguage(Groups);
}

std::string UmengStringHelper::GetAdAgeString(Text age) {
    if (!NameOf(age, AdAges)) ULog::Error("年龄参数有误：" + age);
    return AdAge(age);
}
std::string UmengStringHelper::GetYearsOld(Text age) {
    static constexpr Named Years[] = {{"8", "8+周岁"}, {"9", "8+周岁"}, {"10", "8+周岁"}, {" ", "未设置"}};
    // The length check is needed because strings compare by character: "10" also lies between "0"
    // and "7", and would become 10周岁 here instead of 8+周岁 from the table.
    if (age.size() == 1 && age >= "0" && age <= "7") return age + "周岁";
    const char* known = NameOf(age, Years);
    return known ? known : "";
}

std::string UmengStringHelper::OpenType(int openType) {
    // Index 0 is a filler that lets the numbers 1 to 5 serve as indices.
    static constexpr const char* Types[] = {"", "推荐APK", "外链", "视频", "音频", "H5"};
    return openType > 0 && openType < int(std::size(Types)) ? Types[openType] : "";
}
std::string UmengStringHelper::GetOpenTypeString(int openType) {
    return openType == 0 ? "不操作" : openType == 1 ? "直接下载" : openType == 2 ? "打开网页" : "";
}
std::string UmengStringHelper::GetAdTypeByID(int id) { return id == 1 ? "开屏" : id == 4 ? "左下角" : ""; }
std::string UmengStringHelper::GetActiveType(Text appkey) {
    if (isTurnChannel()) return JumpChannel;
    // An installed app gives 打开 even if its downloaded file is still there, so this check must
    // come before ExistsApk.
    if (NativeEntry::IsAppInstalled(appkey)) return "打开";
    return QuibAndroid::ExistsApk(appkey) ? "安装" : "下载";
}

}  // namespace quillo
