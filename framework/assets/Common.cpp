#include "assets/Common.h"

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "device/Phone.h"

namespace quillo {

void Describe(EnumType<emErrorCode>& type) {
    type.Values({"None", "ParameterError", "TimeOut", "PreprocessError", "NotReachable", "WifiVerifyError", "Abort",
                 "ChangeWifiToxG", "NoSpace"});
    type.Values({"LoadMainManifestFailed", "LoadResourcesManiFestFailed", "LoadResourcesPackagesFailed",
                 "LoadNewMainManifestFailed", "LoadNewResourcesManiFestFailed"}, emErrorCode::LoadMainManifestFailed);
    type.Value("NotFindAssetBundle", emErrorCode::NotFindAssetBundle);
    type.Values({"InvalidURL", "InvalidCommonURL", "ServerNoResponse", "DownloadFailed", "DownloadMainConfigFileFailed",
                 "DownloadAssetBundleFailed", "DownloadIconFailed"}, emErrorCode::InvalidURL);
    type.Value("InvalidPackageName", emErrorCode::InvalidPackageName);
}

std::string Common::INITIAL_PATH() { return phone.AssetsFolder() + "/app/AssetBundle/Android"; }
std::string Common::PATH() { return phone.DataFolder() + "/AssetBundle/Android"; }
std::string Common::GetInitialFileFullName(const std::string& file) { return FileWithin(INITIAL_PATH(), file); }
std::string Common::GetFileFullName(const std::string& file) { return FileWithin(PATH(), file); }

OnWorker<bool> Common::StartCopyInitialFile(const std::string& name) {
    return FileHelper::CopyStreamingAssetsToFileAsync(GetInitialFileFullName(name), GetFileFullName(name));
}

}  // namespace quillo
