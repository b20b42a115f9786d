#include "promotion/SelfADAppInfo.h"

#include "bridge/OpenProtocol.h"
#include "core/BasicEntry.h"
#include "core/QLJsonObject.h"
#include "core/VelmoCfg.h"
#include "promotion/SelfADUtil.h"
#include "shell/NativeEntry.h"

namespace quillo {
namespace {

std::string Configured(const char* key) { return VelmoCfg::App().GetString(key).value_or(""); }
std::string ConfiguredHere(const std::string& key) {    // each platform has its own
    return Configured((key + (BasicEntry::IsIOSPlatform() ? "ios" : "and")).c_str());
}

// 0 if unknown.
int VersionCode(const std::string& key) {
    try {
        QLJsonObject code = OpenProtocol::InvokeDirectly("apk/getApkVersionCode", Data::Map{{"appKey", key}});
        return std::max(code.AsInt(), 0);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
        return 0;
    }
}

}  // namespace

std::string SelfADAppInfo::TargetAppKey() {
    if (_targetApp.empty()) _targetApp = ConfiguredHere("pavilo_selfad_target_");
    return _targetApp;
}
std::string SelfADAppInfo::TargetAppNumID() {
    if (_targetAppNumID.empty()) _targetAppNumID = Configured("pavilo_selfad_target_numid");
    return _targetAppNumID;
}
std::string SelfADAppInfo::SelfAppKey() { return BasicEntry::Identifier(); }

bool SelfADAppInfo::IsAppInstalled(const std::string& key) {
    bool installed = !key.empty() && NativeEntry::Ins().IsAppInstalled(key);
    ULog::Info(key, "安装情况", installed);
    return installed;
}

bool SelfADAppInfo::IsAppUpToDate(const std::string& key, const std::vector<SelfADServerData>& serverData) {
    if (key.empty() || serverData.empty()) return true;
    int code = VersionCode(key);
    if (!code) return true;
    const SelfADServerData* latest = SelfADUtil::GetLatestVersionUpdateData(serverData);
    int target = latest ? SelfADUtil::VersionNumber(latest->version) : 0;
    ULog::Info("判断版本更新， 当前版本:", code, ", 目标版本:", target, ", 匹配情况:", code >= target);
    return code >= target;
}

bool SelfADAppInfo::IsAppVersionTooOld(const std::string& key) {
    int code = VersionCode(key);
    if (!code) return true;
    std::string configured = ConfiguredHere("pavilo_selfad_min_version_");
    if (configured.empty()) return ULog::Info("判断最小版本，开发者未填最小版本默认返回false"), false;
    int least = SelfADUtil::VersionNumber(configured);
    ULog::Info("判断最小版本，当前:", code, ", 最小:", least, ", 匹配情况:", code < least);
    return code < least;
}

}  // namespace quillo
