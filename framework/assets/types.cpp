#include "assets/AssetBundleManager.h"

namespace rooms {

void assets(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AssetBundleManager>();
    types.Add<AssetBundleManagerInitializer>();
}

}  // namespace rooms
