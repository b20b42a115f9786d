#include "data/BundleArchive.h"

#include <algorithm>
#include <fstream>

#include "base/Log.h"
#include "base/Text.h"

namespace engine {
namespace {

constexpr std::string_view Mark = "TAVIKBUNDLE1\n";
constexpr uint64_t LongestDirectory = 16 << 20;

}  // namespace

// A bundle consists of the mark, the directory's length, a line "size name" for each asset, and their bytes in the same order.
std::string BundleArchive::Pack(const std::vector<std::pair<std::string, std::string>>& assets) {
    std::string directory, bytes;
    for (const auto& [name, content] : assets) {
        directory += std::to_string(content.size()) + " " + name + "\n";
        bytes += content;
    }
    uint64_t length = directory.size();
    return std::string(Mark) + std::string(reinterpret_cast<char*>(&length), 8) + directory + bytes;
}

std::shared_ptr<BundleArchive> BundleArchive::Open(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    char mark[Mark.size()];
    uint64_t length = 0;
    if (!in.read(mark, Mark.size()) || std::string_view(mark, Mark.size()) != Mark) return nullptr;
    if (!in.read(reinterpret_cast<char*>(&length), 8) || length > LongestDirectory) return nullptr;
    std::string directory(length, '\0');
    if (!in.read(directory.data(), std::streamsize(length))) return nullptr;
    in.seekg(0, std::ios::end);
    uint64_t offset = Mark.size() + 8 + length, end = uint64_t(in.tellg());
    auto archive = std::make_shared<BundleArchive>();
    archive->file = path;
    for (const std::string& line : Split(directory, '\n')) {
        if (line.empty()) continue;
        size_t space = line.find(' ');
        int64_t size = 0;
        if (space == std::string::npos || !ParseNumber(std::string_view(line).substr(0, space), size)) return nullptr;
        if (size < 0 || uint64_t(size) > end - offset) return nullptr;
        archive->names.push_back(line.substr(space + 1));
        archive->entries.push_back({offset, uint64_t(size)});
        offset += uint64_t(size);
    }
    return archive;
}

std::shared_ptr<Asset> BundleArchive::Load(const TypeInfo& type, const std::string& name) const {
    const std::string wanted = Lower(name);
    for (size_t i = 0; i < names.size(); i++) {
        std::string bare = names[i].substr(names[i].rfind('/') + 1);
        std::string extension = bare.substr(std::min(bare.rfind('.'), bare.size()));
        bare.resize(bare.size() - extension.size());
        if (names[i] != wanted && bare != wanted) continue;
        try {
            std::ifstream in(file, std::ios::binary);
            std::string bytes(entries[i].size, '\0');
            if (!in.seekg(std::streamoff(entries[i].offset)) || !in.read(bytes.data(), std::streamsize(bytes.size())))
                throw IOException("the bundle cannot be read any more");
            auto asset = resources.FromBytes(type, extension, std::move(bytes));
            if (!asset) continue;    // of that name, but another type
            asset->name = bare;
            return asset;
        } catch (const std::exception& exception) {
            engineLog.Fault("cannot load " + names[i] + " from " + file, exception);
            return nullptr;
        }
    }
    return nullptr;
}

}  // namespace engine
