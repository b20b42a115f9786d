#pragma once

#include "base/Outline.h"
#include "view/Mesh.h"

namespace police::PuzzleScene {

using namespace engine;

// What a piece shows of the picture: where in it the piece has its middle, and the size of all of it.
struct PictureShare {
    Vec2 middle, picture;
};

// The shapes of a jigsaw that lies on a table. Their first part is the picture.
std::shared_ptr<Mesh> PieceMesh(const Outline& edge, PictureShare share);    // and its cardboard
std::shared_ptr<Mesh> SlotMesh(const Outline& edge, PictureShare share);     // and the line round it
std::shared_ptr<Mesh> ShadeMesh(const Outline& edge);                        // just the soft shade round a piece

}  // namespace police::PuzzleScene
