#include "assets/AssetBundleJson.h"
#include "assets/DownloadSoundManager.h"
#include "assets/GoogleBundleExtension.h"
#include "assets/ResourcesManager.h"

namespace rooms {

void assets(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AssetBundleManager>();
    types.Add<AssetBundleManagerInitializer>();
    types.Add<IAssetBundleJsonReader>();
    types.Add<DefaultAssetBundleJsonReader>();
    types.Add<AssetBundleDataAsset>();
    types.Add<AssetPackagesDataAsset>();
    types.Add<CoroutineExecutor>();
    types.Add<GoogleBundleExtension>();
    types.Add<quillo::DownloadSoundManager>();
}

}  // namespace rooms
