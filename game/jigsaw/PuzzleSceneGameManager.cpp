/*
 * Runs one jigsaw from start to finish. Begin opens the page and calls StartPuzzle, which picks a
 * picture and a level from what the last jigsaw left in the preferences, and switches on the board
 * for it. When CheckForComplettion finds the board complete, Finish shows the result, saves the
 * count of wrong drops for the next choice, and hands over to m_action. The keys in the
 * preferences are thus the link between one jigsaw and the next.
 */
#include "jigsaw/PuzzleSceneGameManager.h"

#include "core/BasicEntry.h"
#include "jigsaw/PuzzleRules.h"
#include "jigsaw/PuzzleSceneUICameraController.h"
#include "memory/CaseMemory.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"
#include "shell/Ads.h"
#include "soundtrack/SoundManager.h"
#include "ui/Input.h"
#include "view/Renderer.h"

namespace police::PuzzleScene {
namespace {

constexpr const char* PageTimer = "场景时长-刺猬迷路案-拼图页面";
constexpr const char* LastTextureIndexKey = "LastTextureIndexKey";
constexpr const char* LastDifficultyKey = "LastDifficultyKey";
// The saved key differs from the constant's name. Changing the text would lose the count saved
// under it.
constexpr const char* LastIncorrectDropCountKey = "LastIncorrectDropKey";

}  // namespace

void PuzzleSceneGameManager::Describe(Type<PuzzleSceneGameManager>& type) {
    type.FullName("PuzzleScene.PuzzleSceneGameManager");
    type.Field("currentLevel", &PuzzleSceneGameManager::currentLevel);
    type.Needs("puzzle2x3", &PuzzleSceneGameManager::puzzle2x3);
    type.Needs("puzzle3x3", &PuzzleSceneGameManager::puzzle3x3);
    type.Needs("puzzle4x3", &PuzzleSceneGameManager::puzzle4x3);
    type.Needs("resultTexture", &PuzzleSceneGameManager::resultTexture);
    type.Needs("puzzleTextureList", &PuzzleSceneGameManager::puzzleTextureList);
    type.Needs("puzzleBaseMaterial", &PuzzleSceneGameManager::puzzleBaseMaterial);
    type.Needs("puzzleTopMaterial", &PuzzleSceneGameManager::puzzleTopMaterial);
    type.Needs("finishEffect", &PuzzleSceneGameManager::finishEffect);
    type.Needs("correctEffect", &PuzzleSceneGameManager::correctEffect);
    type.Field("currentIncorrectDropCount", &PuzzleSceneGameManager::currentIncorrectDropCount);
    type.Method<&PuzzleSceneGameManager::IncrementIncorrectDrop>("IncrementIncorrectDrop");
    type.Method<&PuzzleSceneGameManager::ResetPuzzle>("ResetPuzzle");
}

void PuzzleSceneGameManager::OnCreated() {
    Singleton::OnCreated();
    // The finished picture and both effects stay out of sight until Finish or a correct piece
    // calls for them.
    SwitchResultTexture(false);
    finishEffect->Stop();
    correctEffect->Stop();
}

void PuzzleSceneGameManager::OnFrame() {
    // In debug builds, the S key skips the jigsaw: it calls the action and removes this object at
    // once, without saving a count of wrong drops.
    if (!BasicEntry::IsDebugBuild() || !input.KeyPressed("s")) return;
    if (m_action) m_action();
    object->Destroy();
}

void PuzzleSceneGameManager::OnDestroyed() {
    // Ending the timer here covers both ways out, the finished jigsaw and the skipped one.
    LeagueTotal::SendTotalTimeEnd(PageTimer);
    Singleton::OnDestroyed();
}

Routine PuzzleSceneGameManager::Begin() {
    BannerAD::Hide();
    StaticManager::isBeginPuzzle = true;
    LeagueTotal::SendTotalTimeBegin(PageTimer);
    LeagueTotal::SendTotalTimeEnd("场景时长-出警页面");
    co_await NextFrame();
    ScaleTo(object, Vec3(1), 0.8f).With(Ease::Linear).OnComplete(this, [] { Sounds().PlayVoice("11006"); });
    StartPuzzle();
}

void PuzzleSceneGameManager::StartPuzzle() {
    currentIncorrectDropCount = 0;
    const int last = PlayerPrefsDataManage::GetInt(LastTextureIndexKey);
    const int index = PuzzleRules::NextPicture(last, int(puzzleTextureList.size()), chance);
    // Saved at the start, so a jigsaw that is broken off also counts as the last picture.
    PlayerPrefsDataManage::SetInt(LastTextureIndexKey, index);
    DebugBuild::Log("Setting last texture index = " + std::to_string(index));
    const std::shared_ptr<Texture> picture = puzzleTextureList.at(size_t(index));
    // Board, pieces and finished picture must show the same texture, so all three are set
    // together.
    puzzleBaseMaterial->texture = puzzleTopMaterial->texture = resultTexture->OwnMaterial().texture = picture;
    // The scenery is optional and found by the picture's name. Without it, `scenery` isn't set
    // here, and Finish tests for that.
    if (auto place = resources.Load<Template>("jigsaw/pictures/" + picture->name)) {
        scenery = place->Make(object);
        Start(Photograph());
    }

    const int wrongDrops = PlayerPrefsDataManage::GetInt(LastIncorrectDropCountKey);
    DebugBuild::Log("lastIncorrctDropCount = " + std::to_string(wrongDrops));
    // After level 1, four wrong drops lead to level 2, but five lead back to level 0. The result
    // stays within 0 to 2, which are the positions in `boards` below.
    currentLevel = PuzzleRules::NextLevel(int(GetLevelType(LastDifficultyKey)), wrongDrops);
    PlayerPrefsDataManage::SetInt(LastDifficultyKey, currentLevel);
    LeagueTotal::SendEvent("zqmpl020", LeagueTotal::LevelMessage(currentLevel));
    const Ref<PuzzleScenePuzzleController> boards[] = {puzzle2x3, puzzle3x3, puzzle4x3};
    // Switching all boards off first leaves exactly one active, whichever was on before.
    for (auto board : boards) board->object->SetActive(false);
    currentPuzzle = boards[currentLevel];
    currentPuzzle->object->SetActive(true);
    currentPuzzle->Reset();
}

Routine PuzzleSceneGameManager::Photograph() {
    co_await NextFrame();                    // everything is in position then
    co_await Until([] { return renderer.IsOpen(); });
    // One picture is enough, so the scenery is switched off afterwards and appears again in
    // Finish.
    scenery->GetBelow<Camera>()->Render();
    scenery->SetActive(false);
}

void PuzzleSceneGameManager::SwitchResultTexture(bool state) {
    DebugBuild::Log(std::string("Set result texture to ") + (state ? "True" : "False"));
    resultTexture->object->SetActive(state);
}

void PuzzleSceneGameManager::PlayCorrectPieceEffect(Ref<PuzzleScenePuzzlePieceController> piece) {
    const Vec3 slot = piece->targetBaseCollider->object->Position();
    // Only x and z follow the slot. The effect keeps its own height.
    correctEffect->object->SetPosition({slot.x, correctEffect->object->Position().y, slot.z});
    correctEffect->Play();
}

void PuzzleSceneGameManager::CheckForComplettion() {
    if (currentPuzzle->CheckForCompletion()) Start(Finish());
}

Routine PuzzleSceneGameManager::Finish() {
    DebugBuild::Log("Complete!");
    Sounds().PlaySceneSound("11006拼图成功结算音效");
    finishEffect->Play();
    Ref<PuzzleSceneUICameraController> view = PuzzleSceneUICameraController::Instance();
    constexpr float WithFriends = 12.2f;    // metres: the width of the picture and the two friends beside it
    // The view is high enough for the board with 3% to spare, and wide enough for the friends. At
    // an aspect of 2, the width asks for 12.2 / 2 = 6.1 metres of height, and the larger value
    // wins.
    view->Show(Vec2(0), std::max(currentPuzzle->Board().y * 1.03f, WithFriends / view->mCamera->Aspect()), 1);
    if (scenery) scenery->SetActive(true);
    SwitchResultTexture(true);
    resultTexture->Get<ZRKTTweenColor>()->Play();
    LeagueTotal::SendEvent("zqmpl021", LeagueTotal::LevelMessage(currentLevel));
    // Saved only here, so the next level is judged by the last jigsaw that was finished.
    PlayerPrefsDataManage::SetInt(LastIncorrectDropCountKey, currentIncorrectDropCount);
    Sounds().PlayVoice("11007", 0.6f);    // the fanfare first
    co_await GameSeconds(1);
    if (auto action = std::exchange(m_action, nullptr)) {    // the S key must not call it again
        action();
        // Leaves the old page in place for a while after the action. Without an action, the object
        // stays.
        object->Destroy(GameSeconds(2.4));
    }
    // Brings back the banner that Begin hid. This counts real seconds, so a change in the speed of
    // game time doesn't delay it.
    After(RealSeconds(2.3), [] { BannerAD::Show(); });
}

}  // namespace police::PuzzleScene
