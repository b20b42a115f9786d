#include "view/Start.h"

#include <algorithm>
#include <map>

#include "base/Files.h"
#include "data/Glb.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "view/Material.h"
#include "view/Mesh.h"
#include "view/Particles.h"
#include "view/Renderer.h"
#include "world/World.h"

namespace engine {
namespace {

uint32_t Byte(float share) { return uint32_t(Clamp01(share) * 255 + 0.5f); }

std::shared_ptr<Asset> ReadMesh(const std::string& file, const std::string& part) {
    auto glb = Glb::Open(file);
    const Data& node = glb->NodeWithMesh(part);
    if (node.IsNull()) return nullptr;
    const Data& mesh = glb->json["meshes"][size_t(node["mesh"].Integer())];
    const Data& skin = glb->json["skins"][size_t(node["skin"].Integer(-1))];    // empty when it has none

    auto made = std::make_shared<Mesh>();
    for (const Data& piece : mesh["primitives"].Items()) {
        uint32_t first = uint32_t(made->positions.size());
        const Data& attributes = piece["attributes"];
        auto vectors = [&](const char* name, auto take, size_t width) {
            if (!attributes.Has(name)) return;
            std::vector<float> n = glb->Floats(attributes[name].Integer());
            for (size_t i = 0; i + width <= n.size(); i += width) take(&n[i]);
        };
        auto points = [&](const char* name, std::vector<Vec3>& to) {
            std::vector<Vec3> read = glb->Points(attributes[name].Integer());
            to.insert(to.end(), read.begin(), read.end());
        };
        points("POSITION", made->positions);
        if (attributes.Has("NORMAL")) points("NORMAL", made->normals);
        vectors("TEXCOORD_0", [&](float* v) { made->coordinates.push_back({v[0], 1 - v[1]}); }, 2);
        vectors("COLOR_0", [&](float* v) {    // linear in the file, sRGB in the mesh
            auto srgb = [&](int i) { return Byte(std::sqrt(std::max(v[i], 0.0f))) << (8 * i); };
            made->colours.push_back(srgb(0) | srgb(1) | srgb(2) | Byte(v[3]) << 24);
        }, 4);
        vectors("_SURFACE", [&](float* v) {
            auto byte = [&](int i) { return uint8_t(v[i] <= 1 ? Byte(v[i]) : uint32_t(v[i])); };
            made->surfaces.push_back({byte(0), byte(1), byte(2), byte(3)});
        }, 4);
        if (attributes.Has("JOINTS_0")) {
            auto joints = glb->Integers(attributes["JOINTS_0"].Integer());
            auto weights = glb->Floats(attributes["WEIGHTS_0"].Integer());
            for (size_t i = 0; i + 4 <= joints.size(); i += 4) {
                Mesh::Influence& influence = made->influences.emplace_back();
                int rest = 255;    // the rounding error goes to the largest: otherwise vertices far from 0 fly off
                for (size_t k = 0; k < 4; k++) {
                    influence.bones[k] = uint8_t(joints[i + k]);
                    influence.weights[k] = uint8_t(Byte(weights[i + k]));
                    rest -= influence.weights[k];
                }
                auto strongest = std::max_element(influence.weights.begin(), influence.weights.end());
                *strongest = uint8_t(std::clamp(*strongest + rest, 0, 255));
            }
        }
        auto add = [&](Mesh::Parts& parts, const Data& accessor) {
            for (uint32_t& corner : parts.emplace_back(glb->Triangles(accessor.Integer()))) corner += first;
        };
        add(made->parts, piece["indices"]);
        const auto& levels = piece["extras"]["levels"].Items();
        made->levels.resize(levels.size());
        for (size_t i = 0; i < levels.size(); i++) {
            made->levels[i].strays = float(levels[i]["strays"].Number());
            add(made->levels[i].parts, levels[i]["indices"]);
        }
    }
    std::erase_if(made->levels, [&](const Mesh::Level& level) { return level.parts.size() != made->parts.size(); });
    if (made->normals.size() != made->positions.size()) made->FindNormals();
    if (!skin.IsNull()) {
        for (const Data& joint : skin["joints"].Items())
            made->bones.push_back(glb->json["nodes"][size_t(joint.Integer())]["name"].Text());
        std::vector<float> matrices = glb->Floats(skin["inverseBindMatrices"].Integer());
        for (size_t i = 0; i + 16 <= matrices.size(); i += 16) {
            Mat4 m;
            std::copy(&matrices[i], &matrices[i] + 16, &m[0][0]);
            made->toBones.push_back(FromGltf(m));
        }
    }
    return made;
}

std::shared_ptr<Asset> ReadMaterial(const std::string& file, const std::string&) {
    auto material = std::make_shared<Material>();
    ReadFields(InfoOf<Material>(), ParseJson(ReadFile(file)), material.get());
    return material;
}

// All who load the same file get the same render target, so that one camera's picture shows elsewhere.
std::shared_ptr<Asset> ReadTarget(const std::string& file, const std::string&) {
    static std::map<std::string, std::weak_ptr<RenderTarget>> open;
    auto& known = open[file];
    auto target = known.lock();
    if (target) return target;
    Data said = ParseJson(ReadFile(file));
    known = target = std::make_shared<RenderTarget>(int(said["width"].Integer(512)), int(said["height"].Integer(512)));
    return target;
}

}  // namespace

void StartView() {
    resources.Reads<Mesh>(".glb", ReadMesh);
    for (const char* extension : {".png", ".jpg"})
        resources.ReadsBytes<Texture>(extension, [](std::string bytes) { return Texture::FromFile(bytes); });
    resources.Reads<RenderTarget>(".target.json", ReadTarget);
    resources.Reads<Texture>(".target.json", ReadTarget);
    resources.Reads<Material>(".material.json", ReadMaterial);
    world.At(Moment::BeforeRender, [] { ParticleSystem::AdvanceAll(); });
    world.At(Moment::Render, [] { renderer.Frame(); });
}

}  // namespace engine
