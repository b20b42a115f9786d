#include "downloads/DownloadCache.h"

namespace quillo {

void DownloadCacheData::Describe(Type<DownloadCacheData>& type) { type.Field("AssetBundles", &DownloadCacheData::AssetBundles); }
void DownloadCacheData::AssetBundle::Describe(Type<AssetBundle>& type) {
    type.Field("AssetBundleName", &AssetBundle::AssetBundleName);
    type.Field("Hash", &AssetBundle::Hash);
}

std::optional<std::string> DownloadCache::GetHash(const std::string& assetbundle) const {
    auto bundle = Data.AssetBundles.Find(assetbundle);
    return bundle ? std::optional(bundle->Hash) : std::nullopt;
}

}  // namespace quillo
