#pragma once

#include "base/Outline.h"
#include "view/Mesh.h"

namespace police::PuzzleScene {

using namespace engine;

// The shapes of a jigsaw, lying on the table with their pictures up. The first part of each is a share of the picture: where
// in it the piece has its middle, and how large all of it is.
struct PictureShare {
    Vec2 middle, picture;
};
std::shared_ptr<Mesh> PieceMesh(const Outline& edge, PictureShare share);    // second part: its cardboard
std::shared_ptr<Mesh> SlotMesh(const Outline& edge, PictureShare share);     // second part: the line round it
std::shared_ptr<Mesh> ShadeMesh(const Outline& edge);                        // the soft shade round a piece

}  // namespace police::PuzzleScene
