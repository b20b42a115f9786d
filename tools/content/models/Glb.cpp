#include "data/Glb.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "data/Json.h"
#include "models/Model.h"

namespace content {
namespace {

// Collects numbers in the buffer and says in the JSON what they are.
class Writer {
public:
    Data json;
    std::string buffer;

    Writer() {
        json.Set("asset", Data::Map{{"version", "2.0"}});
        for (const char* list : {"nodes", "meshes", "accessors", "bufferViews"}) json.Set(list, Data::List());
    }

    template <class Number>
    int Numbers(const std::vector<Number>& numbers, const char* type, int width, int kind, bool shares = false,
                bool bounds = false) {
        while (buffer.size() % 4) buffer += '\0';
        Data::Map view{{"buffer", 0},
                       {"byteOffset", int64_t(buffer.size())},
                       {"byteLength", int64_t(numbers.size() * sizeof(Number))}};
        buffer.append(reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(Number));
        json.Find("bufferViews")->Add(view);
        Data accessor(Data::Map{{"bufferView", int64_t(json["bufferViews"].Size()) - 1},
                                {"componentType", kind},
                                {"count", int64_t(numbers.size()) / width},
                                {"type", type}});
        if (shares) accessor.Set("normalized", true);
        if (bounds) {
            Data::List low, high;
            for (int c = 0; c < width; c++) {
                double least = 1e30, most = -1e30;
                for (size_t i = size_t(c); i < numbers.size(); i += size_t(width))
                    least = std::min(least, double(numbers[i])), most = std::max(most, double(numbers[i]));
                low.push_back(least), high.push_back(most);
            }
            accessor.Set("min", low);
            accessor.Set("max", high);
        }
        json.Find("accessors")->Add(accessor);
        return int(json["accessors"].Size()) - 1;
    }

