#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Resources.h"

namespace engine {

// An asset bundle: one file that holds assets by their project path, "assets/police/voice/01002.ogg". Loaded assets stay valid
// after the BundleArchive is destroyed.
class BundleArchive {
public:
    static std::shared_ptr<BundleArchive> Open(const std::string& file);    // null if the file is missing or damaged
    // Returns the content of a bundle file with these assets, given as pairs of path and content.
    static std::string Pack(const std::vector<std::pair<std::string, std::string>>& assets);

    const std::vector<std::string>& AssetNames() const { return names; }
    // Load an asset by its project path, or by its file name without extension. Case does not matter. Null if the bundle has no
    // asset of that name and type.
    template <class T> std::shared_ptr<T> Load(const std::string& name) const {
        return std::static_pointer_cast<T>(Load(InfoOf<T>(), name));
    }
    std::shared_ptr<Asset> Load(const TypeInfo& type, const std::string& name) const;

private:
    struct Entry { uint64_t offset, size; };
    std::string file;
    std::vector<std::string> names;
    std::vector<Entry> entries;
};

}  // namespace engine
