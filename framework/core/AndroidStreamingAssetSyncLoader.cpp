/*
 * Reads a packaged asset through a Java class, first from the package itself and then from its
 * expansion file. Exceptions from the plug-in are logged and end as null, like a missing file.
 */
#include "core/AndroidStreamingAssetSyncLoader.h"

#include "base/Log.h"
#include "device/Plugin.h"

namespace quillo {

using namespace engine;

std::optional<std::string> AndroidStreamingAssetSyncLoader::LoadFile(std::string path) {
    constexpr std::string_view assets = "!assets/";
    // Cuts everything up to the marker: "base.apk!assets/a/b.txt" becomes "a/b.txt". A path
    // without the marker is used as it is.
    if (size_t at = path.find(assets); at != std::string::npos) path.erase(0, at + assets.size());
    engineLog.Info("AndroidStreamingAssetSyncLoader At: " + path);
    try {
        const std::string name = "com.quillo.qlmodule.system.jni.PlatformSystem";
        NativeClass platformSystemClass = plugin.Find(name);
        using Bytes = std::vector<uint8_t>;
        auto bytes = platformSystemClass.Call<Bytes>("readFromAssets", path);
        engineLog.Info("platformSystemClass" + name);
        engineLog.Info("assetsreadFromAssets" + std::to_string(bytes.size()));
        if (bytes.empty()) {    // a large package keeps the rest in a file beside it
            // Unlike the first call, this one needs the folder "assets/" in the path.
            bytes = platformSystemClass.Call<Bytes>("readForApkExpansion", "assets/" + path);
            engineLog.Info("readForApkExpansion" + std::to_string(bytes.size()));
        }
        if (!bytes.empty()) return std::string(bytes.begin(), bytes.end());
    } catch (const std::exception&) {
        engineLog.Error("加载assets资源的时候 LoadFile Error");
        engineLog.Info("LoadFile is null");
    }
    return {};
}

}  // namespace quillo
