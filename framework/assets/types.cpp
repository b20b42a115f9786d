#include "assets/AssetBundleManager.h"
#include "assets/DownloadSoundManager.h"

namespace rooms {

void assets(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AssetBundleManager>();
    types.Add<AssetBundleManagerInitializer>();
    types.Add<quillo::DownloadSoundManager>();
}

}  // namespace rooms
