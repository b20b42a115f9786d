#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace quillo {

// Reads and writes the settings' files. At any moment one complete copy exists: the file or the one before it, which has
// ".bak" added to its name.
class AppSettingsPersistantProvider {
public:
    virtual ~AppSettingsPersistantProvider() = default;
    virtual std::vector<std::string> FilePaths();    // tried in this order
    virtual bool Save(const std::string& filePath, const std::string& bytes);    // false: failed and logged; the old file stays
    virtual std::optional<std::string> Load(const std::string& filePath, bool fromBackUp);    // null if missing

protected:
    std::set<std::string> damaged;    // files whose backup was read: they must not become the backup
};

}  // namespace quillo
