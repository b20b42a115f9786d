#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/AppSettingsPersistantProvider.h"
#include "data/ObjectStream.h"
#include "world/Event.h"

namespace quillo {

using namespace engine;

// Settings by key, however they are kept. A missing one reads as the default.
class IAppSettingsProvider : public Thing {
public:
    Event<> OnSave;    // after every change: it is time to save

    virtual bool Load(AppSettingsPersistantProvider& provider) = 0;
    virtual bool Save(AppSettingsPersistantProvider& provider) = 0;
    virtual bool HasKey(const std::string& key) const = 0;
    virtual Any Get(const std::string& key, const Any& defaultValue) const = 0;    // the default says which type is wanted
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

// Keeps them in memory, and all of them in one file.
class DictionaryBasedDataStorageProvider : public IAppSettingsProvider {
public:
    bool Load(AppSettingsPersistantProvider& provider) override;
    bool Save(AppSettingsPersistantProvider& provider) override;
    bool HasKey(const std::string& key) const override { return _dataDict.Find(key); }
    Any Get(const std::string& key, const Any& defaultValue) const override;
    void SetValue(const std::string& key, Any val) override;
    void DeleteKey(const std::string& key) override;

    // With the files that the storage was made for.
    bool Load() { return _provider && Load(*_provider); }
    bool Save() { return _provider && Save(*_provider); }

protected:
    virtual bool Deserialize(const std::string& bytes) = 0;    // false: logged
    virtual std::string Serialize() const = 0;

    // Hands over the entries in order. One that cannot be written is logged and left out: it must not cost the others.
    void WriteEach(const std::function<void(const std::string& key, const Any& value)>& write) const;

    std::shared_ptr<AppSettingsPersistantProvider> _provider;
    ObjectStream::Table _dataDict;
};

// As one binary record. Each keeps its exact type, and cannot be read as another.
class BinaryDataStorage : public DictionaryBasedDataStorageProvider {
public:
    BinaryDataStorage() = default;
    explicit BinaryDataStorage(std::shared_ptr<AppSettingsPersistantProvider> provider) { _provider = provider, Load(); }
    static void Describe(Type<BinaryDataStorage>& type);

private:
    bool Deserialize(const std::string& bytes) override;
    std::string Serialize() const override;
};

// As one JSON object. Each can be read as any type that it can become; what it cannot become is logged and reads as 0 or "".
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

// In the preferences, beside those of the game: texts, whole numbers, numbers and truth values alone.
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
