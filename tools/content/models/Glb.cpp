#include "data/Glb.h"

#include <algorithm>
#include <cmath>
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtx/matrix_decompose.hpp>
#include <numeric>
#include <set>

#include "base/Error.h"
#include "data/Json.h"
#include "models/BuildModel.h"
#include "models/Model.h"

namespace content {
namespace {

// Appends numbers to the buffer, and their accessors to the JSON.
class Writer {
public:
    Data json;
    std::string buffer;

    Writer() {
        json.Set("asset", Data::Map{{"version", "2.0"}});
        for (const char* list : {"nodes", "meshes", "accessors", "bufferViews"}) json.Set(list, Data::List());
    }
    Writer(Data json, std::string_view buffer) : json(std::move(json)), buffer(buffer) {}    // continues an existing file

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

class ModelWriter {
public:
    explicit ModelWriter(const Model& model) : model(model), skeleton(model.skeleton) {}

    std::string Write() {
        if (!skeleton.joints.empty()) AddJoints();
        std::set<std::string> known;
        for (const BuiltMesh& mesh : model.meshes)
            if (known.insert(mesh.name).second) AddMesh(mesh.name);
        if (!materials.empty()) {
            Data::List list;
            for (const std::string& name : materials) list.push_back(Data::Map{{"name", name}});
            out.json.Set("materials", list);
        }
        if (!model.clips.empty()) {
            Data::List animations;
            for (const BuiltClip& clip : model.clips) animations.push_back(AnimationOf(clip));
            out.json.Set("animations", animations);
        }
        out.json.Set("scenes", Data::List{Data::Map{{"nodes", roots}}});
        out.json.Set("scene", 0);
        if (!model.voice.empty()) out.json.Set("extras", Data::Map{{"voice", model.voice}});
        return out.Finish();
    }

private:
    Local AtStart(size_t joint) const {
        Local place = skeleton.FromParent(int(joint));
        if (skeleton.joints[joint].hidden) place.size = Vec3(0);
        return place;
    }

    // Must come first, so that joints and nodes have the same numbers.
    void AddJoints() {
        Data::List all;
        std::vector<float> inverse;
        for (size_t i = 0; i < skeleton.joints.size(); i++) {
            Local rest = AtStart(i);
            Data::List children;
            for (size_t c = 0; c < skeleton.joints.size(); c++)
                if (skeleton.joints[c].parent == int(i)) children.push_back(int64_t(c));
            Data node(Data::Map{{"name", skeleton.joints[i].called}, {"translation", List(FromGltf(rest.at))},
                                {"rotation", List(FromGltf(rest.turn))}, {"scale", List(rest.size)}});
            if (!children.empty()) node.Set("children", children);
            out.json.Find("nodes")->Add(node);
            if (skeleton.joints[i].parent < 0) roots.push_back(int64_t(i));

            Mat4 toJoint = FromGltf(glm::inverse(skeleton.Rest(int(i))));
            inverse.insert(inverse.end(), &toJoint[0][0], &toJoint[0][0] + 16);
            all.push_back(int64_t(i));
        }
        out.json.Set("skins", Data::List{Data::Map{{"joints", all},
                                                   {"inverseBindMatrices", out.Numbers(inverse, "MAT4", 16, 5126)}}});
    }

    // Adds a node with a mesh, which has a primitive for each material.
    void AddMesh(const std::string& name) {
        Data::List pieces;
        bool hidden = false;
        for (const BuiltMesh& mesh : model.meshes) {
            if (mesh.name != name) continue;
            hidden |= mesh.hidden;
            pieces.push_back(PieceOf(mesh));
        }
        out.json.Find("meshes")->Add(Data::Map{{"name", name}, {"primitives", pieces}});
        Data node(Data::Map{{"name", name}, {"mesh", int64_t(out.json["meshes"].Size()) - 1}});
        if (!skeleton.joints.empty()) node.Set("skin", 0);
        if (hidden) node.Set("extras", Data::Map{{"hidden", true}});
        roots.push_back(int64_t(out.json["nodes"].Size()));
        out.json.Find("nodes")->Add(node);
    }

    Data PieceOf(const BuiltMesh& mesh) {
        Data piece(Data::Map{{"attributes", AttributesOf(mesh)}, {"indices", Triangles(mesh.triangles)}});
        Data::List levels;
        for (const auto& [strays, triangles] : mesh.levels)
            levels.push_back(Data::Map{{"strays", double(strays)}, {"indices", Triangles(triangles)}});
        piece.Set("extras", Data::Map{{"levels", levels}});
        if (!mesh.material.empty()) {
            auto known = std::find(materials.begin(), materials.end(), mesh.material);
            piece.Set("material", int64_t(known - materials.begin()));
            if (known == materials.end()) materials.push_back(mesh.material);
        }
        return piece;
    }

