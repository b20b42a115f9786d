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

// Loads the file resources/`path`, written without its extension. Returns null if the file is missing or cannot be loaded.
std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, std::string_view path);

// Converts a shared pointer to asset type A into a shared pointer to type B, when A and B are known only at run time:
// ValueType::copy of A stores the asset in this linker, then ValueType::read of B takes it out.
struct AssetLinker : Linker {
    std::shared_ptr<Asset> asset;
};

// Scene files contain the path of an asset, and Read loads the asset. Write returns only the asset's name.
template <std::derived_from<Asset> T> struct Codec<std::shared_ptr<T>> {
    static constexpr ValueKind kind = ValueKind::Asset;
    static std::string Name() { return ShortName(typeid(T)); }    // Info().name would recurse if T refers to itself
    static const TypeInfo& Info() { return InfoOf<T>(); }
    static void Read(const Data& from, std::shared_ptr<T>& to, Linker* linker) {
        if (auto carrier = dynamic_cast<AssetLinker*>(linker)) return void(to = std::dynamic_pointer_cast<T>(carrier->asset));
        to = nullptr;
        if (from.IsNull()) return;
        to = std::static_pointer_cast<T>(LoadAsset(InfoOf<T>(), from.Text()));
        if (!to) detail::WrongKind(from, ("the path of a " + Name()).c_str());
    }
    static Data Write(const std::shared_ptr<T>& from) { return from ? Data(from->name) : Data(); }
    static void Copy(const std::shared_ptr<T>& from, std::shared_ptr<T>& to, Linker* linker) {
        to = from;
        if (auto carrier = dynamic_cast<AssetLinker*>(linker)) carrier->asset = from;
    }
};

}  // namespace engine
