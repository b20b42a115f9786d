#include "builder/Cache.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>

#include "base/Error.h"
#include "base/Files.h"

namespace content {

Cache::Cache(std::string given) : folder(std::move(given)) {
    const char *chosen = std::getenv("TAVIK_CACHE"), *home = std::getenv("HOME");
    if (folder.empty()) folder = chosen && *chosen ? chosen : std::string(home ? home : "/tmp") + "/.cache/tavik";
}

// The first two digits of a key are a folder. A file's date is that of its last use.
std::optional<std::string> Cache::Load(const std::string& key) const {
    std::string file = folder + "/" + key.substr(0, 2) + "/" + key.substr(2);
    if (!std::filesystem::exists(file)) return {};
    std::error_code isOthers;    // it belongs to another user: reading works all the same
    std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now(), isOthers);
    return engine::ReadFile(file);
}

void Cache::Save(const std::string& key, std::string_view bytes) const {
    const std::filesystem::path shelf = folder + "/" + key.substr(0, 2);
    std::filesystem::create_directories(shelf);
    std::error_code isGone;    // another build may delete it at the same time
    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::days(60);
    for (const auto& old : std::filesystem::directory_iterator(shelf))
        if (auto used = old.last_write_time(isGone); !isGone && used < longAgo) std::filesystem::remove(old, isGone);

    std::string file = shelf / key.substr(2);
    if (!engine::WriteFile(file, bytes)) throw engine::IOException("cannot write " + file);
}

}  // namespace content
