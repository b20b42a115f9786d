#pragma once

#include "base/Type.h"

// The framework's services as other modules reach them by name: each operation forwards to the service and fills in what the
// caller leaves open.
namespace quillo {

struct AppSettingsOmniApi {
    static void ChangePersistantProvider(const engine::TypeInfo* providerType);    // one for settings files, else it is refused
    static void Describe(engine::Type<AppSettingsOmniApi>& type);
};
struct AssetBundleManagerOmniApi {
    static void Describe(engine::Type<AssetBundleManagerOmniApi>& type);
};
struct ToolsOmniApi {
    static void Describe(engine::Type<ToolsOmniApi>& type);
};
struct ULogOmniApi {
    static void Describe(engine::Type<ULogOmniApi>& type);
};
struct UtilOmniApi {
    static void Describe(engine::Type<UtilOmniApi>& type);
};
struct VelmoLoadingOmniApi {
    static void Describe(engine::Type<VelmoLoadingOmniApi>& type);
};

}  // namespace quillo
