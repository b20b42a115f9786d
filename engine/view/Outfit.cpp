/*
 * Joins several skinned meshes into one that follows a single body. Tailor first lists the body's
 * active objects by name. Add() then appends one piece at a time: it maps the piece's bones to
 * joined bones, copies the vertices, and shifts the bone and vertex indices to their new places.
 * Wear() runs this for each usable piece and hands mesh, bones and materials to the renderer
 * together, because they refer to each other by index.
 */
#include "view/Outfit.h"

#include <algorithm>
#include <unordered_map>

#include "base/Log.h"

namespace engine {
namespace {

class Tailor {
public:
    explicit Tailor(Object& body) : body(body) {
        auto note = [this](auto& self, Object& part) -> void {
            // An inactive object hides everything below it from the search for bones.
            if (!part.IsActive()) return;
            byName.emplace(part.name, &part);    // the first of a name counts
            for (const auto& child : part.Children()) self(self, *child);
        };
        note(note, body);
    }

    void Add(const SkinnedMeshRenderer& piece) {
        const Mesh& from = *piece.mesh;
        // Must be read before the lists grow: `first` is the offset for all indices of this piece.
        size_t first = made->positions.size(), size = from.positions.size();
        std::vector<uint8_t> numbers;    // index of each of the piece's bones in the joined mesh
        for (size_t i = 0; i < from.bones.size(); i++) numbers.push_back(BoneOf(piece, i));

        auto append = [&](auto& to, const auto& list, auto otherwise) {
            to.insert(to.end(), list.begin(), list.end());
            // Fills up a short or empty list, so that all lists stay as long as `positions`. With
            // 100 vertices joined and a piece of 40 without colours, `colours` grows from 100 to
            // 140 with white.
            to.resize(first + size, otherwise);
        };
        append(made->positions, from.positions, Vec3(0));
        append(made->normals, from.normals, Vec3(0, 1, 0));
        append(made->coordinates, from.coordinates, Vec2(0));
        append(made->colours, from.colours, 0xFFFFFFFFu);
        append(made->surfaces, from.surfaces, Mesh::Surface());
        append(made->influences, from.influences, Mesh::Influence());
        // Bone indices still count within the piece; `numbers` translates them. An index beyond
        // the piece's bones becomes 0.
        for (size_t i = first; i < first + size; i++)
            for (uint8_t& bone : made->influences[i].bones) bone = bone < numbers.size() ? numbers[bone] : 0;
        auto sew = [first](Mesh::Parts& to, const Mesh::Parts& parts) {
            for (const auto& part : parts)
                for (uint32_t& corner : to.emplace_back(part)) corner += uint32_t(first);
        };
        sew(made->parts, from.parts);
        // The joined mesh has only as many levels as the piece with the fewest, since each level
        // needs triangles from every piece. Pieces with 3 and 2 levels give 2.
        if (first == 0 || from.levels.size() < made->levels.size()) made->levels.resize(from.levels.size());
        for (size_t i = 0; i < made->levels.size(); i++) {
            // The largest deviation counts, so a coarse level is not chosen while it would still
            // show on one of the pieces.
            made->levels[i].strays = std::max(made->levels[i].strays, from.levels[i].strays);
            sew(made->levels[i].parts, from.levels[i].parts);
        }
        for (size_t i = 0; i < from.parts.size(); i++) {
            // Adds one entry per part, to keep materials and parts in step. The last material
            // serves all further parts: 3 parts with 2 materials use 0, 1, 1.
            materials.push_back(piece.materials.empty() ? nullptr
                                                        : piece.materials[std::min(i, piece.materials.size() - 1)]);
        }
    }

    std::shared_ptr<Mesh> made = std::make_shared<Mesh>();
    std::vector<Ref<Object>> bones;
    std::vector<std::shared_ptr<Material>> materials;

private:
    Object* Find(const std::string& name) const {
        auto known = byName.find(name);
        return known == byName.end() ? nullptr : known->second;
    }

    uint8_t BoneOf(const SkinnedMeshRenderer& piece, size_t number) {
        const std::string& name = piece.mesh->bones[number];
        Mat4 toBone = piece.mesh->toBones[number];
        Object* bone = Find(name);
        if (!bone) {
            engineLog.Warning(fmt::format("{} has no bone {} for {}", body.name, name, piece.object->name));
            const Object* missing = number < piece.Bones().size() ? piece.Bones()[number].Get() : nullptr;
            // Climbs from the missing bone through the piece's own skeleton until the body has a
            // bone of that name. If there is none, the body's root takes over with an identity
            // matrix.
            const Object* above = missing;
            while (above && !(bone = Find(above->name))) above = above->Parent();
            // Keeps the missing bone's offset from the bone that replaces it.
            toBone = above ? glm::inverse(above->Matrix()) * missing->Matrix() * toBone : Mat4(1);
            if (!bone) bone = &body;
        }
        // Pieces made for the same skeleton share its bones.
        for (size_t i = 0; i < bones.size(); i++)
            if (bones[i].Get() == bone && made->toBones[i] == toBone) return uint8_t(i);
        // Vertices store bone indices as bytes, so 255 is the highest possible index.
        if (bones.size() == 256) throw InvalidOperationException("an outfit may have at most 256 bones");
        bones.push_back(bone);
        made->bones.push_back(bone->name);
        made->toBones.push_back(toBone);
        return uint8_t(bones.size() - 1);
    }

    Object& body;
    std::unordered_map<std::string, Object*> byName;
};

}  // namespace

void Wear(SkinnedMeshRenderer& worn, const std::vector<Ref<SkinnedMeshRenderer>>& pieces, Object& body) {
    Tailor tailor(body);
    for (const auto& piece : pieces)
        if (piece && piece->mesh) tailor.Add(*piece);
    // The renderer changes only after all pieces are joined. If Add() throws, it keeps its old
    // outfit.
    worn.mesh = tailor.made;
    worn.bones = tailor.bones;
    worn.materials = tailor.materials;
}

}  // namespace engine
