#pragma once

#include "memory/Prelude.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"
#include "view/Renderers.h"

namespace police::PuzzleScene {

// Shows where a piece belongs: its slot glows, again and again. Hidden at first.
class PuzzleScenePuzzleIndicationPieceController : public Component {
public:
    void StartPlayingIndication();
    void StopPlayingIndication() { object->SetActive(false); }

    void OnFrame() override;
    static void Describe(Type<PuzzleScenePuzzleIndicationPieceController>&) {}

private:
    double startTime = 0;                // when it was last shown
};

// A loose piece. It grows and turns upright in the child's hand, and goes back unless it is dropped on its slot.
class PuzzleScenePuzzlePieceController : public Component, public PointerListener {
public:
    Ref<Collider> targetBaseCollider;    // of its slot
    Ref<PuzzleScenePuzzleIndicationPieceController> indicationPieceController;
    bool isComplete = false;             // in its slot
    bool isPointerDown = false;          // held
    float smallScale = 0.7f, normalScale = 1;    // loose; held or placed

    void Reset(Vec3 position, Vec3 eulerAngles);    // on the table, within the board; from here on it can be taken
    void SwitchSelfCollider(bool state) { Get<Collider>()->SetEnabled(state); }    // whether it can be taken
    void PlayTargetTweenColor() { indicationPieceController->StartPlayingIndication(); }    // where it belongs
    void StopTargetTweenColor() { indicationPieceController->StopPlayingIndication(); }
    void Stack(float height);            // over or under the other pieces; a held one is above them anyway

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

    Vec3 initialPosition{1};             // where it goes back to, within the board
    int finger = 0;                      // that holds it
    float distanceToCamera = 0;          // of the held piece
    float pieceHoldingTime = 0;          // seconds until the hint
};

}  // namespace police::PuzzleScene
