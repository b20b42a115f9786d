#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace quillo {

// Reads and writes the settings' files. Save() keeps the previous version as "FILE.bak", in case the new one gets damaged.
class AppSettingsPersistantProvider {
public:
    virtual ~AppSettingsPersistantProvider() = default;
    virtual std::vector<std::string> FilePaths();    // paths to try, in this order, until one can be read or written
    virtual bool Save(const std::string& filePath, const std::string& bytes);    // false: failed and logged; the old file stays
    // Returns the file's content, or that of its backup if `fromBackUp` is true. Null if missing or unreadable.
    virtual std::optional<std::string> Load(const std::string& filePath, bool fromBackUp);

protected:
    std::set<std::string> damaged;    // unreadable files: Save() does not turn them into the new backup
};

}  // namespace quillo
