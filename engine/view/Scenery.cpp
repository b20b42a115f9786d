#include "view/Scenery.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {

void Scenery::Add(MeshRenderer& thing) {
    auto free = std::find_if(pieces.begin(), pieces.end(), [](const Piece& piece) { return !piece.thing; });
    if (free == pieces.end()) free = pieces.emplace(pieces.end());
    Piece& piece = *free;
    thing.standing.piece = int(free - pieces.begin());
    piece.thing = &thing;

    const Mat4& place = thing.object->Matrix();
    glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));    // keeps normals upright on stretched things
    piece.corners = CornersOf(*thing.mesh);
    for (Corner& corner : piece.corners) {
        corner.position = Vec3(place * Vec4(corner.position, 1));
        corner.normal = Normalized(turn * corner.normal);
    }
    bool mirrored = glm::determinant(glm::mat3(place)) < 0;
    piece.triangles.clear();
    for (int level = 0; level <= int(thing.mesh->levels.size()); level++) {
        auto& triangles = piece.triangles.emplace_back();
        for (const auto& part : thing.mesh->PartsOf(level)) triangles.insert(triangles.end(), part.begin(), part.end());
        for (size_t i = 0; mirrored && i + 2 < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
    }
    changed = true;
}

void Scenery::Remove(MeshRenderer& thing) {
    pieces[size_t(thing.standing.piece)] = {};
    thing.standing.piece = -1;
}

void Scenery::Upload() {
    std::vector<Corner> all;
    for (Piece& piece : pieces) {
        piece.first = uint32_t(all.size());
        all.insert(all.end(), piece.corners.begin(), piece.corners.end());
    }
    if (!buffers) buffers = std::make_unique<CornerBuffers>();
    buffers->SetCorners(all);
    shown.clear();
    changed = false;
}

void Scenery::Draw(std::span<const int> wanted) {
    if (wanted.empty()) return;
    if (changed) Upload();
    auto withLevel = [this](int number) { return std::pair(number, pieces[size_t(number)].thing->standing.level); };
    if (!std::ranges::equal(wanted, shown, {}, withLevel)) {
        shown.clear();
        std::ranges::transform(wanted, std::back_inserter(shown), withLevel);
        triangles.clear();
        for (auto [number, level] : shown) {
            const Piece& piece = pieces[size_t(number)];
            for (uint32_t corner : piece.triangles[size_t(level)]) triangles.push_back(piece.first + corner);
        }
        buffers->SetTriangles(triangles);
    }
    glBindVertexArray(buffers->array);
    glDrawElements(GL_TRIANGLES, GLsizei(triangles.size()), GL_UNSIGNED_INT, nullptr);
}

}  // namespace engine
