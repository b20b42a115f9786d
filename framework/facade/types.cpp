#include "facade/FrameworkModules.h"

namespace rooms {

void facade(engine::TypeList& types) {
    using namespace quillo;
    types.Module("ql-velmo");
    types.Add<AppSettingsOmniApi>();
    types.Add<AssetBundleManagerOmniApi>();
    types.Add<ToolsOmniApi>();
    types.Add<ULogOmniApi>();
    types.Add<UtilOmniApi>();
    types.Add<VelmoLoadingOmniApi>();
}

}  // namespace rooms
