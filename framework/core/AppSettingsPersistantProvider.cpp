/*
 * Keeps the settings in one file with a backup beside it. Save() and Load() share `damaged`, which
 * protects a good backup from being replaced by an unreadable file. Errors are logged and not
 * passed on.
 */
#include "core/AppSettingsPersistantProvider.h"

#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"
#include "base/Log.h"
#include "core/PathUtil.h"
#include "device/Phone.h"

namespace quillo {

using namespace engine;

std::vector<std::string> AppSettingsPersistantProvider::FilePaths() {
    return {PathUtil::Build(phone.DataFolder(), ".appsettings")};
}

bool AppSettingsPersistantProvider::Save(const std::string& filePath, const std::string& bytes) {
    // Written under another name first, so a failed write leaves the current file untouched.
    const std::string next = filePath + TemporaryEnd;
    try {
        if (!WriteFile(next, bytes)) throw IOException("cannot write " + filePath);
        std::error_code ignored;    // there may be no file yet
        if (!damaged.contains(filePath)) std::filesystem::rename(filePath, filePath + ".bak", ignored);
        std::filesystem::rename(next, filePath);
        // The file is whole again, so the next save may turn it into the backup.
        damaged.erase(filePath);
        return true;
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return false;
    }
}

std::optional<std::string> AppSettingsPersistantProvider::Load(const std::string& filePath, bool fromBackUp) {
    // A request for the backup means that the file itself was of no use.
    if (fromBackUp) damaged.insert(filePath);
    const std::string path = fromBackUp ? filePath + ".bak" : filePath;
    try {
        if (!Exists(path)) return {};
        return ReadFile(path);
    } catch (const std::exception& exception) {
        engineLog.Exception(exception);
        return {};
    }
}

}  // namespace quillo
