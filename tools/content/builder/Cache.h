#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace content {

// What was built before, by the hash of all that went into it. It lies outside of the checkout and is shared by all work
// trees; any number of builds may use it at once. What nobody has used for two months goes.
class Cache {
public:
    explicit Cache(std::string folder = "");    // else $TAVIK_CACHE, or ~/.cache/tavik

    std::optional<std::string> Load(const std::string& key) const;
    void Save(const std::string& key, std::string_view bytes) const;

private:
    std::string folder;
};

}  // namespace content
