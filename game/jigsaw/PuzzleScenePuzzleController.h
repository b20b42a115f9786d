#pragma once

#include "memory/Prelude.h"
#include "view/Renderers.h"
#include "world/Scene.h"

namespace police::PuzzleScene {

// The board of a jigsaw: slots that show the picture faintly, and a loose piece for each slot. Slots and pieces are created
// when the board is first shown.
class PuzzleScenePuzzleController : public Component {
public:
    int columns = 3, rows = 2;
    Vec2 picture{8, 6};                          // size of the picture, metres
    std::shared_ptr<Template> slot, piece;

    std::vector<Ref<Object>> basePieces;         // the slots, from the upper left
    std::vector<Ref<Object>> topPieces;          // all loose pieces, in random order
    std::vector<Ref<Object>> topPiecesSortList;  // pieces not yet placed; the last one lies on top

    Vec2 Board() const { return picture + 1.0f; }    // size of the board with its frame

    void Reset();                                // does the same as RandomizePieces
    void SetBaseMaterial(std::shared_ptr<Material> material);    // sets the material of all slots
    void RandomizePieces();                      // lays the loose pieces around the board
    void PutCurrentPicecToTop(Ref<Object> piece);
    void RemoveFromTopList(Ref<Object> piece) { std::erase(topPiecesSortList, piece); }
    bool CheckForCompletion() const;

    void OnCreated() override;
    static void Describe(Type<PuzzleScenePuzzleController>& type);

private:
    Vec2 PieceSize() const { return picture / Vec2(columns, rows); }    // size of a piece without its knobs
};

}  // namespace police::PuzzleScene
