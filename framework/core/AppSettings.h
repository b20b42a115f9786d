#pragma once

#include "core/DataStorages.h"

namespace quillo {

// Settings of the code in framework/ and product/; the game uses Preferences instead. Every change is saved immediately.
class AppSettings {
public:
    static IAppSettingsProvider& Current();    // created and loaded on first use

    // Class of the object that Current() creates. Set it before the first call of Current().
    inline static const TypeInfo* DefaultAppSettingsProviderType = &InfoOf<BinaryDataStorage>();
    // Reads and writes the settings' files.
    inline static auto PersistProvider = std::make_shared<AppSettingsPersistantProvider>();

private:
    inline static std::unique_ptr<IAppSettingsProvider> _current;
};

}  // namespace quillo