    std::string Finish() {
        while (buffer.size() % 4) buffer += '\0';
        json.Set("buffers", Data::List{Data::Map{{"byteLength", int64_t(buffer.size())}}});
        std::string text = WriteJson(json);
        while (text.size() % 4) text += ' ';
        auto word = [](size_t v) { uint32_t w = uint32_t(v); return std::string(reinterpret_cast<char*>(&w), 4); };
        return "glTF" + word(2) + word(12 + 8 + text.size() + 8 + buffer.size()) + word(text.size()) + "JSON" + text +
               word(buffer.size()) + std::string("BIN\0", 4) + buffer;
    }
};

Data List(Vec3 v) { return Data::List{double(v.x), double(v.y), double(v.z)}; }
Data List(Quat q) { return Data::List{double(q.x), double(q.y), double(q.z), double(q.w)}; }

struct Local { Vec3 at; Quat turn; Vec3 size; };

Local LocalRest(const Skeleton& skeleton, int joint) {
    const Joint& j = skeleton.joints[size_t(joint)];
    Vec3 size = j.hidden ? Vec3(0) : j.size;
    if (j.parent < 0) return {j.at, j.turn, size};
    Mat4 parent = skeleton.Rest(j.parent);
    return {Vec3(glm::inverse(parent) * Vec4(j.at, 1)), glm::inverse(skeleton.joints[size_t(j.parent)].turn) * j.turn,
            size};
}

}  // namespace

std::string Model::Glb() const {
    Writer out;
    Data::List roots;

    // Joints first: a node's number is its joint's.
    for (size_t i = 0; i < skeleton.joints.size(); i++) {
        Local rest = LocalRest(skeleton, int(i));
        Data::List children;
        for (size_t c = 0; c < skeleton.joints.size(); c++)
            if (skeleton.joints[c].parent == int(i)) children.push_back(int64_t(c));
        Data node(Data::Map{{"name", skeleton.joints[i].called}, {"translation", List(FromGltf(rest.at))},
                            {"rotation", List(FromGltf(rest.turn))}, {"scale", List(rest.size)}});
        if (!children.empty()) node.Set("children", children);
        out.json.Find("nodes")->Add(node);
        if (skeleton.joints[i].parent < 0) roots.push_back(int64_t(i));
    }
    if (!skeleton.joints.empty()) {
        std::vector<float> inverse;
        Data::List joints;
        Mat4 mirror(1);
        mirror[0][0] = -1;
        for (size_t i = 0; i < skeleton.joints.size(); i++) {
            Mat4 m = mirror * glm::inverse(skeleton.Rest(int(i))) * mirror;
            inverse.insert(inverse.end(), &m[0][0], &m[0][0] + 16);
            joints.push_back(int64_t(i));
        }
        out.json.Set("skins", Data::List{Data::Map{{"joints", joints},
                                                   {"inverseBindMatrices", out.Numbers(inverse, "MAT4", 16, 5126)}}});
    }

    std::vector<std::string> materials;
    std::vector<std::string> names;
    for (const BuiltMesh& mesh : meshes)
        if (std::find(names.begin(), names.end(), mesh.name) == names.end()) names.push_back(mesh.name);
    for (const std::string& name : names) {
        Data::List primitives;
        bool hidden = false;
        for (const BuiltMesh& mesh : meshes) {
            if (mesh.name != name) continue;
            hidden |= mesh.hidden;
            std::vector<float> positions, normals, coordinates, weights;
            std::vector<uint16_t> colours;
            std::vector<uint8_t> surfaces, joints;
            for (const BuiltCorner& c : mesh.corners) {
                Vec3 at = FromGltf(c.at), normal = FromGltf(Normalized(c.normal));
                positions.insert(positions.end(), {at.x, at.y, at.z});
                normals.insert(normals.end(), {normal.x, normal.y, normal.z});
                coordinates.insert(coordinates.end(), {c.coordinate.x, 1 - c.coordinate.y});
                auto linear = [](float v) { return uint16_t(std::lround(v * v * 65535)); };
                colours.insert(colours.end(), {linear(c.colour.r), linear(c.colour.g), linear(c.colour.b),
                                               uint16_t(std::lround(c.colour.a * 65535))});
                auto byte = [](float v) { return uint8_t(std::lround(Clamp01(v) * 255)); };
                surfaces.insert(surfaces.end(), {byte(c.occlusion), byte(c.gloss), byte(c.glow), byte(c.rim)});
                joints.insert(joints.end(), {uint8_t(c.joints[0]), uint8_t(c.second > 0 ? c.joints[1] : 0), 0, 0});
                weights.insert(weights.end(), {1 - c.second, c.second, 0, 0});
            }
            auto numbers = [&](std::vector<uint32_t> triangles) {
                for (size_t i = 0; i + 2 < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
                return out.Numbers(triangles, "SCALAR", 1, 5125);
            };
            Data attributes(Data::Map{{"POSITION", out.Numbers(positions, "VEC3", 3, 5126, false, true)},
                                      {"NORMAL", out.Numbers(normals, "VEC3", 3, 5126)},
                                      {"COLOR_0", out.Numbers(colours, "VEC4", 4, 5123, true)},
                                      {"_SURFACE", out.Numbers(surfaces, "VEC4", 4, 5121, true)}});
            if (!mesh.material.empty()) attributes.Set("TEXCOORD_0", out.Numbers(coordinates, "VEC2", 2, 5126));
            if (!skeleton.joints.empty()) {
                attributes.Set("JOINTS_0", out.Numbers(joints, "VEC4", 4, 5121));
                attributes.Set("WEIGHTS_0", out.Numbers(weights, "VEC4", 4, 5126));
            }
            Data primitive(Data::Map{{"attributes", attributes}, {"indices", numbers(mesh.triangles)}});
            Data::List levels;
            for (const auto& [strays, triangles] : mesh.levels)
                levels.push_back(Data::Map{{"strays", double(strays)}, {"indices", numbers(triangles)}});
            primitive.Set("extras", Data::Map{{"levels", levels}});
            if (!mesh.material.empty()) {
                auto known = std::find(materials.begin(), materials.end(), mesh.material);
                primitive.Set("material", int64_t(known - materials.begin()));
                if (known == materials.end()) materials.push_back(mesh.material);
            }
            primitives.push_back(primitive);
        }
        out.json.Find("meshes")->Add(Data::Map{{"name", name}, {"primitives", primitives}});
        Data node(Data::Map{{"name", name}, {"mesh", int64_t(out.json["meshes"].Size()) - 1}});
        if (!skeleton.joints.empty()) node.Set("skin", 0);
        if (hidden) node.Set("extras", Data::Map{{"hidden", true}});
        roots.push_back(int64_t(out.json["nodes"].Size()));
        out.json.Find("nodes")->Add(node);
    }
    if (!materials.empty()) {
        Data::List list;
        for (const std::string& name : materials) list.push_back(Data::Map{{"name", name}});
        out.json.Set("materials", list);
    }

    if (!clips.empty()) {
        Data::List animations;
        for (const BuiltClip& clip : clips) {
            Data::List samplers, channels;
            int times = out.Numbers(clip.times, "SCALAR", 1, 5126, false, true);
            for (size_t j = 0; j < clip.joints.size(); j++) {
                const auto& keys = clip.joints[j];
                Local rest = LocalRest(skeleton, int(j));
                auto channel = [&](const char* path, auto take, int width, auto still) {
                    if (std::all_of(keys.begin(), keys.end(), still)) return;
                    std::vector<float> values;
                    for (const auto& key : keys) take(values, key);
                    samplers.push_back(Data::Map{
                        {"input", times}, {"output", out.Numbers(values, width == 3 ? "VEC3" : "VEC4", width, 5126)}});
                    channels.push_back(Data::Map{{"sampler", int64_t(samplers.size()) - 1},
                                                 {"target", Data::Map{{"node", int64_t(j)}, {"path", path}}}});
                };
                channel(
                    "translation",
                    [](auto& v, const auto& k) {
                        Vec3 p = FromGltf(k.at);
                        v.insert(v.end(), {p.x, p.y, p.z});
                    },
                    3, [&](const auto& k) { return glm::distance(k.at, rest.at) < 1e-4f; });
                channel(
                    "rotation",
                    [](auto& v, const auto& k) {
                        Quat q = FromGltf(k.turn);
                        v.insert(v.end(), {q.x, q.y, q.z, q.w});
                    },
                    4, [&](const auto& k) { return std::abs(glm::dot(k.turn, rest.turn)) > 1 - 1e-6f; });
                channel("scale", [](auto& v, const auto& k) { v.insert(v.end(), {k.size.x, k.size.y, k.size.z}); }, 3,
                        [&](const auto& k) { return glm::distance(k.size, rest.size) < 1e-4f; });
            }
            Data::List calls;
            for (const auto& call : clip.calls)
                calls.push_back(Data::Map{{"time", double(call.time)}, {"method", call.method}, {"text", call.text}});
            Data animation(Data::Map{{"name", clip.name}, {"samplers", samplers}, {"channels", channels}});
            animation.Set("extras", Data::Map{{"length", double(clip.times.back())}, {"calls", calls}});
            animations.push_back(animation);
        }
        out.json.Set("animations", animations);
    }
    out.json.Set("scenes", Data::List{Data::Map{{"nodes", roots}}});
    out.json.Set("scene", 0);
    return out.Finish();
}

}  // namespace content
