#pragma once

#include "jigsaw/PuzzleScenePuzzleController.h"
#include "jigsaw/PuzzleScenePuzzlePieceController.h"
#include "parts/Singleton.h"
#include "parts/ZRKTTweens.h"
#include "view/Particles.h"

namespace police::PuzzleScene {

// A jigsaw, laid over the scene that is on. It begins by itself, and when it is solved it calls back and goes.
class PuzzleSceneGameManager : public Singleton<PuzzleSceneGameManager> {
public:
    std::function<void()> m_action;          // when it is solved; without one it stays

    int currentLevel = 0;                    // 0 to 2
    Ref<PuzzleScenePuzzleController> puzzle2x3, puzzle3x3, puzzle4x3;    // the boards by level
    Ref<PuzzleScenePuzzleController> currentPuzzle;
    Ref<MeshRenderer> resultTexture;         // the whole picture, over the board
    // To a photograph belongs the template of its name in "jigsaw/pictures": a camera, and what stands before it. That comes
    // to life when the jigsaw is solved.
    std::vector<std::shared_ptr<Texture>> puzzleTextureList;
    std::shared_ptr<Material> puzzleBaseMaterial, puzzleTopMaterial;     // of the slots and of the loose pieces
    Ref<ParticleSystem> finishEffect, correctEffect;
    int currentIncorrectDropCount = 0;

    void OnInitial(std::function<void()> action) { m_action = std::move(action); }
    void StartPuzzle();
    void ResetPuzzle() {}
    void SwitchResultTexture(bool state);
    void CheckForComplettion();
    void IncrementIncorrectDrop() { currentIncorrectDropCount++; }
    void PlayCorrectPieceEffect(Ref<PuzzleScenePuzzlePieceController> piece);

    void OnCreated() override;
    void OnFirstFrame() override { Start(Begin()); }
    void OnFrame() override;                 // a debug build can leave it unsolved
    void OnDestroyed() override;
    static void Describe(Type<PuzzleSceneGameManager>& type);

private:
    Routine Begin();
    Routine Photograph();
    Routine Finish();

    Ref<Object> scenery;                     // of the photograph
};

}  // namespace police::PuzzleScene
