#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "data/Asset.h"

namespace engine {

// The built content of the game: tools/content makes it from all folders called content/.
//
//   scenes/NAME.json      scenes by name
//   resources/…           assets by path without extension: resources.Load<Texture>("Title/zh") loads zh.png
//   bundles/…             a folder for each asset bundle, with the files that the build packs into the bundle
//
// Loading an asset again returns the same object while anyone still uses it.
class Resources {
public:
    std::string folder;    // the folder with the built content: beside the program, except in tests

    // Returns null if the asset does not exist or cannot be read. A file that cannot be read is also logged as a fault.
    template <class T> std::shared_ptr<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(Load(InfoOf<T>(), path));
    }
    std::shared_ptr<Asset> Load(const TypeInfo& type, std::string_view path);

    // For assets that the game can't do without: throws if not found.
    template <class T> std::shared_ptr<T> Need(std::string_view path) {
        if (auto asset = Load<T>(path)) return asset;
        throw NullReferenceException("there is no " + InfoOf<T>().name + " \"" + std::string(path) + "\"");
    }

    // Loads all assets of that type in a folder, sorted by name.
    template <class T> std::vector<std::shared_ptr<T>> LoadAll(const std::string& path) {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& name : NamesIn(path))
            if (auto asset = Load<T>(path + "/" + name)) all.push_back(asset);
        return all;
    }
    std::vector<std::string> NamesIn(const std::string& path) const;    // without extensions, sorted

    // Registers the function that reads assets of type T from files with this extension. Call it when the program starts. A
    // file may hold several assets: `part` is the name behind "#" in the path, as in "common/tavik#body".
    using Reader = std::function<std::shared_ptr<Asset>(const std::string& file, const std::string& part)>;
    template <class T> void Reads(std::string extension, Reader reader) {
        readers.push_back({&InfoOf<T>(), std::move(extension), std::move(reader), nullptr});
    }
    // Registers a reader for files that hold one asset. It takes the file's bytes, so that the asset can also be in a bundle.
    using ByteReader = std::function<std::shared_ptr<Asset>(std::string bytes)>;
    template <class T> void ReadsBytes(std::string extension, ByteReader reader) {
        readers.push_back({&InfoOf<T>(), extension, FromFile(reader), reader});
    }
    // Reads an asset with the reader that ReadsBytes registered for this type and extension; null if there is no such reader.
    std::shared_ptr<Asset> FromBytes(const TypeInfo& type, const std::string& extension, std::string bytes) const;
    // Returns the path of a built file, or "" if not found: Find("Title/zh", ".png") looks for resources/Title/zh.png.
    std::string Find(std::string_view path, std::string_view extension) const;

    struct TypeReader {
        const TypeInfo* type;
        std::string extension;    // ".png"
        Reader read;
        ByteReader fromBytes;
    };
    const std::vector<TypeReader>& Readers() const { return readers; }

private:
    static Reader FromFile(ByteReader reader);
    std::vector<TypeReader> readers;
    std::unordered_map<std::string, std::weak_ptr<Asset>> loaded;    // key: type and path
};

extern Resources resources;

}  // namespace engine
