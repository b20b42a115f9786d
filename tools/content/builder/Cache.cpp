#include "builder/Cache.h"

#include <cstdlib>
#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"

namespace content {

Cache::Cache(std::string given) : folder(std::move(given)) {
    const char *chosen = std::getenv("TAVIK_CACHE"), *home = std::getenv("HOME");
    if (folder.empty()) folder = chosen && *chosen ? chosen : std::string(home ? home : "/tmp") + "/.cache/tavik";
}

// A folder for each first two digits, so that none grows long.
std::optional<std::string> Cache::Load(const std::string& key) const {
    std::string file = folder + "/" + key.substr(0, 2) + "/" + key.substr(2);
    if (!std::filesystem::exists(file)) return {};
    return engine::ReadFile(file);
}

void Cache::Save(const std::string& key, std::string_view bytes) const {
    std::filesystem::create_directories(folder + "/" + key.substr(0, 2));
    std::string file = folder + "/" + key.substr(0, 2) + "/" + key.substr(2);
    if (!engine::WriteFile(file, bytes)) throw engine::IOException("cannot write " + file);
}

}  // namespace content
