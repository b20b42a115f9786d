#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace content {

// Stores built files by the hash of everything they were built from. It is outside the checkout and shared by all of them,
// also by parallel builds. Deletes what wasn't loaded for two months.
class Cache {
public:
    explicit Cache(std::string folder = "");    // default: $TAVIK_CACHE, or ~/.cache/tavik

    std::optional<std::string> Load(const std::string& key) const;
    void Save(const std::string& key, std::string_view bytes) const;

private:
    std::string folder;
};

}  // namespace content
