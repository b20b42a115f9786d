#include "data/BundleArchive.h"

#include <cstring>
#include <fstream>

#include "base/Log.h"
#include "base/Text.h"

namespace engine {
namespace {

constexpr std::string_view Mark = "TAVIKBUNDLE1\n";
constexpr uint64_t LongestDirectory = 16 << 20;

}  // namespace

// The mark, the directory's length, a line "size name" for each asset, then their bytes in the same order.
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
        if (space == std::string::npos || !ParseNumber(line.substr(0, space), size) || size < 0 || uint64_t(size) > end - offset) return nullptr;
        archive->names.push_back(line.substr(space + 1));
        archive->entries.push_back({offset, uint64_t(size)});
        offset += uint64_t(size);
    }
    return archive;
}

std::shared_ptr<Asset> BundleArchive::Load(const TypeInfo& type, const std::string& name) const {
    for (size_t i = 0; i < names.size(); i++) {
        std::string_view whole = names[i], bare = whole.substr(whole.rfind('/') + 1);
        if (whole != name && bare.substr(0, bare.rfind('.')) != name) continue;
        std::ifstream in(file, std::ios::binary);
        std::string bytes(entries[i].size, '\0');
        if (!in.seekg(std::streamoff(entries[i].offset)) || !in.read(bytes.data(), std::streamsize(bytes.size()))) {
            engineLog.Fault("cannot read " + names[i] + " in " + file);
            return nullptr;
        }
        auto asset = resources.FromBytes(type, std::string(bare.substr(bare.rfind('.'))), std::move(bytes));
        if (asset) asset->name = bare.substr(0, bare.rfind('.'));
        return asset;
    }
    return nullptr;
}

}  // namespace engine
