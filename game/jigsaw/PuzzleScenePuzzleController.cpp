/*
 * Builds one board and keeps its loose pieces in order. OnCreated cuts the picture once and gives
 * slot i and piece i the same outline and share of the picture, then ties them together through
 * the slot's collider and hint. RandomizePieces spreads the pieces around the board and fills
 * topPiecesSortList, which from then on decides which piece lies higher. It needs the pieces from
 * OnCreated.
 */
#include "jigsaw/PuzzleScenePuzzleController.h"

#include <algorithm>

#include "jigsaw/PuzzleCut.h"
#include "jigsaw/PuzzleMeshes.h"
#include "jigsaw/PuzzleScenePuzzlePieceController.h"
#include "jigsaw/PuzzleSceneUICameraController.h"
#include "jigsaw/PuzzleTable.h"
#include "memory/DebugBuild.h"

namespace police::PuzzleScene {

// Heights above the table. Each piece lies a little higher than the one before, so that its shadow falls on that one.
static constexpr float Laid = 2, OnTop = 4, Step = 0.02f;

void PuzzleScenePuzzleController::Describe(Type<PuzzleScenePuzzleController>& type) {
    type.FullName("PuzzleScene.PuzzleScenePuzzleController");
    type.Field("columns", &PuzzleScenePuzzleController::columns);
    type.Field("rows", &PuzzleScenePuzzleController::rows);
    type.Field("picture", &PuzzleScenePuzzleController::picture);
    type.Needs("slot", &PuzzleScenePuzzleController::slot);
    type.Needs("piece", &PuzzleScenePuzzleController::piece);
}

void PuzzleScenePuzzleController::OnCreated() {
    const PuzzleCut cut(columns, rows, picture, chance);
    for (int i = 0; i < columns * rows; i++) {
        const PictureShare share{cut.Middle(i), picture};
        const Outline edge = cut.EdgeOf(i);

        Ref<Object> base = slot->Make(object);
        base->name = "Base" + std::to_string(i);
        base->SetLocalPosition({share.middle.x, 0.02f, share.middle.y});
        const std::shared_ptr<Mesh> flat = SlotMesh(edge, share);
        for (Ref<MeshRenderer> part : base->GetAllBelow<MeshRenderer>(true)) part->mesh = flat;    // the hint's too
        basePieces.push_back(base);

        Ref<Object> top = piece->Make(object);
        top->name = "Top" + std::to_string(i);
        top->Get<MeshRenderer>()->mesh = PieceMesh(edge, share);
        top->Child("shade")->Get<MeshRenderer>()->mesh = ShadeMesh(edge);
        auto controller = top->Get<PuzzleScenePuzzlePieceController>();
        // A dropped piece is tested against this collider alone, so another slot never accepts it,
        // even one with a similar outline.
        controller->targetBaseCollider = base->Get<Collider>();
        controller->indicationPieceController = base->GetBelow<PuzzleScenePuzzleIndicationPieceController>(true);
        topPieces.push_back(top);

        // Larger than the piece: a slot also accepts a piece that is dropped a little beside it.
        for (auto [thing, room] : {std::pair(base, 1.25f), std::pair(top, 1.05f)}) {
            Ref<BoxCollider> box = thing->Get<BoxCollider>();
            // With a picture of 8 by 6 and 3 columns by 2 rows, a piece measures 2.67 by 3, and
            // its slot's box 3.33 by 3.75. The boxes of neighbouring slots therefore overlap, and
            // one point can hit several of them.
            box->size = {PieceSize().x * room, 0.02f, PieceSize().y * room};
            box->Changed();
        }
    }
    // Must come after the loop: from here on, topPieces[i] no longer belongs to basePieces[i].
    // RandomizePieces hands out the places in list order, so this shuffle decides which piece goes
    // where.
    chance.Shuffle(topPieces);
}

void PuzzleScenePuzzleController::Reset() {
    DebugBuild::Log("Reset is called");
    RandomizePieces();
}

void PuzzleScenePuzzleController::SetBaseMaterial(std::shared_ptr<Material> material) {
    for (const Ref<Object>& base : basePieces) base->Get<MeshRenderer>()->materials = {material};
}

void PuzzleScenePuzzleController::RandomizePieces() {
    DebugBuild::Log("RandomizePieces");
    const Vec2 size = PieceSize();
    // A turned piece needs room for its diagonal, or for its long side with knobs if that is more.
    // For a piece of 2 by 2, the diagonal is 2.83 and the side with knobs 3; at a smallScale of
    // 0.7, breadth becomes 2.1.
    const float withKnobs = std::max(size.x, size.y) + std::min(size.x, size.y) / 2;
    const float loose = topPieces.front()->Get<PuzzleScenePuzzlePieceController>()->smallScale;
    const float breadth = std::max(glm::length(size), withKnobs) * loose;
    Ref<PuzzleSceneUICameraController> view = PuzzleSceneUICameraController::Instance();
    const PuzzleTable table(view->mCamera->Aspect(), Board(), breadth, int(topPieces.size()));
    view->Show(table.middle, table.height);
    for (size_t i = 0; i < topPieces.size(); i++) {
        // The table's y becomes the board's z. Twelve pieces lie at heights from 2 to 2.22, below
        // OnTop, so a piece that was dropped wrongly comes to lie above those still untouched.
        const Vec3 place(table.places[i].x, Laid + Step * float(i), table.places[i].y);
        topPieces[i]->Get<PuzzleScenePuzzlePieceController>()->Reset(place, {0, chance.Range(0.0f, 360.0f), 0});
        topPiecesSortList.push_back(topPieces[i]);
    }
}

void PuzzleScenePuzzleController::PutCurrentPicecToTop(Ref<Object> piece) {
    RemoveFromTopList(piece);
    topPiecesSortList.push_back(piece);
    // Restacks the whole list to keep its order: if A is dropped in the list A, B, C, then B gets
    // 4, C 4.02 and A 4.04.
    for (size_t i = 0; i < topPiecesSortList.size(); i++)
        topPiecesSortList[i]->Get<PuzzleScenePuzzlePieceController>()->Stack(OnTop + Step * float(i));
}

// Reads the flags, not the positions, so a piece that is still sliding into its slot already
// counts.
bool PuzzleScenePuzzleController::CheckForCompletion() const {
    auto isPlaced = [](Ref<Object> piece) { return piece->Get<PuzzleScenePuzzlePieceController>()->isComplete; };
    return std::ranges::all_of(topPieces, isPlaced);
}

}  // namespace police::PuzzleScene
