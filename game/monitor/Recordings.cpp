#include "monitor/Recordings.h"

#include "memory/LeagueTotal.h"
#include "monitor/DatePanel.h"
#include "monitor/Timeline.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"

namespace police::MonitorScene {
namespace {

struct Recording {
    size_t picture;
    float ground;                  // scale of the ground and the character
    Vec3 from;
    std::optional<float> turn;     // degrees; if not set, the direction stays
    float duration;                // seconds, without the pause
    bool runs = false;
    bool pauses = false;           // after four seconds, for four seconds
    float rest = 0;                // seconds before the next walk
};
const Recording Recordings[] = {
    {.picture = 0, .ground = 0.15f, .from = {-0.9515f, 0, -0.1196f}, .turn = {}, .duration = 10, .runs = true, .rest = 5},
    {.picture = 0, .ground = 0.15f, .from = {0.5144f, 0, 0.3121f}, .turn = {}, .duration = 15, .pauses = true},
    {.picture = 1, .ground = 0.3f, .from = {0.8912f, 0, 0.9738f}, .turn = -37, .duration = 12, .pauses = true},
    {.picture = 3, .ground = 0.3f, .from = {-0.864f, 0, -1.47f}, .turn = {}, .duration = 10},
    {.picture = 3, .ground = 0.15f, .from = {-2.719f, 0, 0.8192f}, .turn = -145, .duration = 4, .runs = true},
};
constexpr int HippoClip = 1;       // writes extra lines to the log

}  // namespace

void MonitorScreenControllerV2::Describe(Type<MonitorScreenControllerV2>& type) {
    type.FullName("MonitorScene.MonitorScreenControllerV2");
    type.Field("currentAnimationIndex", &MonitorScreenControllerV2::currentAnimationIndex);
    type.Needs("monitorScreen", &MonitorScreenControllerV2::monitorScreen);
    type.Needs("screenTweener", &MonitorScreenControllerV2::screenTweener);
    type.Field("monitorTexture", &MonitorScreenControllerV2::monitorTexture);
    type.Needs("dogRunningPlane", &MonitorScreenControllerV2::dogRunningPlane);
    type.Field("walkers", &MonitorScreenControllerV2::walkers);
    type.Field("paths", &MonitorScreenControllerV2::paths);
    type.Needs("startScreenEffect", &MonitorScreenControllerV2::startScreenEffect);
    type.Field("watchers", &MonitorScreenControllerV2::watchers);
    type.Method<&MonitorScreenControllerV2::SetMonitorScreen0>("SetMonitorScreen0");
    type.Method<&MonitorScreenControllerV2::SetMonitorScreen1>("SetMonitorScreen1");
    type.Method<&MonitorScreenControllerV2::SetMonitorScreen2>("SetMonitorScreen2");
    type.Method<&MonitorScreenControllerV2::SetMonitorScreen3>("SetMonitorScreen3");
}

void MonitorScreenControllerV2::OnCreated() {
    Singleton::OnCreated();
    screenTweener->object->SetLocalScale(Vec3(0));
    RandomizeProcedure();
}

void MonitorScreenControllerV2::RandomizeProcedure() {
    screenAnimationIndexList = ShuffledRecordings(chance);
    SetMonitorScreen(monitorTexture.at(Recordings[screenAnimationIndexList.front()].picture));
}

void MonitorScreenControllerV2::SetToScreen(int picture) {
    DebugBuild::Log(fmt::format("Set to screen {}", picture));
    SetMonitorScreen(monitorTexture.at(size_t(picture)));
}

void MonitorScreenControllerV2::ResetAllPaths() {
    for (Ref<DogPathController> path : paths) path->Init();
}

void MonitorScreenControllerV2::SwitchMonitorScreen(bool state, float duration) {
    DebugBuild::Log("Switch monitor screen");
    screenTweener->duration = duration;
    if (state) screenTweener->Play();
    else screenTweener->PlayReverse();
}

void MonitorScreenControllerV2::HideAllCharacters() {
    DebugBuild::Log("Hide all characters");
    for (Ref<DogController> walker : walkers) {
        if (!walker->object->ActiveSelf()) continue;
        walker->StopRunning();
        walker->SwitchDog(false);
    }
}

void MonitorScreenControllerV2::SwitchScreenAnimation(int index, bool clearSound) {
    startScreenEffect->Play();
    DebugBuild::Log(fmt::format("SwitchScreenAnimationCoroutine is called: {}, {}", index, clearSound ? "True" : "False"));
    HideAllCharacters();
    ResetAllPaths();
    if (clearSound) Sounds().ClearSound();
    StopRoutines();
    if (index < 0 || index >= int(screenAnimationIndexList.size()))
        return DebugBuild::LogError("Invalid animation index: " + std::to_string(index));

    currentAnimationIndex = screenAnimationIndexList[size_t(index)];
    for (Ref<Animator> watcher : watchers) watcher->SetBool("found", currentAnimationIndex == DogClip);
    if (reminder.IsDueAt(currentAnimationIndex)) Start(PlaySlideAgainSound(0.5f));
    Sounds().PlaySceneSound("10038画面切换音效");
    Start(ScreenAnimationProcedure(currentAnimationIndex));
}

Routine MonitorScreenControllerV2::PlaySlideAgainSound(float delay) {
    DebugBuild::Log("Play slide sound");
    co_await GameSeconds(delay);
    Sounds().PlayVoice("09008");
}

Routine MonitorScreenControllerV2::ScreenAnimationProcedure(int index) {
    DebugBuild::Log("ScreenAnimationProcedure" + std::to_string(index) + " is called");
    const Recording& recording = Recordings[index];
    SetMonitorScreen(monitorTexture.at(recording.picture));
    UICanvasMainController::Instance()->backButton->SetActive(index != DogClip);    // a stray tap would leave the scene now
    SceneLoader::won = index == DogClip ? this : nullptr;
    SetDogRunningPlaneScale(recording.ground);
    Ref<Object> walker = walkers.at(size_t(index))->object;
    walker->SetLocalPosition(recording.from);
    if (recording.turn) walker->SetLocalEuler({0, *recording.turn, 0});
    walker->SetActive(true);
    walkers[size_t(index)]->SwitchIndicationEffect(false);
    if (index == HippoClip) DebugBuild::Log("Check 1");
    co_await GameSeconds(0.6);
    paths.at(size_t(index))->Init();    // again, because the ground has a new scale
    if (index == DogClip) co_await FindDog();
    else co_await WalkAround(index);
}

Routine MonitorScreenControllerV2::WalkAround(int index) {
    const Recording& recording = Recordings[index];
    Ref<DogController> walker = walkers.at(size_t(index));
    Ref<DogPathController> path = paths.at(size_t(index));
    while (true) {
        if (index == HippoClip) DebugBuild::Log("Check2");
        walker->StartFollowingCurrentPath(recording.duration, path);
        if (recording.runs) walker->StartRunning();
        else walker->StartWalking();
        if (recording.pauses) {
            co_await GameSeconds(4);
            path->PausePath();
            walker->StartStandby();
            co_await GameSeconds(4);
            path->ResumePath();
            walker->StartWalking();
        }
        co_await Until([path] { return !path->IsRunning(); });
        if (recording.rest == 0) continue;
        walker->StopRunning();
        DebugBuild::Log(fmt::format("ScreenAnimationProcedure{} has finishd", index));
        co_await GameSeconds(recording.rest);
    }
}

Routine MonitorScreenControllerV2::FindDog() {
    Ref<DogController> dog = walkers.at(DogClip);
    Ref<DogPathController> path = paths.at(DogClip);
    dog->StartFollowingCurrentPath(Recordings[DogClip].duration, path);
    dog->StartRunning();
    co_await GameSeconds(1);
    AudioRecord voice = Sounds().PlayVoice("09007");
    co_await Until([path] { return !path->IsRunning(); });
    dog->StopRunning();
    co_await WaitForAudioComplete(voice);

    MonitorScreenPanelProgressBarController::Instance()->SwitchProgressBar(false);
    co_await GameSeconds(0.5);
    MonitorCameraController::Instance()->ZoomToDog();
    LeagueTotal::SendEventByNoLabel("zqmpl036");
    co_await GameSeconds(1.5);
    SceneLoader::Instance().LoadScene("大场景");
}

}  // namespace police::MonitorScene
