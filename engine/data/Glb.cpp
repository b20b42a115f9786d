#include "data/Glb.h"

#include <cmath>
#include <cstring>
#include <limits>
#include <map>

#include "base/Error.h"
#include "base/FileStream.h"
#include "data/Json.h"

namespace engine {
namespace {

uint32_t Word(std::string_view bytes, size_t at) {
    if (at + 4 > bytes.size()) throw FormatException("a glTF file ends too early");
    uint32_t word;
    std::memcpy(&word, bytes.data() + at, 4);
    return word;
}

}  // namespace

std::shared_ptr<const Glb> Glb::Open(const std::string& file) {
    static std::map<std::string, std::weak_ptr<const Glb>> open;
    auto& known = open[file];
    auto glb = known.lock();
    if (!glb) known = glb = std::make_shared<const Glb>(FileStream(file, FileStream::ToRead).Look());
    static std::shared_ptr<const Glb> last;    // keeps it open: its meshes and clips are loaded one after another
    return last = glb;
}

Glb::Glb(std::string read) : bytes(std::move(read)) { Take(bytes); }
Glb::Glb(std::shared_ptr<const std::string_view> looked) : file(std::move(looked)) { Take(*file); }

void Glb::Take(std::string_view all) {
    if (Word(all, 0) != 0x46546C67 || Word(all, 4) != 2) throw FormatException("not a binary glTF 2.0 file");
    for (size_t at = 12; at < all.size();) {
        size_t length = Word(all, at);
        uint32_t kind = Word(all, at + 4);
        if (length > all.size() - at - 8) throw FormatException("a glTF file ends too early");
        std::string_view chunk = all.substr(at + 8, length);
        if (kind == 0x4E4F534A) json = ParseJson(chunk);
        if (kind == 0x004E4942) buffer = chunk;
        at += 8 + length;
    }
}

const Data& Glb::NodeWithMesh(std::string_view name) const {
    for (const Data& node : json["nodes"].Items())
        if (node.Has("mesh") && (name.empty() || node["name"].Text() == name)) return node;
    static const Data none;
    return none;
}

std::string_view Glb::View(int64_t view) const {
    const Data& said = json["bufferViews"][size_t(view)];
    uint64_t offset = uint64_t(said["byteOffset"].Integer()), length = uint64_t(said["byteLength"].Integer());
    if (offset > buffer.size() || length > buffer.size() - offset) throw FormatException("a glTF view lies outside its buffer");
    return buffer.substr(offset, length);
}

template <class T, class Take>
std::vector<T> Glb::Read(int64_t accessor, Take take) const {
    const Data& said = json["accessors"][size_t(accessor)];
    static const std::map<std::string, size_t> widths = {{"SCALAR", 1}, {"VEC2", 2}, {"VEC3", 3}, {"VEC4", 4}, {"MAT4", 16}};
    auto width = widths.find(said["type"].Text());
    if (width == widths.end()) throw FormatException("a glTF accessor has the unknown type \"" + said["type"].Text() + "\"");
    int64_t kind = said["componentType"].Integer();
    size_t size = kind == 5120 || kind == 5121 ? 1 : kind == 5122 || kind == 5123 ? 2 : 4;
    std::string_view view = View(said["bufferView"].Integer(-1));
    size_t stride = size_t(json["bufferViews"][size_t(said["bufferView"].Integer())]["byteStride"].Integer());
    if (!stride) stride = size * width->second;
    size_t count = size_t(said["count"].Integer()), offset = size_t(said["byteOffset"].Integer());
    size_t most = view.size();    // checked one by one, because a sum may overflow
    if (count && (count > most || stride > most || offset > most || offset + (count - 1) * stride + size * width->second > most))
        throw FormatException("a glTF accessor lies outside its view");
    std::vector<T> numbers;
    numbers.reserve(count * width->second);
    for (size_t i = 0; i < count; i++)
        for (size_t c = 0; c < width->second; c++) numbers.push_back(take(view.data() + offset + i * stride + c * size, kind));
    return numbers;
}

std::vector<float> Glb::Floats(int64_t accessor) const {
    bool shares = json["accessors"][size_t(accessor)]["normalized"].Bool();
    return Read<float>(accessor, [&](const char* at, int64_t kind) {
        auto number = [&]<class T>(T) {
            T value;
            std::memcpy(&value, at, sizeof value);
            float most = std::is_integral_v<T> && shares ? float(std::numeric_limits<T>::max()) : 1;
            return std::max(float(value) / most, shares ? -1.0f : -INFINITY);
        };
        switch (kind) {
            case 5120: return number(int8_t());
            case 5121: return number(uint8_t());
            case 5122: return number(int16_t());
            case 5123: return number(uint16_t());
            case 5125: return number(uint32_t());
            default: return number(float());
        }
    });
}

std::vector<uint32_t> Glb::Integers(int64_t accessor) const {
    return Read<uint32_t>(accessor, [&](const char* at, int64_t kind) {
        uint32_t value = 0;
        std::memcpy(&value, at, kind == 5121 || kind == 5120 ? 1 : kind == 5123 || kind == 5122 ? 2 : 4);
        return value;
    });
}

std::vector<Vec3> Glb::Points(int64_t accessor) const {
    std::vector<float> numbers = Floats(accessor);
    std::vector<Vec3> points;
    points.reserve(numbers.size() / 3);
    for (size_t i = 0; i + 2 < numbers.size(); i += 3) points.push_back(FromGltf(Vec3(numbers[i], numbers[i + 1], numbers[i + 2])));
    return points;
}

std::vector<uint32_t> Glb::Triangles(int64_t accessor) const {
    std::vector<uint32_t> corners = Integers(accessor);
    for (size_t i = 0; i + 2 < corners.size(); i += 3) std::swap(corners[i + 1], corners[i + 2]);
    return corners;
}

}  // namespace engine
