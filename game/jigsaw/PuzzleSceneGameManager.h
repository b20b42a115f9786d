#pragma once

#include "jigsaw/PuzzleScenePuzzleController.h"
#include "jigsaw/PuzzleScenePuzzlePieceController.h"
#include "parts/Singleton.h"
#include "parts/ZRKTTweens.h"
#include "view/Particles.h"

namespace police::PuzzleScene {

// The jigsaw game, shown over the current scene. It starts when its object is created. When solved, it calls `m_action`
// and destroys its object.
class PuzzleSceneGameManager : public Singleton<PuzzleSceneGameManager> {
public:
    std::function<void()> m_action;          // called when solved; if null, the solved jigsaw stays

    int currentLevel = 0;                    // difficulty, 0 to 2
    Ref<PuzzleScenePuzzleController> puzzle2x3, puzzle3x3, puzzle4x3;    // the boards for levels 0, 1 and 2
    Ref<PuzzleScenePuzzleController> currentPuzzle;
    Ref<MeshRenderer> resultTexture;         // the whole picture, shown over the board when solved
    // Each jigsaw uses one of these pictures. If "jigsaw/pictures" has a template with the same name, a camera films the small
    // scene made from the template: the picture is a photo during the game, and a film once the jigsaw is solved.
    std::vector<std::shared_ptr<Texture>> puzzleTextureList;
    // puzzleBaseMaterial is for the board, where the picture is faint; puzzleTopMaterial is for the loose pieces.
    std::shared_ptr<Material> puzzleBaseMaterial, puzzleTopMaterial;
    Ref<ParticleSystem> finishEffect, correctEffect;
    int currentIncorrectDropCount = 0;

    void OnInitial(std::function<void()> action) { m_action = std::move(action); }
    void StartPuzzle();                      // chooses a picture and a board; called when the game starts
    void ResetPuzzle() {}
    void SwitchResultTexture(bool state);
    void CheckForComplettion();              // ends the game if all pieces are in their slots
    void IncrementIncorrectDrop() { currentIncorrectDropCount++; }
    void PlayCorrectPieceEffect(Ref<PuzzleScenePuzzlePieceController> piece);

    void OnCreated() override;
    void OnFirstFrame() override { Start(Begin()); }
    void OnFrame() override;                 // in debug builds, the S key skips the jigsaw
    void OnDestroyed() override;
    static void Describe(Type<PuzzleSceneGameManager>& type);

private:
    Routine Begin();
    Routine Photograph();
    Routine Finish();

    Ref<Object> scenery;                     // the small scene that the camera films; null if the picture has none
};

}  // namespace police::PuzzleScene
