/*
 * Creates the settings object on first use, connects its saving to PersistProvider and loads it.
 * If loading throws, the object remains, and later calls return it without loading again.
 */
#include "core/AppSettings.h"

namespace quillo {

IAppSettingsProvider& AppSettings::Current() {
    if (_current) return *_current;
    const TypeInfo* type = DefaultAppSettingsProviderType;
    if (!type || !type->create || !type->Is<IAppSettingsProvider>())
        throw InvalidCastException("DefaultAppSettingsProviderType is not assignable from \"IAppSettingsProvider\"");
    _current.reset(type->Cast<IAppSettingsProvider>(type->create()));
    _current->OnSave.Add(_current.get(), [] { _current->Save(*PersistProvider); });    // before loading, which may throw
    _current->Load(*PersistProvider);
    return *_current;
}

}  // namespace quillo