    int Triangles(std::vector<uint32_t> corners) {
        for (size_t i = 0; i + 2 < corners.size(); i += 3) std::swap(corners[i + 1], corners[i + 2]);
        if (std::ranges::all_of(corners, [](uint32_t corner) { return corner <= 65535; }))    // nearly always
            return out.Numbers(std::vector<uint16_t>(corners.begin(), corners.end()), "SCALAR", 1, 5123);
        return out.Numbers(corners, "SCALAR", 1, 5125);
    }

    Data AttributesOf(const BuiltMesh& mesh) {
        std::vector<float> positions, normals, coordinates;
        std::vector<uint16_t> colours;
        std::vector<uint8_t> surfaces, joints, weights;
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
            weights.insert(weights.end(), {uint8_t(255 - byte(c.second)), byte(c.second), 0, 0});
        }
        Data attributes(Data::Map{{"POSITION", out.Numbers(positions, "VEC3", 3, 5126, false, true)},
                                  {"NORMAL", out.Numbers(normals, "VEC3", 3, 5126)},
                                  {"COLOR_0", out.Numbers(colours, "VEC4", 4, 5123, true)},
                                  {"_SURFACE", out.Numbers(surfaces, "VEC4", 4, 5121, true)}});
        if (!mesh.material.empty()) attributes.Set("TEXCOORD_0", out.Numbers(coordinates, "VEC2", 2, 5126));
        if (!skeleton.joints.empty()) {
            attributes.Set("JOINTS_0", out.Numbers(joints, "VEC4", 4, 5121));
            attributes.Set("WEIGHTS_0", out.Numbers(weights, "VEC4", 4, 5121, true));
        }
        return attributes;
    }

    // Writes rotations in 16 bits a number, which is exact to 0.01 degrees.
    int Turns(const std::vector<float>& numbers) {
        std::vector<int16_t> small;
        for (float number : numbers) small.push_back(int16_t(std::lround(std::clamp(number, -1.0f, 1.0f) * 32767)));
        return out.Numbers(small, "VEC4", 4, 5122, true);
    }

    // Only joints that move have a channel. Those that are hidden for a while, such as an open mouth, switch and never shrink.
    Data AnimationOf(const BuiltClip& clip) {
        Data::List samplers, channels;
        int times = out.Numbers(clip.times, "SCALAR", 1, 5126, false, true);
        for (size_t j = 0; j < clip.joints.size(); j++) {
            const auto& keys = clip.joints[j];
            Local rest = AtStart(j);
            auto channel = [&](const char* path, auto value, auto isStill) {
                if (std::all_of(keys.begin(), keys.end(), isStill)) return;
                constexpr int width = decltype(value(keys[0]))::length();
                std::vector<float> numbers;
                for (const Local& key : keys)
                    for (int i = 0; i < width; i++) numbers.push_back(value(key)[i]);
                const int output = width == 4 ? Turns(numbers) : out.Numbers(numbers, "VEC3", 3, 5126);
                samplers.push_back(Data::Map{{"input", times}, {"output", output}});
                if (std::ranges::any_of(keys, [](const Local& key) { return key.size == Vec3(0); }))
                    samplers.back().Set("interpolation", "STEP");
                channels.push_back(Data::Map{{"sampler", int64_t(samplers.size()) - 1},
                                             {"target", Data::Map{{"node", int64_t(j)}, {"path", path}}}});
            };
            channel("translation", [](const auto& k) { return FromGltf(k.at); },
                    [&](const auto& k) { return glm::distance(k.at, rest.at) < 1e-4f; });
            channel("rotation", [](const auto& k) { return FromGltf(k.turn); },
                    [&](const auto& k) { return std::abs(glm::dot(k.turn, rest.turn)) > 1 - 1e-6f; });
            channel("scale", [](const auto& k) { return k.size; },
                    [&](const auto& k) { return glm::distance(k.size, rest.size) < 1e-4f; });
        }
        Data::List calls;
        for (const auto& call : clip.calls)
            calls.push_back(Data::Map{{"time", double(call.time)}, {"method", call.method}, {"text", call.text}});
        Data animation(Data::Map{{"name", clip.name}, {"samplers", samplers}, {"channels", channels}});
        animation.Set("extras", Data::Map{{"length", double(clip.times.back())}, {"calls", calls}, {"pace", double(clip.pace)}});
        return animation;
    }

