#pragma once

#include "core/DataStorages.h"

namespace quillo {

// The framework's and the product's settings. Every change is on disk when the call returns.
class AppSettings {
public:
    static IAppSettingsProvider& Current();    // made and read on first use

    // How they are kept, to be set before that, and where.
    inline static const TypeInfo* DefaultAppSettingsProviderType = &InfoOf<BinaryDataStorage>();
    inline static auto PersistProvider = std::make_shared<AppSettingsPersistantProvider>();

private:
    inline static std::unique_ptr<IAppSettingsProvider> _current;
};

}  // namespace quillo
