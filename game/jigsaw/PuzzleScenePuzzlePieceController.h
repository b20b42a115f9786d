#pragma once

#include "memory/Prelude.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"
#include "view/Renderers.h"

namespace police::PuzzleScene {

// A hint at where a piece belongs: its slot pulses. Initially hidden.
class PuzzleScenePuzzleIndicationPieceController : public Component {
public:
    void StartPlayingIndication();
    void StopPlayingIndication() { object->SetActive(false); }

    void OnFrame() override;
    static void Describe(Type<PuzzleScenePuzzleIndicationPieceController>&) {}

private:
    double startTime = 0;                // game time when it was last shown
};

// A loose piece. While dragged it is larger and upright. It goes back unless it is dropped on its slot.
class PuzzleScenePuzzlePieceController : public Component, public PointerListener {
public:
    Ref<Collider> targetBaseCollider;    // of its slot
    Ref<PuzzleScenePuzzleIndicationPieceController> indicationPieceController;
    bool isComplete = false;             // in its slot
    bool isPointerDown = false;          // held
    float smallScale = 0.7f, normalScale = 1;    // loose; held or placed

    void Reset(Vec3 position, Vec3 eulerAngles);    // puts it on the table; enables dragging
    void SwitchSelfCollider(bool state) { Get<Collider>()->SetEnabled(state); }    // whether it can be dragged
    void PlayTargetTweenColor() { indicationPieceController->StartPlayingIndication(); }    // shows the hint
    void StopTargetTweenColor() { indicationPieceController->StopPlayingIndication(); }
    void Stack(float height);            // sets its height among the pieces; ignored while it is held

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

    Vec3 initialPosition{1};             // where it goes back to, in the board's space
    int finger = 0;                      // id of the finger that holds it
    float distanceToCamera = 0;          // while it is held
    float pieceHoldingTime = 0;          // seconds until the hint
};

}  // namespace police::PuzzleScene
