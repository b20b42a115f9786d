#pragma once

#include <string>

#include "assets/OnWorker.h"
#include "base/Type.h"

namespace quillo {

// What can go wrong with bundles and their downloads.
enum class emErrorCode {
    None = 0,
    ParameterError, TimeOut, PreprocessError, NotReachable, WifiVerifyError, Abort, ChangeWifiToxG, NoSpace,
    LoadMainManifestFailed = 101, LoadResourcesManiFestFailed, LoadResourcesPackagesFailed, LoadNewMainManifestFailed,
    LoadNewResourcesManiFestFailed,
    NotFindAssetBundle = 201,
    InvalidURL = 1000, InvalidCommonURL, ServerNoResponse, DownloadFailed, DownloadMainConfigFileFailed,
    DownloadAssetBundleFailed, DownloadIconFailed,
    InvalidPackageName = 2001
};
void Describe(EnumType<emErrorCode>& type);

// The folders of the asset bundles. A manifest's file name that would lead out of them gives "", where no file is.
struct Common {
    static constexpr const char* RESOURCES_MANIFEST_FILE_NAME = "ResourcesManifest.cfg";
    static constexpr const char* RESOURCES_PACKAGE_FILE_NAME = "ResourcesPackage.cfg";

    static std::string INITIAL_PATH();    // shipped inside the application package
    static std::string PATH();            // writable
    static std::string GetInitialFileFullName(const std::string& file);
    static std::string GetFileFullName(const std::string& file);
    static OnWorker<bool> StartCopyInitialFile(const std::string& name);    // copies a shipped one into the writable folder
};

}  // namespace quillo
