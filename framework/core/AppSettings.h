#pragma once

#include "core/DataStorages.h"

namespace quillo {

// The framework's and the product's settings. Every change is on disk when the call returns.
class AppSettings {
public:
    static IAppSettingsProvider& Current();    // created and loaded on first use

    // The class of Current(), which only takes effect before the first use, and the object that reads and writes the files.
    inline static const TypeInfo* DefaultAppSettingsProviderType = &InfoOf<BinaryDataStorage>();
    inline static auto PersistProvider = std::make_shared<AppSettingsPersistantProvider>();

private:
    inline static std::unique_ptr<IAppSettingsProvider> _current;
};

}  // namespace quillo
