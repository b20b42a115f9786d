#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/Value.h"
#include "data/ObjectStream.h"

namespace quillo {

using engine::Any;

// Says in which files the settings lie, and writes them so that at any moment one whole copy is there: the file, or the
// one before it with ".bak" added.
class AppSettingsPersistantProvider {
public:
    virtual ~AppSettingsPersistantProvider() = default;
    virtual std::vector<std::string> FilePaths();    // in the order in which they are tried
    virtual bool Save(const std::string& filePath, const std::string& bytes);
    virtual std::optional<std::string> Load(const std::string& filePath, bool fromBackUp);
};

// The settings, each with its exact type. One of another type reads as the default.
class IAppSettingsProvider {
public:
    virtual ~IAppSettingsProvider() = default;
    virtual bool Load(AppSettingsPersistantProvider& provider) = 0;
    virtual bool Save(AppSettingsPersistantProvider& provider) = 0;
    virtual const Any* Find(const std::string& key) const = 0;
    virtual void SetValue(const std::string& key, Any value) = 0;
    virtual void DeleteKey(const std::string& key) = 0;

    bool HasKey(const std::string& key) const { return Find(key); }
    template <class T> T Get(const std::string& key, const T& defaultValue = {}) const {
        const Any* value = Find(key);
        const T* held = value ? value->As<T>() : nullptr;
        return held ? *held : defaultValue;
    }
    std::string GetString(const std::string& key, const std::string& defaultValue = "") const { return Get(key, defaultValue); }
    bool GetBool(const std::string& key, bool defaultValue = false) const { return Get(key, defaultValue); }
    int GetInt(const std::string& key, int defaultValue = 0) const { return Get(key, defaultValue); }
    float GetFloat(const std::string& key, float defaultValue = 0) const { return Get(key, defaultValue); }
};

// As one binary record.
class BinaryDataStorage : public IAppSettingsProvider {
public:
    bool Load(AppSettingsPersistantProvider& provider) override;
    bool Save(AppSettingsPersistantProvider& provider) override;
    const Any* Find(const std::string& key) const override;
    void SetValue(const std::string& key, Any value) override;
    void DeleteKey(const std::string& key) override;

private:
    engine::ObjectStream::Table values;
};

// The framework's and the product's settings. Every change is on disk when the call returns.
class AppSettings {
public:
    static const IAppSettingsProvider& Current() { return Store(); }
    static void SetValue(const std::string& key, Any value);
    static void DeleteKey(const std::string& key);
    inline static std::shared_ptr<AppSettingsPersistantProvider> PersistProvider = std::make_shared<AppSettingsPersistantProvider>();

private:
    static IAppSettingsProvider& Store();    // read on first use
    inline static std::unique_ptr<IAppSettingsProvider> current;
};

}  // namespace quillo
