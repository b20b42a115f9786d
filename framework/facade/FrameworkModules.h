#pragma once

#include "base/Type.h"

// The framework's functions that game code calls through OMNI: OMNI::Tools calls ToolsOmniApi, for example. `Describe`
// registers the functions under the names that OMNI searches for. Missing arguments get defaults.
namespace quillo {

struct AppSettingsOmniApi {
    // Creates an object of the type `providerType`, which then stores the settings. Logs an error if `providerType` does not
    // derive from AppSettingsPersistantProvider.
    static void ChangePersistantProvider(const engine::TypeInfo* providerType);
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
