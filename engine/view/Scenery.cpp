#include "view/Scenery.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {

void Scenery::Add(MeshRenderer& thing) {
    auto free = std::ranges::find(pieces, nullptr, &Piece::thing);
    if (free == pieces.end()) free = pieces.emplace(pieces.end());
    free->thing = &thing;
    thing.standing.piece = int(free - pieces.begin());
}

void Scenery::Remove(MeshRenderer& thing) {
    pieces[size_t(thing.standing.piece)] = {};
    thing.standing.piece = -1;
}

// When the buffer is full, it is refilled with only the pieces that are wanted now.
void Scenery::MakeRoom(std::span<const int> wanted) {
    size_t all = 0, missing = 0;
    for (int number : wanted) {
        const Piece& piece = pieces[size_t(number)];
        size_t size = piece.thing->mesh->positions.size();
        all += size;
        if (piece.first == Nowhere) missing += size;
    }
    if (used + missing <= room) return;
    for (Piece& piece : pieces) piece.first = Nowhere;
    for (List& list : lists) list.shown.clear(), list.count = 0;
    used = 0;
    if (all * 2 <= room) return;
    room = all * 2;
    buffers.Reserve(room);
}

void Scenery::Upload(Piece& piece) {
    const Mat4& place = piece.thing->object->Matrix();
    glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));    // keeps normals perpendicular on stretched objects
    std::vector<Corner> corners = CornersOf(*piece.thing->mesh);
    for (Corner& corner : corners) {
        corner.position = Vec3(place * Vec4(corner.position, 1));
        corner.normal = Normalized(turn * corner.normal);
    }
    buffers.Put(used, corners);
    piece.first = uint32_t(used);
    used += corners.size();
}

void Scenery::ListTriangles(std::span<const int> wanted) {
    triangles.clear();
    for (int number : wanted) {
        const auto& [thing, first] = pieces[size_t(number)];
        size_t begin = triangles.size();
        for (const auto& part : thing->mesh->PartsOf(thing->standing.level))
            for (uint32_t corner : part) triangles.push_back(first + corner);
        if (!IsMirrored(thing->object->Matrix())) continue;
        for (size_t i = begin; i + 2 < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
    }
    buffers.SetTriangles(triangles);
}

void Scenery::Draw(std::span<const int> wanted) {
    MakeRoom(wanted);
    next.clear();
    for (int number : wanted) {
        Piece& piece = pieces[size_t(number)];
        if (piece.first == Nowhere) Upload(piece);
        next.push_back({piece.first, piece.thing->standing.level});
    }
    auto list = std::ranges::find(lists, next, &List::shown);
    bool isNew = list == lists.end();
    if (isNew) list = &lists[turn++ % lists.size()];
    if (!list->buffer) glGenBuffers(1, &list->buffer);
    glBindVertexArray(buffers.array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, list->buffer);
    if (isNew) {
        ListTriangles(wanted);
        std::swap(list->shown, next);
        list->count = int(triangles.size());
    }
    glDrawElements(GL_TRIANGLES, list->count, GL_UNSIGNED_INT, nullptr);
}

}  // namespace engine
