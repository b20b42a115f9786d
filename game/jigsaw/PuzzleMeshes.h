#pragma once

#include "base/Outline.h"
#include "view/Mesh.h"

namespace police::PuzzleScene {

using namespace engine;

// The part of the picture that a piece shows.
struct PictureShare {
    // `middle` is the middle of the piece, measured from the middle of the picture. `picture` is the size of the whole picture.
    Vec2 middle, picture;
};

// The meshes of a jigsaw on a table. A slot is the place on the board where a piece belongs. Each part of a mesh has its own
// material: part 0 of PieceMesh and SlotMesh shows the picture.
std::shared_ptr<Mesh> PieceMesh(const Outline& edge, PictureShare share);    // part 1: the cardboard rim and sides
std::shared_ptr<Mesh> SlotMesh(const Outline& edge, PictureShare share);     // part 1: the line around the slot
std::shared_ptr<Mesh> ShadeMesh(const Outline& edge);                        // soft shadow around a piece

}  // namespace police::PuzzleScene
