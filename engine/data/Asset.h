#pragma once

#include <memory>
#include <string>

#include "base/Type.h"

namespace engine {

// A loaded file, such as a texture, a sound or a table. It stays in memory as long as a shared pointer holds it, even if it
// came from an asset bundle (a file with many assets) that has closed since.
class Asset {
public:
    virtual ~Asset() = default;
    std::string name;    // the file's name without folder and extension; the game may change it
};

// A plain text file, such as "velmo.cfg" or a table in XML.
class TextFile : public Asset {
public:
    std::string text;
};

// Loads an asset by its path in resources/ without extension, such as "Title/zh". Returns null if the file is missing or
// cannot be loaded.
std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, std::string_view path);

// Scene files contain the path of an asset, and Read loads the asset. Write returns only the asset's name.
template <std::derived_from<Asset> T> struct Codec<std::shared_ptr<T>> {
    static constexpr ValueKind kind = ValueKind::Asset;
    static std::string Name() { return ShortName(typeid(T)); }    // Info().name would recurse if T refers to itself
    static const TypeInfo& Info() { return InfoOf<T>(); }
    static void Read(const Data& from, std::shared_ptr<T>& to, Linker*) {
        to = nullptr;
        if (from.IsNull()) return;
        to = std::static_pointer_cast<T>(LoadAsset(InfoOf<T>(), from.Text()));
        if (!to) detail::WrongKind(from, ("the path of any " + Name()).c_str());
    }
    static Data Write(const std::shared_ptr<T>& from) { return from ? Data(from->name) : Data(); }
    static std::shared_ptr<Asset> ToAsset(const std::shared_ptr<T>& from) { return from; }
    static bool FromAsset(const std::shared_ptr<Asset>& from, std::shared_ptr<T>& to) {
        to = std::dynamic_pointer_cast<T>(from);
        return to || !from;
    }
};

}  // namespace engine
