#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace quillo {

// Says in which files the settings lie, and keeps them so that one whole copy is there at any moment: the file, or the one
// before it, under the same name with ".bak" added.
class AppSettingsPersistantProvider {
public:
    virtual ~AppSettingsPersistantProvider() = default;
    virtual std::vector<std::string> FilePaths();    // in the order in which they are tried
    virtual bool Save(const std::string& filePath, const std::string& bytes);    // false: logged, and the old file stays
    virtual std::optional<std::string> Load(const std::string& filePath, bool fromBackUp);    // null when there is none

protected:
    std::set<std::string> damaged;    // files whose backup was asked for: they must not become the backup
};

}  // namespace quillo
