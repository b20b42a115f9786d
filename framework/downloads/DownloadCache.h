#pragma once

#include <optional>
#include <string>

#include "assets/AssetBundleJson.h"
#include "base/OrderedMap.h"

namespace quillo {

struct DownloadCacheData {
    struct AssetBundle {
        std::string AssetBundleName, Hash;
        static void Describe(Type<AssetBundle>& type);
    };
    OrderedMap<AssetBundle> AssetBundles;    // by name
    static void Describe(Type<DownloadCacheData>& type);
};

// A list of downloaded bundles with a hash of each, kept in a file.
class DownloadCache {
public:
    DownloadCacheData Data;

    bool Load(const std::string& file_name) { return AssetBundleJsonReader::ReadFromFile(Data, file_name); }
    bool Save(const std::string& file_name) const { return AssetBundleJsonWriter::WriteToFile(Data, file_name); }
    bool HasData() const { return !Data.AssetBundles.empty(); }
    bool IsExist(const std::string& assetbundle) const { return Data.AssetBundles.Find(assetbundle); }
    std::optional<std::string> GetHash(const std::string& assetbundle) const;    // null if not listed
};

}  // namespace quillo
