#include "scenes/GlbTemplate.h"

#include "base/Error.h"
#include "base/Value.h"

namespace content {

Data TemplateOfGlb(const Glb& glb, const std::string& path) {
    const auto& nodes = glb.json["nodes"].Items();
    Data::List objects{Data::Map{{"name", path.substr(path.rfind('/') + 1)}}};
    std::vector<int64_t> numbers(nodes.size(), -1);    // object numbers by node

    auto add = [&](auto& self, size_t node, int64_t parent) -> void {
        if (node >= nodes.size() || numbers[node] >= 0) throw FormatException("its nodes do not form a tree");
        const Data& said = nodes[node];
        Data object(Data::Map{{"name", said["name"]}, {"parent", parent}});
        const Data& at = said["translation"];
        const Data& turn = said["rotation"];
        if (at.Size() == 3) object.Set("at", Codec<Vec3>::Write(FromGltf(Vec3(at[0].Number(), at[1].Number(), at[2].Number()))));
        if (turn.Size() == 4) {
            Quat q = FromGltf(Quat(float(turn[3].Number()), float(turn[0].Number()), float(turn[1].Number()), float(turn[2].Number())));
            object.Set("rotation", Codec<Vec4>::Write(Vec4(q.x, q.y, q.z, q.w)));
        }
        if (said["scale"].Size() == 3) object.Set("size", said["scale"]);
        if (said["extras"]["hidden"].Bool()) object.Set("active", false);
        numbers[node] = int64_t(objects.size());
        objects.push_back(object);
        for (const Data& child : said["children"].Items()) self(self, size_t(child.Integer()), numbers[node]);
    };
    for (const Data& root : glb.json["scenes"][size_t(glb.json["scene"].Integer())]["nodes"].Items()) add(add, size_t(root.Integer()), 0);

    for (size_t i = 0; i < nodes.size(); i++) {
        if (!nodes[i].Has("mesh") || numbers[i] < 0) continue;
        bool skinned = nodes[i].Has("skin");
        Data::Map fields{{"mesh", path + "#" + nodes[i]["name"].Text()}};
        Data::List materials;
        for (const Data& piece : glb.json["meshes"][size_t(nodes[i]["mesh"].Integer())]["primitives"].Items())
            materials.push_back(piece.Has("material") ? glb.json["materials"][size_t(piece["material"].Integer())]["name"] : Data());
        if (!materials.empty() && !(materials.size() == 1 && materials[0].IsNull())) fields.emplace_back("materials", materials);
        if (skinned) {
            Data::List ofFigures{Data::Map{{"type", "ContactBlob"}}};    // the shadow under a figure
            if (glb.json["animations"].Size()) {
                const Data& voice = glb.json["extras"]["voice"];
                ofFigures.push_back(Data::Map{{"type", "Lively"}, {"fields", Data::Map{{"voice", voice.Text()}}}});
                ofFigures.push_back(Data::Map{{"type", "Gait"}});
            }
            objects[0].Set("components", ofFigures);
            Data::List bones;
            for (const Data& joint : glb.json["skins"][size_t(nodes[i]["skin"].Integer())]["joints"].Items()) {
                bones.push_back(Data::List{numbers.at(size_t(joint.Integer()))});
                if (bones.back()[0].Integer() < 0) throw FormatException("a joint is not in its scene");
            }
            fields.emplace_back("bones", bones);
        }
        const Data::Map shown{{"type", skinned ? "SkinnedMeshRenderer" : "MeshRenderer"}, {"fields", fields}};
        objects[size_t(numbers[i])].Set("components", Data::List{shown});
    }
    return Data::Map{{"objects", objects}};
}

}  // namespace content
