/*
 * Carries a piece through a drag. OnPointerDown lifts and enlarges it, OnDrag keeps it under the
 * finger, and OnPointerUp ends in Place or Return. Meanwhile OnFrame counts down to the hint.
 * isPointerDown and finger tie these steps to the one finger that took the piece; events of other
 * fingers don't move or drop it.
 */
#include "jigsaw/PuzzleScenePuzzlePieceController.h"

#include "jigsaw/PuzzleSceneGameManager.h"
#include "jigsaw/PuzzleScenePuzzleController.h"
#include "jigsaw/PuzzleSceneUICameraController.h"
#include "soundtrack/SoundManager.h"
#include "world/Clocks.h"
#include "world/Tween.h"

namespace police::PuzzleScene {

// --- The hint ---

void PuzzleScenePuzzleIndicationPieceController::StartPlayingIndication() {
    startTime = clocks.game;
    object->SetActive(true);
    OnFrame();    // or the first frame would show the previous colour
}

void PuzzleScenePuzzleIndicationPieceController::OnFrame() {
    // Starts at 0, so the hint fades in. The glow peaks at 0.5 after about 0.79 seconds and is
    // back at 0 after 1.57; abs keeps it from going negative.
    const float glow = float(std::abs(std::sin(2 * (clocks.game - startTime)))) * 0.5f;
    Get<MeshRenderer>()->OwnMaterial().colour = {222 / 255.0f, 0, 0, glow};
}

// --- The piece ---

void PuzzleScenePuzzlePieceController::Describe(Type<PuzzleScenePuzzlePieceController>& type) {
    type.Field("isComplete", &PuzzleScenePuzzlePieceController::isComplete);
    type.Field("isPointerDown", &PuzzleScenePuzzlePieceController::isPointerDown);
    type.Field("smallScale", &PuzzleScenePuzzlePieceController::smallScale);
    type.Field("normalScale", &PuzzleScenePuzzlePieceController::normalScale);
}

void PuzzleScenePuzzlePieceController::Reset(Vec3 position, Vec3 eulerAngles) {
    initialPosition = position;
    object->SetLocalPlace(position, FromEuler(eulerAngles), Vec3(smallScale));
    SwitchSelfCollider(true);
}

void PuzzleScenePuzzlePieceController::Stack(float height) {
    // Another finger can drop a piece and so restack the list while this one is held; the held
    // piece must keep the height that Follow gave it.
    if (isPointerDown) return;
    Vec3 place = object->LocalPosition();
    object->SetLocalPosition({place.x, height, place.z});
}

void PuzzleScenePuzzlePieceController::OnPointerDown(const PointerEvent& event) {
    Sounds().PlaySceneSound("TY00_02点击或拖动某个物品");
    if (isPointerDown) return;
    isPointerDown = true;
    finger = event.id;
    pieceHoldingTime = 4;
    // The piece may still be sliding back from a wrong drop. Without this, those tweens would pull
    // it away from the finger.
    StopTweens(this);
    const Camera& camera = *PuzzleSceneUICameraController::Instance()->mCamera;
    // Holds the piece about halfway between the table and the camera, above the other pieces: at a
    // distance of 20 and a near plane of 0.5, it is held at 9.75.
    distanceToCamera = (glm::distance(object->Position(), camera.object->Position()) - camera.near) * 0.5f;
    // Place sets no scale and relies on this tween to bring the piece to full size. Return doesn't
    // turn the piece back, so it stays straight after its first pick-up.
    ScaleTo(object, Vec3(normalScale), 0.2f).For(this);
    TurnLocalTo(object, Vec3(0), 0.5f);
    Follow(event.position);
}

void PuzzleScenePuzzlePieceController::OnDrag(const PointerEvent& event) {
    if (isPointerDown && event.id == finger) Follow(event.position);
}

void PuzzleScenePuzzlePieceController::Follow(Vec2 screenPoint) {
    object->SetPosition(PuzzleSceneUICameraController::Instance()->mCamera->ToWorld({screenPoint, distanceToCamera}));
}

void PuzzleScenePuzzlePieceController::OnFrame() {
    // A negative time also means that the hint has been started, so it starts once per hold.
    if (!isPointerDown || pieceHoldingTime < 0) return;
    pieceHoldingTime -= clocks.frame;
    if (pieceHoldingTime < 0) PlayTargetTweenColor();
}

void PuzzleScenePuzzlePieceController::OnPointerUp(const PointerEvent& event) {
    if (!isPointerDown || event.id != finger) return;
    // Cleared before Return, because Stack would otherwise skip this piece when the list is
    // restacked.
    isPointerDown = false;
    StopTargetTweenColor();
    const Camera& camera = *PuzzleSceneUICameraController::Instance()->mCamera;
    // Needs all hits, not just the nearest: the held piece itself, other loose pieces or a
    // neighbour's slot can lie in front of the right slot. The finger's position counts, not the
    // middle of the piece.
    auto hits = RaycastAll(camera.RayThrough(event.position), camera.far);
    const bool isOverSlot = std::ranges::any_of(hits, [&](const RayHit& hit) { return hit.collider == targetBaseCollider; });
    isOverSlot ? Place() : Return();
}

void PuzzleScenePuzzlePieceController::Place() {
    Ref<PuzzleSceneGameManager> game = PuzzleSceneGameManager::Instance();
    // Taken off the list first, or the next wrong drop would lift the placed piece back above the
    // table.
    game->currentPuzzle->RemoveFromTopList(object);
    // Slot and piece are both created under the board, so the slot's local position also fits the
    // piece. The height of 0.4 lies above the slots and below the loose pieces.
    Vec3 slot = targetBaseCollider->object->LocalPosition();
    MoveLocalTo(object, {slot.x, 0.4f, slot.z}, 0.12f);
    SwitchSelfCollider(false);
    // Set before CheckForComplettion, or the last piece would not count.
    isComplete = true;
    Sounds().PlaySceneSound("11003拼图正确");
    game->PlayCorrectPieceEffect(this);
    game->CheckForComplettion();
}

void PuzzleScenePuzzlePieceController::Return() {
    Ref<PuzzleSceneGameManager> game = PuzzleSceneGameManager::Instance();
    game->currentPuzzle->PutCurrentPicecToTop(object);
    // Moves x and z separately, because PutCurrentPicecToTop has just set the height, which must
    // stay.
    MoveLocalTo(object, Axis::X, initialPosition.x, 0.3f).For(this);
    MoveLocalTo(object, Axis::Z, initialPosition.z, 0.3f).For(this);
    ScaleTo(object, Vec3(smallScale), 0.2f).For(this);
    game->IncrementIncorrectDrop();
    Sounds().PlaySceneSound("11004拼图错误");
}

}  // namespace police::PuzzleScene
