/*
 * Builds the paths and URL parts under which asset bundles are found, and hands copying and
 * loading on to other classes. The paths are put together at each call from one of two cached
 * phone folders and Build_Path, so Platform::Init() changes what later calls return. CACHE_PATH
 * lies inside PATH, so clearing PATH also removes the list of downloads.
 */
#include "assets/Common.h"

#include <cctype>
#include <span>

#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Text.h"
#include "device/Phone.h"
#include "web/Escape.h"

namespace quillo {

std::string NameOf(emErrorCode code) { return InfoOf<emErrorCode>().NameOf(int64_t(code)); }

void Describe(EnumType<emErrorCode>& type) {
    type.NamesFrom<0>();
    type.NamesFrom<200>();
    type.NamesFrom<1000>();
    type.NamesFrom<2000>();
}

// --- Folders ---

namespace {

struct Folders {
    std::string cachedStreamingAssetsPath = phone.AssetsFolder(), cachedPersistantDataPath = phone.DataFolder();
};
Folders& Known() {
    static Folders folders;
    return folders;
}

}  // namespace

// The new Folders object asks the phone again through its member initialisers. It is assigned to
// the same static object, so references returned earlier stay bound to it and show the new paths.
void Platform::Init() { Known() = {}; }
const std::string& Platform::STREAMING_ASSETS_PATH() { return Known().cachedStreamingAssetsPath; }
const std::string& Platform::PERSISTENT_DATA_PATH() { return Known().cachedPersistantDataPath; }

std::string Common::INITIAL_PATH() { return Platform::STREAMING_ASSETS_PATH() + "/app/" + Build_Path; }
std::string Common::PATH() { return Platform::PERSISTENT_DATA_PATH() + "/" + Build_Path; }
std::string Common::CACHE_PATH() { return PATH() + "/Cache"; }
std::string Common::DOWNLOADCACHE_FILE_PATH() { return CACHE_PATH() + "/DownloadCache.cfg"; }
std::string Common::GetInitialFileFullName(const std::string& file) { return FileWithin(INITIAL_PATH(), file); }
std::string Common::GetFileFullName(const std::string& file) { return FileWithin(PATH(), file); }
std::string Common::GetCacheFileFullName(const std::string& file) { return FileWithin(CACHE_PATH(), file); }

// --- Files ---

void Common::StartCopyFile(const std::string& source, const std::string& dest) {
    FileHelper::CopyStreamingAssetsToFile(source, dest);
}
OnWorker<bool> Common::StartCopyFileAsync(const std::string& source, const std::string& dest) {
    return FileHelper::CopyStreamingAssetsToFileAsync(source, dest);
}
OnWorker<bool> Common::StartCopyInitialFile(const std::string& name) {
    // Both full paths are built on the calling thread; the worker only gets finished strings.
    return StartCopyFileAsync(GetInitialFileFullName(name), GetFileFullName(name));
}

ResourcesManifest Common::LoadResourcesManifestByPath(const std::string& path) {
    ResourcesManifest manifest;
    manifest.Load(path);
    return manifest;
}
ResourcesPackages Common::LoadResourcesPackagesByPath(const std::string& path) {
    ResourcesPackages packages;
    packages.Load(path);
    return packages;
}

// --- Addresses ---

void Common::CalCommonURL(const std::string& baseName) { CommonUrlName = CalcAssetBundleDownloadURL("/Public/Zorvfile/" + baseName); }

std::string Common::CalcAssetBundleDownloadURL(const std::string& url) {
    // Adds a slash only where one is missing: "/a" and "/a/" both give "/a/AssetBundle/Android/".
    return url + (url.ends_with('/') ? "" : "/") + Build_Path + "/";
}

std::string Common::EscapeURL(const std::string& urlName) {
    // The second pass encodes the "%" of the first: ":" becomes "%3a", then "%253a". A slash ends
    // as "%252f", which is turned back here.
    std::string escaped = Replace(PlusEscaped(PlusEscaped(urlName)), "%252f", "/");
    // Raises the two hex digits after "%25", so "%253a" becomes "%253A". Such a "%25" stems from a
    // "%" of the first pass, so two digits follow it. The step of 5 skips the whole group.
    for (size_t at = 0; (at = escaped.find("%25", at)) != std::string::npos; at += 5)
        for (char& digit : std::span(escaped).subspan(at + 3, 2)) digit = char(std::toupper(digit));
    return escaped;
}
std::string Common::UnEscapeURL(const std::string& urlName) { return PlusUnescaped(PlusUnescaped(Replace(urlName, "/", "%252f"))); }

}  // namespace quillo
