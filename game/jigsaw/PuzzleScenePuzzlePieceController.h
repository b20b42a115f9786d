#pragma once

#include "memory/Prelude.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"
#include "view/Renderers.h"

namespace police::PuzzleScene {

// A hint that shows where a piece belongs: its slot pulses in red. Initially hidden.
class PuzzleScenePuzzleIndicationPieceController : public Component {
public:
    void StartPlayingIndication();
    void StopPlayingIndication() { object->SetActive(false); }

    void OnFrame() override;
    static void Describe(Type<PuzzleScenePuzzleIndicationPieceController>&) {}

private:
    double startTime = 0;                // game time when the hint was last shown
};

// A loose piece of the jigsaw. While dragged, it is larger and no longer rotated. A piece that is dropped outside its
// slot returns to its place on the table.
class PuzzleScenePuzzlePieceController : public Component, public PointerListener {
public:
    Ref<Collider> targetBaseCollider;    // the collider of the piece's slot
    Ref<PuzzleScenePuzzleIndicationPieceController> indicationPieceController;
    bool isComplete = false;             // true: the piece is in its slot
    bool isPointerDown = false;          // true while a finger holds the piece
    float smallScale = 0.7f, normalScale = 1;    // a piece has smallScale on the table, normalScale while held or in its slot

    void Reset(Vec3 position, Vec3 eulerAngles);    // puts the piece on the table and lets the child drag it
    void SwitchSelfCollider(bool state) { Get<Collider>()->SetEnabled(state); }    // true: the child can drag the piece
    void PlayTargetTweenColor() { indicationPieceController->StartPlayingIndication(); }    // shows the hint
    void StopTargetTweenColor() { indicationPieceController->StopPlayingIndication(); }
    void Stack(float height);            // sets the piece's height above the table; ignored while it is held

    void OnCreated() override { SwitchSelfCollider(false); }
    void OnFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    static void Describe(Type<PuzzleScenePuzzlePieceController>& type);

private:
    void Follow(Vec2 screenPoint);
    void Place();
    void Return();

    Vec3 initialPosition{1};             // where the piece goes back to, in the board's space
    int finger = 0;                      // ID of the finger that holds the piece
    float distanceToCamera = 0;          // distance from the camera to the held piece
    float pieceHoldingTime = 0;          // seconds until a held piece shows the hint
};

}  // namespace police::PuzzleScene
