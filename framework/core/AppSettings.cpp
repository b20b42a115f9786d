#include "core/AppSettings.h"

#include <algorithm>
#include <filesystem>

#include "base/Files.h"
#include "core/ULog.h"
#include "device/Phone.h"

namespace quillo {

std::vector<std::string> AppSettingsPersistantProvider::FilePaths() { return {engine::phone.DataFolder() + "/.appsettings"}; }

bool AppSettingsPersistantProvider::Save(const std::string& filePath, const std::string& bytes) {
    std::error_code ignored;
    std::filesystem::copy_file(filePath, filePath + ".bak", std::filesystem::copy_options::overwrite_existing, ignored);
    if (engine::WriteFile(filePath, bytes)) return true;    // else the old one stands as it was
    ULog::Error("cannot write the settings");
    return false;
}

std::optional<std::string> AppSettingsPersistantProvider::Load(const std::string& filePath, bool fromBackUp) {
    std::string path = fromBackUp ? filePath + ".bak" : filePath;
    if (!std::filesystem::exists(path)) return {};
    try {
        return engine::ReadFile(path);
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
        return {};
    }
}

bool BinaryDataStorage::Load(AppSettingsPersistantProvider& provider) {
    for (const std::string& path : provider.FilePaths())
        for (bool backup : {false, true}) {
            std::optional<std::string> bytes = provider.Load(path, backup);
            if (!bytes || bytes->empty()) continue;
            try {
                Any root = engine::ObjectStream::Read(*bytes);
                if (auto table = root.As<engine::ObjectStream::Table>()) return values = *table, true;
            } catch (const std::exception& exception) {    // the next copy may be whole
                ULog::Error(exception.what());
            }
        }
    return false;
}

bool BinaryDataStorage::Save(AppSettingsPersistantProvider& provider) {
    std::string bytes = engine::ObjectStream::Write(Any(values));
    return std::ranges::any_of(provider.FilePaths(), [&](const std::string& path) { return provider.Save(path, bytes); });
}

const Any* BinaryDataStorage::Find(const std::string& key) const {
    auto found = std::ranges::find(values.entries, key, &std::pair<std::string, Any>::first);
    return found == values.entries.end() ? nullptr : &found->second;
}
void BinaryDataStorage::SetValue(const std::string& key, Any value) {
    if (const Any* known = Find(key)) *const_cast<Any*>(known) = std::move(value);
    else values.entries.emplace_back(key, std::move(value));
}
void BinaryDataStorage::DeleteKey(const std::string& key) {
    std::erase_if(values.entries, [&](const auto& entry) { return entry.first == key; });
}

IAppSettingsProvider& AppSettings::Store() {
    if (!current) {
        current = std::make_unique<BinaryDataStorage>();
        current->Load(*PersistProvider);
    }
    return *current;
}
void AppSettings::SetValue(const std::string& key, Any value) {
    Store().SetValue(key, std::move(value));
    Store().Save(*PersistProvider);
}
void AppSettings::DeleteKey(const std::string& key) {
    Store().DeleteKey(key);
    Store().Save(*PersistProvider);
}

}  // namespace quillo
