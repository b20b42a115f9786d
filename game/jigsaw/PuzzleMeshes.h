#pragma once

#include "base/Outline.h"
#include "view/Mesh.h"

namespace police::PuzzleScene {

using namespace engine;

// The part of the picture on a piece: the piece's middle in the picture, and the size of the whole picture.
struct PictureShare {
    Vec2 middle, picture;
};

// The meshes of a jigsaw on a table. In the first two, part 0 shows the picture.
std::shared_ptr<Mesh> PieceMesh(const Outline& edge, PictureShare share);    // part 1: cardboard
std::shared_ptr<Mesh> SlotMesh(const Outline& edge, PictureShare share);     // part 1: outline
std::shared_ptr<Mesh> ShadeMesh(const Outline& edge);                        // soft shadow around a piece

}  // namespace police::PuzzleScene
