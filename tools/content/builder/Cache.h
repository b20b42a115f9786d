#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace content {

// Stores built files between builds. The key is a hash of everything from which a file was built. The cache is outside the
// checkout; all checkouts and parallel builds share it. Entries that nobody has loaded for two months are deleted.
class Cache {
public:
    explicit Cache(std::string folder = "");    // default: $TAVIK_CACHE, or ~/.cache/tavik

    std::optional<std::string> Load(const std::string& key) const;    // nullopt if not found
    void Save(const std::string& key, std::string_view bytes) const;

private:
    std::string folder;
};

}  // namespace content
