#pragma once

#include <string>

#include "assets/OnWorker.h"
#include "assets/ResourcesPackages.h"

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
std::string NameOf(emErrorCode code);

enum class emBuildType { StandaloneWindows, Android, IOS };

// The phone's folders for shipped files (streaming assets) and for saved files. The paths are read at first use. Init()
// reads them again.
struct Platform {
    static void Init();
    static const std::string& STREAMING_ASSETS_PATH();
    static const std::string& PERSISTENT_DATA_PATH();
};

// The folders and files of the asset bundles. The Get...FileFullName functions return "" if the name leads out of the
// folder, such as "../a".
struct Common {
    static constexpr emBuildType DefalutBuildType = emBuildType::Android;
    static constexpr const char* ROOT_FOLDER_NAME = "AssetBundle";
    static constexpr const char* PLATFORM_FOLDER_ROOT_NAME = "Android";
    static constexpr const char* Build_Path = "AssetBundle/Android";
    static constexpr const char* RESOURCES_MANIFEST_FILE_NAME = "ResourcesManifest.cfg";
    static constexpr const char* RESOURCES_PACKAGE_FILE_NAME = "ResourcesPackage.cfg";
    static constexpr const char* MAIN_CONFIG_NAME_ARRAY[] = {PLATFORM_FOLDER_ROOT_NAME, RESOURCES_MANIFEST_FILE_NAME,
                                                             RESOURCES_PACKAGE_FILE_NAME};
    static constexpr const char* PACKAGEJSON_NAME = "Package.json";    // lists the other games inside this app
    static constexpr const char* PACKAGEICON_NAME = "Icon.png";
    static constexpr const char* PackageFileRootName = "_PACKAGE_FILES_";

    static std::string INITIAL_PATH();              // folder of the files shipped with the application
    static std::string PATH();                      // folder of the downloaded files
    static std::string CACHE_PATH();                // folder of the list of downloaded bundles
    static std::string DOWNLOADCACHE_FILE_PATH();   // file with the list of downloaded bundles
    static std::string GetInitialFileFullName(const std::string& file);
    static std::string GetFileFullName(const std::string& file);
    static std::string GetCacheFileFullName(const std::string& file);
    static std::string GetMAIN_MANIFEST_FILE_NAME(emBuildType buildType) { return InfoOf<emBuildType>().NameOf(int(buildType)); }

    // Copies a file shipped with the application. `source` is relative to the folder "assets" of the application package.
    static void StartCopyFile(const std::string& source, const std::string& dest);
    // Copy a file on a worker thread. `source` is a full path. The result is false after a failure. StartCopyInitialFile copies
    // a bundle's file from INITIAL_PATH to PATH.
    static OnWorker<bool> StartCopyFileAsync(const std::string& source, const std::string& dest);
    static OnWorker<bool> StartCopyInitialFile(const std::string& name);

    // LoadResourcesManifest and LoadResourcesPackages always return an empty result. The ByPath functions return an empty
    // result if the file cannot be read.
    static ResourcesManifest LoadResourcesManifest() { return {}; }
    static ResourcesPackages LoadResourcesPackages() { return {}; }
    static ResourcesManifest LoadResourcesManifestByPath(const std::string& path);
    static ResourcesPackages LoadResourcesPackagesByPath(const std::string& path);

    // To download bundles, the app first sends CommonUrlName to a server. The server answers with the path that the bundles
    // have on the download servers. The app stores this path in CommonTrueUrlName.
    inline static std::string CommonUrlName, CommonTrueUrlName;
    // Sets CommonUrlName. `baseName` is the value of the key root_download_name in the configuration.
    static void CalCommonURL(const std::string& baseName);
    static std::string CalcAssetBundleDownloadURL(const std::string& url);    // appends "/AssetBundle/Android/"
    static std::string EscapeURL(const std::string& urlName);                 // percent-encodes the text twice; slashes stay
    static std::string UnEscapeURL(const std::string& urlName);
};

}  // namespace quillo
