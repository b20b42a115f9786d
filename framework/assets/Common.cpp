#include "assets/Common.h"

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "device/Phone.h"

namespace quillo {

void Describe(EnumType<emErrorCode>& type) {
    using enum emErrorCode;
    for (auto [name, code] : {std::pair("None", None), {"ParameterError", ParameterError}, {"TimeOut", TimeOut},
                              {"PreprocessError", PreprocessError}, {"NotReachable", NotReachable},
                              {"WifiVerifyError", WifiVerifyError}, {"Abort", Abort}, {"ChangeWifiToxG", ChangeWifiToxG},
                              {"NoSpace", NoSpace},
                              {"LoadMainManifestFailed", LoadMainManifestFailed},
                              {"LoadResourcesManiFestFailed", LoadResourcesManiFestFailed},
                              {"LoadResourcesPackagesFailed", LoadResourcesPackagesFailed},
                              {"LoadNewMainManifestFailed", LoadNewMainManifestFailed},
                              {"LoadNewResourcesManiFestFailed", LoadNewResourcesManiFestFailed},
                              {"NotFindAssetBundle", NotFindAssetBundle}, {"InvalidURL", InvalidURL},
                              {"InvalidCommonURL", InvalidCommonURL}, {"ServerNoResponse", ServerNoResponse},
                              {"DownloadFailed", DownloadFailed},
                              {"DownloadMainConfigFileFailed", DownloadMainConfigFileFailed},
                              {"DownloadAssetBundleFailed", DownloadAssetBundleFailed}, {"DownloadIconFailed", DownloadIconFailed},
                              {"InvalidPackageName", InvalidPackageName}})
        type.Value(name, code);
}

std::string Common::INITIAL_PATH() { return phone.AssetsFolder() + "/app/AssetBundle/Android"; }
std::string Common::PATH() { return phone.DataFolder() + "/AssetBundle/Android"; }
std::string Common::GetInitialFileFullName(const std::string& file) { return FileWithin(INITIAL_PATH(), file); }
std::string Common::GetFileFullName(const std::string& file) { return FileWithin(PATH(), file); }

OnWorker<bool> Common::StartCopyInitialFile(const std::string& name) {
    return FileHelper::CopyStreamingAssetsToFileAsync(GetInitialFileFullName(name), GetFileFullName(name));
}

}  // namespace quillo
