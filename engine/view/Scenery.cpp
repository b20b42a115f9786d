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
    piece.triangles.clear();
    for (const auto& part : thing.mesh->parts) piece.triangles.insert(piece.triangles.end(), part.begin(), part.end());
    if (glm::determinant(glm::mat3(place)) < 0)    // mirrored
        for (size_t i = 0; i + 2 < piece.triangles.size(); i += 3)
            std::swap(piece.triangles[i + 1], piece.triangles[i + 2]);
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

int Scenery::Draw(std::span<const int> wanted) {
    if (wanted.empty()) return 0;
    if (changed) Upload();
    if (!std::equal(wanted.begin(), wanted.end(), shown.begin(), shown.end())) {
        shown.assign(wanted.begin(), wanted.end());
        triangles.clear();
        for (int number : wanted) {
            const Piece& piece = pieces[size_t(number)];
            for (uint32_t corner : piece.triangles) triangles.push_back(piece.first + corner);
        }
        buffers->SetTriangles(triangles);
    }
    glBindVertexArray(buffers->array);
    glDrawElements(GL_TRIANGLES, GLsizei(triangles.size()), GL_UNSIGNED_INT, nullptr);
    return int(triangles.size() / 3);
}

}  // namespace engine
