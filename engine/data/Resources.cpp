#include "data/Resources.h"

#include <filesystem>
#include <set>

#include "base/Files.h"
#include "base/Log.h"

namespace engine {

Resources resources;

Resources::Reader Resources::FromFile(ByteReader reader) {
    return [reader](const std::string& file, const std::string&) { return reader(ReadFile(file)); };
}

std::shared_ptr<Asset> Resources::FromBytes(const TypeInfo& type, const std::string& extension, std::string bytes) const {
    for (const TypeReader& reader : readers)
        if (reader.fromBytes && reader.extension == extension && (reader.type->Is(*type.id) || type.Is(*reader.type->id)))
            return reader.fromBytes(std::move(bytes));
    return nullptr;
}

std::shared_ptr<Asset> LoadAsset(const TypeInfo& type, std::string_view path) { return resources.Load(type, path); }

std::string Resources::Find(std::string_view path, std::string_view extension) const {
    std::string file = folder + "/resources/" + std::string(path) + std::string(extension);
    return std::filesystem::is_regular_file(file) ? file : "";
}

std::vector<std::string> Resources::NamesIn(const std::string& path) const {
    std::set<std::string> names;
    const std::filesystem::path within = folder + "/resources/" + path;
    if (std::filesystem::is_directory(within))
        for (const auto& file : std::filesystem::directory_iterator(within)) {
            std::string name = file.path().filename().string();
            names.insert(name.substr(0, name.find('.')));
        }
    return {names.begin(), names.end()};
}

std::shared_ptr<Asset> Resources::Load(const TypeInfo& type, std::string_view path) {
    std::string key = type.name + ":" + std::string(path);
    if (auto known = loaded.find(key); known != loaded.end())
        if (auto asset = known->second.lock()) return asset;
    std::string_view whole = path.substr(0, path.find('#'));
    std::string part(path.size() > whole.size() ? path.substr(whole.size() + 1) : "");
    for (const TypeReader& reader : readers) {
        if (!reader.type->Is(*type.id) && !type.Is(*reader.type->id)) continue;
        std::string file = Find(whole, reader.extension);
        if (file.empty()) continue;
        try {
            auto asset = reader.read(file, part);
            if (!asset) continue;
            const Asset& kind = *asset;
            const TypeInfo* made = types.Find(typeid(kind));    // a table's file names its type
            if (made && !made->Is(*type.id)) throw FormatException("its type is " + made->name + ", not " + type.name);
            asset->name = part.empty() ? std::string(path.substr(path.rfind('/') + 1)) : part;
            loaded[key] = asset;
            return asset;
        } catch (const std::exception& exception) {
            engineLog.Fault("cannot load " + std::string(path), exception);
            return nullptr;
        }
    }
    return nullptr;
}

}  // namespace engine
