#pragma once

#include <memory>
#include <string>

#include "base/Type.h"

namespace engine {

// What the game loads and shares: a template, a texture, a clip, a table. Held by shared pointers; it stays as long as
// somebody uses it, also when the bundle that it came from closes.
class Asset {
public:
    virtual ~Asset() = default;
    std::string name;    // without folder and extension; readable, and writable by the game
};

// A text as it stands: "velmo.cfg", a table in XML.
class TextFile : public Asset {
public:
    std::string text;
};

std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, std::string_view path);    // from the resources; null: none

// Carries an asset from a field of one class to one of another.
struct AssetLinker : Linker {
    std::shared_ptr<Asset> asset;
};

// A field that holds an asset is written as its path.
template <std::derived_from<Asset> T> struct Codec<std::shared_ptr<T>> {
    static constexpr ValueKind kind = ValueKind::Asset;
    static std::string Name() { return ShortName(typeid(T)); }    // a class may hold itself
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
