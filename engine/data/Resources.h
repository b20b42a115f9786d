#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "data/Asset.h"

namespace engine {

// The built content of the game: what tools/content made of every room's content/ folder.
//
//   scenes/NAME.json      scenes by name
//   resources/…           by path without extension, and by type: resources.Load<Texture>("Title/zh")
//   bundles/…             what the asset bundles hold; framework code opens them
//
// One file per path and type. What is loaded is shared until nobody uses it.
class Resources {
public:
    std::string folder;    // of the built content; found beside the program, else set by a test

    // Null when there is none of that type; a file that is there and cannot be read is a fault, and null too.
    template <class T> std::shared_ptr<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(Load(InfoOf<T>(), path));
    }
    std::shared_ptr<Asset> Load(const TypeInfo& type, std::string_view path);

    // What the game can't go on without: an error when it is missing.
    template <class T> std::shared_ptr<T> Need(std::string_view path) {
        if (auto asset = Load<T>(path)) return asset;
        throw NullReferenceException("there is no " + InfoOf<T>().name + " \"" + std::string(path) + "\"");
    }

    // All of that type that lie in a folder, by name.
    template <class T> std::vector<std::shared_ptr<T>> LoadAll(const std::string& path) {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& name : NamesIn(path))
            if (auto asset = Load<T>(path + "/" + name)) all.push_back(asset);
        return all;
    }
    std::vector<std::string> NamesIn(const std::string& path) const;    // without endings

    // Rooms of the engine say how files of their types are read, at start-up. A file may hold several assets, each
    // known by the part of the path behind "#": "common/tavik#body".
    using Reader = std::function<std::shared_ptr<Asset>(const std::string& file, const std::string& part)>;
    template <class T> void Reads(std::string extension, Reader reader) {
        readers.push_back({&InfoOf<T>(), std::move(extension), std::move(reader), nullptr});
    }
    // For files that are one asset each: the reader takes their bytes, so that they can lie in a bundle too.
    using ByteReader = std::function<std::shared_ptr<Asset>(std::string bytes)>;
    template <class T> void ReadsBytes(std::string extension, ByteReader reader) {
        readers.push_back({&InfoOf<T>(), extension, FromFile(reader), reader});
    }
    std::shared_ptr<Asset> FromBytes(const TypeInfo& type, const std::string& extension, std::string bytes) const;
    // The path of a built file below resources/, or "" when there is none.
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
    std::unordered_map<std::string, std::weak_ptr<Asset>> loaded;    // by type and path
};

extern Resources resources;

}  // namespace engine