    const Model& model;
    const Skeleton& skeleton;
    Writer out;
    Data::List roots;
    std::vector<std::string> materials;
};

// --- Files of other programs ---

// Replaces the matrix of a node by translation, rotation and scale.
void TakeApart(Data& node) {
    if (!node.Has("matrix")) return;
    Mat4 matrix(1);
    for (int i = 0; i < 16; i++) matrix[i / 4][i % 4] = float(node["matrix"][size_t(i)].Number());
    Vec3 size, at, skew;
    Quat turn;
    Vec4 view;
    if (!glm::decompose(matrix, size, turn, at, skew, view) || glm::length(skew) > 1e-3f)
        throw FormatException(node["name"].Text() + " is sheared: apply its transformation before the export");
    node.Remove("matrix");
    node.Set("translation", List(at));
    node.Set("rotation", List(turn));
    node.Set("scale", List(size));
}

// Adds the vertex colours and indices that a file may leave out.
void Complete(Data& piece, const Glb& read, bool isOurs, Writer& out) {
    if (piece["mode"].Integer(4) != 4) throw FormatException("it has points, lines or strips: export triangles");
    Data attributes = piece["attributes"];
    size_t count = read.Points(attributes["POSITION"].Integer(-1)).size();
    for (const auto& [name, number] : attributes.Members()) {
        const Data& accessor = read.json["accessors"][size_t(number.Integer(-1))];
        if (accessor.Has("sparse")) throw FormatException(name + " is a sparse accessor: export it without sparse accessors");
        if (accessor["count"].Integer() != int64_t(count) || !count)
            throw FormatException(name + " and POSITION have different counts");
    }

    const Data& material = read.json["materials"][size_t(piece["material"].Integer(-1))];
    const Data& look = material["pbrMetallicRoughness"];
    if (!isOurs && look.Has("baseColorTexture"))
        throw FormatException(material["name"].Text() +
                              " shows a picture: that takes a .material.yaml, and its path as the name");
    std::vector<float> given, colours;
    if (attributes.Has("COLOR_0")) given = read.Floats(attributes["COLOR_0"].Integer());
    for (size_t corner = 0, width = given.size() / count; corner < count; corner++)
        for (size_t c = 0; c < 4; c++)
            colours.push_back((c < width ? given[corner * width + c] : 1) *
                              (isOurs ? 1 : float(look["baseColorFactor"][c].Number(1))));
    attributes.Set("COLOR_0", out.Numbers(colours, "VEC4", 4, 5126));
    piece.Set("attributes", attributes);
    if (!isOurs) piece.Remove("material");

    std::vector<uint32_t> corners(count);
    std::iota(corners.begin(), corners.end(), 0);
    if (piece.Has("indices")) corners = read.Integers(piece["indices"].Integer());
    else piece.Set("indices", out.Numbers(corners, "SCALAR", 1, 5125));
    if (corners.size() % 3 || std::ranges::any_of(corners, [&](uint32_t corner) { return corner >= count; }))
        throw FormatException("a triangle has a missing vertex");
}

// Throws if a shape key has an effect, or a clip has sparse accessors: the game has neither.
void CheckShapesAndClips(const Glb& read) {
    const Data& json = read.json;
    for (const char* list : {"meshes", "nodes"})
        for (const Data& changed : json[list].Items())
            for (const Data& weight : changed["weights"].Items())
                if (weight.Number() != 0)
                    throw FormatException("a shape key changes " + changed["name"].Text() + ": apply it before the export");
    for (const Data& clip : json["animations"].Items())
        for (const Data& channel : clip["channels"].Items()) {
            const std::string& name = clip["name"].Text();
            const Data& sampler = clip["samplers"][size_t(channel["sampler"].Integer(-1))];
            for (const char* list : {"input", "output"})
                if (json["accessors"][size_t(sampler[list].Integer(-1))].Has("sparse"))
                    throw FormatException("the clip " + name + " has a sparse accessor: export it without sparse accessors");
            if (channel["target"]["path"].Text() != "weights") continue;
            for (float weight : read.Floats(sampler["output"].Integer(-1)))
                if (weight != 0) throw FormatException("the clip " + name + " moves a shape key: move bones instead");
        }
}

}  // namespace

std::string TidyGlb(const std::string& bytes, const std::function<bool(const std::string& name)>& isMaterial) {
    const engine::Glb read(bytes);
    const Data& json = read.json;
    for (const Data& needed : json["extensionsRequired"].Items())
        if (needed.Text() != "KHR_mesh_quantization") throw FormatException("it needs " + needed.Text() + ": export it without");
    if (!json["scenes"][size_t(json["scene"].Integer())]["nodes"].Size()) throw FormatException("its scene is empty");
    for (const Data& skin : json["skins"].Items())
        if (size_t bones = skin["joints"].Size();
            bones > 256 || !skin.Has("inverseBindMatrices") ||
            read.Floats(skin["inverseBindMatrices"].Integer()).size() != bones * 16)
            throw FormatException("a skin needs inverse bind matrices, and at most 256 joints");

    Writer out(json, read.buffer);
    std::set<std::string> names;    // unique, because the game finds meshes by name
    for (Data& node : out.json.Set("nodes", json["nodes"]).Items()) {
        std::string name = node["name"].Text();
        while (name.empty() || !names.insert(name).second) name += "+";
        node.Set("name", name);
        TakeApart(node);
    }
    CheckShapesAndClips(read);
    for (Data& mesh : out.json.Set("meshes", json["meshes"]).Items())
        for (Data& piece : mesh.Set("primitives", mesh["primitives"]).Items())
            Complete(piece, read, isMaterial(json["materials"][size_t(piece["material"].Integer(-1))]["name"].Text()), out);
    return out.Finish();
}

std::string Model::Glb() const { return ModelWriter(*this).Write(); }

}  // namespace content
