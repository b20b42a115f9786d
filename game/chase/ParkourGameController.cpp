#include "chase/ParkourGameController.h"

#include "base/Text.h"
#include "chase/ParkourWord.h"
#include "memory/LeagueTotal.h"
#include "memory/StaticManager.h"
#include "parts/NumericCountdown.h"
#include "parts/Utility.h"
#include "soundtrack/SoundManager.h"

namespace police::chase {
namespace {

constexpr const char* PageTimer = "场景时长-银行抢劫匙案页面";

}  // namespace

// --- The start ---

void StartStageManager::PreStarStage(Thing* owner, std::function<void()> action) {
    _complete.Clear();
    _complete.Add(owner, std::move(action));
}

Routine StartStageManager::Read_Go() {
    co_await NextFrame();
    _complete.Raise();
}

Routine StartStageManager::ReadGo() {
    Ref<NumericCountdown> countdown = Find<NumericCountdown>();
    if (!countdown) co_return;
    auto finished = std::make_shared<bool>(false);
    countdown->Finish.Add(this, [finished] { *finished = true; });
    co_await GameSeconds(0.5);
    countdown->StartCountdown();
    co_await Until([finished] { return *finished; });
    _complete.Raise();
    countdown->Finish.Remove(this);
}

// --- Voices ---

void CharVoiceManage::IniitalPlayVoiceOfChar() {
    voices = delays.Every(this, GameSeconds(6), GameSeconds(10), [this] { CharVoice(); });
}

void CharVoiceManage::CharVoice() { Sounds().PlayVoice(random++ % 2 == 0 ? "07003" : "07001"); }
void CharVoiceManage::StopSceneOfChar() { delays.Cancel(voices); }

void CharVoiceManager::IniitalPlayVoiceOfChar() {
    if (PlayerStorageData::HasGuideParkourBefore) CharVoiceManage::IniitalPlayVoiceOfChar();
}

// --- The camera ---

void CameraReplace::Describe(Type<CameraReplace>& type) {
    type.Field("type", &CameraReplace::type);
    type.Needs("camera", &CameraReplace::camera);
}

void ParkourCameraController::Describe(Type<ParkourCameraController>& type) {
    type.FullName("Vurodu.VivEr.ParkourCameraController");
    type.Needs("Player", &ParkourCameraController::Player);
    type.Field("speed", &ParkourCameraController::speed);
}

void ParkourCameraController::OnLateFrame() {
    const Object& runner = *Player->Player->object;
    if (std::abs(object->LocalPosition().x - runner.LocalPosition().x) <= 0.01f) return;
    Vec3 place = object->Position();
    place.x = Lerp(place.x, runner.Position().x / 2, Clamp01(clocks.frame * speed));
    object->SetPosition(place);
}

// --- The game ---

void ParkourGameController::Describe(Type<ParkourGameController>& type) {
    type.FullName("Vurodu.VivEr.ParkourGameController");
    type.Order(-1);    // before the street, which needs the difficulty
    type.Field("isTest", &ParkourGameController::isTest);
    type.Field("hard", &ParkourGameController::hard);
    type.Needs("Words", &ParkourGameController::Words);
    type.Needs("Player", &ParkourGameController::Player);
    type.Needs("UIManager", &ParkourGameController::UIManager);
    type.Field("StartAnimation", &ParkourGameController::StartAnimation);
    type.Needs("startStage", &ParkourGameController::startStage);
    type.Needs("cutScene", &ParkourGameController::cutScene);
    type.Needs("charVoiceManager", &ParkourGameController::charVoiceManager);
    type.Needs("cameraManager", &ParkourGameController::cameraManager);
    type.Field("isRunning", &ParkourGameController::isRunning);
    type.Field("FallTime", &ParkourGameController::FallTime);
}

void ParkourGameController::Init() {
    Sounds().PlayVoice("07002");
    charVoiceManager->IniitalPlayVoiceOfChar();
    difficulty = isTest ? hard : PlayerStorageData::GetBranchTaskDifficulty(BranchTaskEnum::超市跑酷);
    StaticManager::grade = int(difficulty);
    wordList = {Utility::Range<std::string>({"a"}, wordList)};
    FallTime = 0;
    startStage->PreStarStage(this, [this] { GameStart(); });
    startStage->StarInitStage();
    CreateWord();
}

void ParkourGameController::CreateWord() {
    constexpr float Ahead = 5, Speed = 5.87f;    // metres, metres a second
    auto isNext = [this](const auto& robber) { return Lower(robber->name) == wordList.front(); };
    auto robber = std::ranges::find_if(Words, isNext);
    if (robber == Words.end()) throw ArgumentException("no robber in Words is called " + wordList.front());
    Ref<Object> made = Utility::InstantiateGO(*robber, nullptr);
    made->SetPosition(Player->object->Position() + Vec3(0, 0, Ahead));
    made->Get<ParkourWord>()->Init(wordList.front(), Speed, this, [this](GameOver type) { Catch_Rob(type); });
    wordList.erase(wordList.begin());
}

void ParkourGameController::GameStart() {
    UIManager->object->SetActive(true);
    isRunning = true;
    ParkourPlayerController* runner = Player.Get();
    TweenTo(runner, [runner] { return runner->Speed; }, [runner](float speed) { runner->Speed = speed; }, 6, 3.8f);
    LeagueTotal::SendEvent("zqmpl011", LeagueTotal::LevelMessage(StaticManager::grade));
    LeagueTotal::SendTotalTimeBegin(PageTimer);
}

void ParkourGameController::SetGuideDirection(DragDirectionEnum direction) {
    Player->SetGuideDirection(direction);
    UIManager->ShowDirectionGuide(direction);
}

void ParkourGameController::HideGuide() {
    Player->AnimController->playerAnimator->speed = 1;
    UIManager->HideGuide();
}

void ParkourGameController::Catch_Rob(GameOver type) {
    charVoiceManager->StopSceneOfChar();
    End(type);
    GameDifficultyEnum next = ChaseRules::NextDifficulty(difficulty, FallTime);
    PlayerStorageData::SetBranchTaskDifficulty(BranchTaskEnum::超市跑酷, next);
}

void ParkourGameController::End(GameOver type) {
    cameraManager->SwitchCameraType(CameraType::其它);
    cutScene->CutSceneState(type);
    isRunning = false;
    Player->Stop();
}

void ParkourGameController::OnDestroyed() {
    Singleton::OnDestroyed();
    LeagueTotal::SendTotalTimeEnd(PageTimer);
    StaticManager::currentLevel = 0;
}

}  // namespace police::chase
