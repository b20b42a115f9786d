/*
 * Publishes services of the phone and the title phase under fixed names, for callers that use
 * reflection. The two Describe functions fill the tables, whose entries lead to OpenProtocol,
 * QuibAndroid, NativeEntry or QLProductAppControl. The four entries that take a file path pass it
 * through Within first, which throws before the phone is asked.
 */
#include "shell/OmniApi.h"

#include <algorithm>

#include "base/Files.h"
#include "bridge/OpenProtocol.h"
#include "shell/NativeEntry.h"
#include "shell/Welcome.h"

namespace quillo {
namespace {

// Returns its argument unchanged, so the check can stand inside the call that uses the path. The
// result refers to that argument and must not outlive it.
const std::string& Within(const std::string& path) {
    if (FileWithin("", path).empty()) throw ArgumentException("the path leaves its folder: " + path);
    return path;
}

}  // namespace

void NativeOmniApi::ShowAppStore(const std::string& appKey) {
    OpenProtocol::Invoke("apk/openMarketOrTip", Data::Map{{"appKey", appKey}, {"type", 5}});
}

bool NativeOmniApi::IsInstalled(const std::string& appkey) {
    // The request takes a list of apps, so the single key goes in as a list of one.
    Data reply = OpenProtocol::InvokeDirectly("apk/isAppInstalled", Data::Map{{"appKeys", Data::List{appkey}}}).Raw();
    const Data::Map& apps = reply.Members();    // by key
    // An empty reply needs its own test: all_of is true for an empty range, and front() would then
    // have no entry to return.
    if (!apps.empty() && std::ranges::all_of(apps, [](const auto& app) { return app.second.IsBool(); }))
        return apps.front().second.Bool();
    // A malformed reply is logged, raw text first, and counts as not installed. The
    // FormatException is passed to the log, not thrown.
    ULog::Error(ToText(reply));
    ULog::Exception(FormatException("the phone's answer must be true or false for each app"));
    return false;
}

std::string NativeOmniApi::GetBasicConfig(const std::string& key) {
    return OpenProtocol::InvokeDirectly("base/getStringForKey", Data::Map{{"key", key}}).AsString();
}

void NativeOmniApi::Describe(Type<NativeOmniApi>& type) {
    using Q = QuibAndroid;
    using text = std::string;
    type.FullName("Quillo.Product.NativeOmniApi");
    type.Method("OpenProtocolForData", [](text url, Any given) {
        return OpenProtocol::InvokeDirectly(url, QLJsonObject(given).Raw());
    });
    type.Method("OpenProtocolForSuccess", [](text url, Any given) { return OpenProtocol::Invoke(url, QLJsonObject(given).Raw()); });
    type.Method<&NativeOmniApi::ShowAppStore>("ShowAppStore");
    type.Method<&NativeOmniApi::IsInstalled>("IsInstalled");
    type.Method<&NativeOmniApi::GetBasicConfig>("GetBasicConfig");
    type.Method<&Q::ShowToast>("ShowToast");
    // Some published names differ from the C++ names. Callers use the published text, so keep it
    // when a C++ method is renamed.
    type.Method<&Q::GetSDCardAvailableSizeInMB>("GetFreeDiskSpaceInMB");
    type.Method<&Q::GetSDTotalSizeInMB>("GetTotoalDiskSpaceInMB");
    type.Method<&Q::JoinQQGroup>("JoinQQGroup");
    type.Method<&Q::GetSDCardPermission>("HasSDCardPermission");
    type.Method<&Q::GetSDCardQuilloPath>("GetQuilloFolderPath");
    type.Method<&Q::GetSDCardPath>("GetSDCardPath");
    type.Method("ReadFromAssets", [](text path) { return Q::ReadFromAssets(Within(path)); });
    type.Method("IsFileExistsInAppDir", [](text path) { return Q::IsExistInFilesDir(Within(path)); });
    type.Method("ReadFileFromAppDir", [](text path) { return Q::ReadFromFilesDir(Within(path)); });
    type.Method("WriteFileToAppDir", [](text path, Q::Bytes bytes) { Q::WriteToFilesDir(Within(path), bytes); });
    type.Method("PlayMv", [] { NativeEntry::PlayVideoList(); });
    type.Method<&NativeEntry::OpenSettings>("OpenSettings");
}

void WelcomeSceneOmniApi::Describe(Type<WelcomeSceneOmniApi>& type) {
    type.FullName("Quillo.Product.WelcomeSceneOmniApi");
    // The control object is fetched when the function is called, not when the table is built.
    type.Method("Enter", [] { QLProductAppControl::Ins().StartWelcomeScene(); });
    type.Method("Leave", [] { QLProductAppControl::Ins().EndWelcomeScene(); });
    type.Method("CloseSplashScreen", [] { QLProductAppControl::Ins().CloseSplashScreen(); });
}

}  // namespace quillo
