#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/AppSettingsPersistantProvider.h"
#include "data/ObjectStream.h"
#include "world/Event.h"

namespace quillo {

using namespace engine;

// Stores settings by key. Each subclass stores them in another place or format. Reading a missing key gives the default.
class IAppSettingsProvider : public Thing {
public:
    Event<> OnSave;    // raised after every change; AppSettings then saves the settings

    virtual bool Load(AppSettingsPersistantProvider& provider) = 0;
    virtual bool Save(AppSettingsPersistantProvider& provider) = 0;
    virtual bool HasKey(const std::string& key) const = 0;
    virtual Any Get(const std::string& key, const Any& defaultValue) const = 0;
    virtual void SetValue(const std::string& key, Any val) = 0;
    virtual void DeleteKey(const std::string& key) = 0;

    template <class T> T GetObject(const std::string& key, const T& defaultValue = {}) const {
        const Any value = Get(key, defaultValue);
        return value.IsNull() ? T() : value.To<T>();
    }
    std::string GetString(const std::string& key, const std::string& defaultValue = "") const {
        return GetObject(key, defaultValue);
    }
    bool GetBool(const std::string& key, bool defaultValue = false) const { return GetObject(key, defaultValue); }
    int GetInt(const std::string& key, int defaultValue = 0) const { return GetObject(key, defaultValue); }
    float GetFloat(const std::string& key, float defaultValue = 0) const { return GetObject(key, defaultValue); }
};

// Keeps all settings in memory and saves them in one file.
class DictionaryBasedDataStorageProvider : public IAppSettingsProvider {
public:
    bool Load(AppSettingsPersistantProvider& provider) override;
    bool Save(AppSettingsPersistantProvider& provider) override;
    bool HasKey(const std::string& key) const override { return _dataDict.Find(key); }
    Any Get(const std::string& key, const Any& defaultValue) const override;
    void SetValue(const std::string& key, Any val) override;
    void DeleteKey(const std::string& key) override;

    // Load and save with `_provider`, which the constructor of a subclass can set. Return false after a failure, or if
    // `_provider` is null.
    bool Load() { return _provider && Load(*_provider); }
    bool Save() { return _provider && Save(*_provider); }

protected:
    virtual bool Deserialize(const std::string& bytes) = 0;    // false if `bytes` are invalid, which is logged
    virtual std::string Serialize() const = 0;

    // Calls `write` for each setting. If `write` throws, logs the error and continues with the next setting.
    void WriteEach(const std::function<void(const std::string& key, const Any& value)>& write) const;

    std::shared_ptr<AppSettingsPersistantProvider> _provider;
    ObjectStream::Table _dataDict;
};

// Saves settings as one binary record. Each value keeps its exact type: reading it as another type throws.
class BinaryDataStorage : public DictionaryBasedDataStorageProvider {
public:
    BinaryDataStorage() = default;
    explicit BinaryDataStorage(std::shared_ptr<AppSettingsPersistantProvider> provider) { _provider = provider, Load(); }
    static void Describe(Type<BinaryDataStorage>& type);

private:
    bool Deserialize(const std::string& bytes) override;
    std::string Serialize() const override;
};

// Saves settings as one JSON object. Reading a value converts it to the default's type. If that fails, logs the failure and
// returns 0 or "".
class JsonDataStorage : public DictionaryBasedDataStorageProvider {
public:
    JsonDataStorage() = default;
    explicit JsonDataStorage(std::shared_ptr<AppSettingsPersistantProvider> provider) { _provider = provider, Load(); }
    Any Get(const std::string& key, const Any& defaultValue) const override;
    static void Describe(Type<JsonDataStorage>& type);

private:
    bool Deserialize(const std::string& bytes) override;
    std::string Serialize() const override;
};

// Saves settings in Preferences, where the game also saves its own values. Supports only string, int, float and bool; other
// types throw.
class PlayerPrefsDataStorage : public IAppSettingsProvider {
public:
    bool Load(AppSettingsPersistantProvider&) override { return true; }
    bool Save(AppSettingsPersistantProvider&) override;
    bool HasKey(const std::string& key) const override;
    Any Get(const std::string& key, const Any& defaultValue) const override;
    void SetValue(const std::string& key, Any val) override;
    void DeleteKey(const std::string& key) override;
    static void Describe(Type<PlayerPrefsDataStorage>& type);
};

}  // namespace quillo
