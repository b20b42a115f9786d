#include "monitor/MonitorGameManager.h"

#include "base/Date.h"
#include "core/BasicEntry.h"
#include "memory/CaseState.h"
#include "memory/LeagueTotal.h"
#include "monitor/Monitor.h"
#include "monitor/Recordings.h"
#include "monitor/Tape.h"
#include "monitor/Timeline.h"
#include "parts/Effects.h"
#include "parts/SceneLoader.h"
#include "soundtrack/SoundManager.h"
#include "world/Tween.h"

namespace police::MonitorScene {
namespace {

constexpr const char* PageTimer = "场景时长-小狗丢失案页面";
constexpr const char* DisplayCount = "MONITORSCENEDISPLAYCOUNT";    // how often the child was shown how to drag, at most 2

std::string VoiceOf(int number) { return "09004_" + std::to_string(number); }

}  // namespace

void MonitorGameManager::Describe(Type<MonitorGameManager>& type) {
    type.FullName("MonitorScene.MonitorGameManager");
    type.Field("numberCanvas", &MonitorGameManager::numberCanvas);
    type.Needs("writeNumberEndEffect", &MonitorGameManager::writeNumberEndEffect);
    type.Needs("writeNumberEndEffectStartPosition", &MonitorGameManager::writeNumberEndEffectStartPosition);
}

void MonitorGameManager::OnCreated() {
    Singleton::OnCreated();
    LeagueTotal::SendTotalTimeBegin(PageTimer);
}

void MonitorGameManager::OnDestroyed() {
    LeagueTotal::SendTotalTimeEnd(PageTimer);
    Singleton::OnDestroyed();
}

void MonitorGameManager::OnFirstFrame() { Start(GameFlowProcedure()); }

void MonitorGameManager::LoadHomeScene() {
    After(GameSeconds(0.5), [] { SceneLoader::Instance().LoadScene(SceneLoader::PoliceScene); });
}

void MonitorGameManager::LoadMainScene() {
    After(GameSeconds(0.5), [] { SceneLoader::Instance().LoadScene("大场景"); });
}

Routine MonitorGameManager::GameFlowProcedure() {
    co_await NextFrame();
    LeagueTotal::SendEventByNoLabel("zqmpl032");
    co_await ZoomOutProcedure();
    co_await PushButtonProcedure();
    co_await InsertTapeProcedure();
    co_await WriteNumberProcedure();
    co_await ZoomInProcedure();
    co_await MonitorProcedure();
}

Routine MonitorGameManager::ZoomOutProcedure() {
    DebugBuild::Log("Start zoom out procedure");
    MonitorCameraController::Instance()->ZoomOutCamera();
    co_await GameSeconds(0.5);
}

Routine MonitorGameManager::PushButtonProcedure() {
    DebugBuild::Log("Start push button procedure");
    Ref<MonitorStartButtonController> button = MonitorStartButtonController::Instance();
    button->SwitchCollider(true);
    button->SwitchGlowingEffect(true);
    co_await GameSeconds(0.2);
    Sounds().PlaySceneSound("10007按钮闪烁提示", 0, true);
    co_await GameSeconds(Sounds().PlayVoice("09002")->Length());
    co_await Until([button] { return button->isButtonOn; });
    Sounds().DestorySound("10007按钮闪烁提示", true);
    Sounds().PlaySceneSound("10008按钮按下");
    MonitorScreenController::Instance()->SwitchMonitor(true);
    co_await GameSeconds(0.5);
    button->SwitchCollider(false);
    button->SwitchGlowingEffect(false);
}

Routine MonitorGameManager::InsertTapeProcedure() {
    DebugBuild::Log("Start insert tape procedure");
    LeagueTotal::SendEventByNoLabel("zqmpl033");
    Ref<TapeController> tape = TapeController::Instance();
    Ref<MonitorTapeSlotController> slot = MonitorTapeSlotController::Instance();
    tape->DisplayTape();
    co_await Until([tape] { return tape->IsHeld(); });
    float idle = 0;
    while (!slot->isTapeInserted) {
        co_await NextFrame();
        if (!tape->IsHeld()) idle += clocks.frame;
        if (idle < 3) continue;
        idle = 0;
        tape->PlayShakeAnimation();
    }
    slot->SwitchGlowEffect(false);
    LeagueTotal::SendEventByNoLabel("zqmpl034");
    co_await GameSeconds(0.8);
}

Routine MonitorGameManager::WriteNumberProcedure() {
    DebugBuild::Log("Start write number procedure");
    const Date::Parts today = Date::FromUnixMilliseconds(clocks.milliseconds).ToLocal().InParts();
    const int digits[] = {today.month / 10, today.month % 10, today.day / 10, today.day % 10};
    Sounds().PlayVoice("09003");
    for (size_t i = 0; i < std::size(digits); i++) {
        co_await UICanvasMainController::Instance()->StartWriteNumber(digits[i]);
        const float length = Sounds().PlayVoice(VoiceOf(digits[i]))->Length();
        co_await GameSeconds(0.4);
        PlayWriteNumberEndEffect(numberCanvas.at(i)->object->Position(), 0.5f);
        co_await GameSeconds(0.5);
        numberCanvas.at(i)->DisplayNumber(digits[i]);
        co_await GameSeconds(length - 0.3f);
    }
    if (BasicEntryInternalExt::GetLanguage() == "zh") {
        co_await Read(VoiceOf(today.month), 0, 1);
        co_await Read("09005_1", 0, 1);
        co_await Read(VoiceOf(today.day), 2, 3);
        co_await Read("09005_2", 2, 3);
        co_await GameSeconds(1);
    } else {
        for (size_t i = 0; i < std::size(digits); i++) co_await Read(VoiceOf(digits[i]), i, i);
    }
    LeagueTotal::SendEventByNoLabel("zqmpl035");
}

Routine MonitorGameManager::Read(std::string voice, size_t first, size_t last) {
    for (size_t i = first; i <= last; i++) ScaleTo(numberCanvas.at(i)->object, Vec3(1.4f), 0.2f).Loops(2, true);
    co_await GameSeconds(Sounds().PlayVoice(voice)->Length());
}

void MonitorGameManager::PlayWriteNumberEndEffect(Vec3 targetNumberCanvasPosition, float duration) {
    Sounds().PlaySceneSound("10012数字写好");
    writeNumberEndEffect->SetActive(false);
    writeNumberEndEffect->SetPosition(writeNumberEndEffectStartPosition->Position());
    writeNumberEndEffect->SetActive(true);
    MoveTo(writeNumberEndEffect, targetNumberCanvasPosition, duration);
}

Routine MonitorGameManager::ZoomInProcedure() {
    DebugBuild::Log("Start zoom in procedure");
    EffectPlay::Instance()->Stop("视频发光");
    MonitorCameraController::Instance()->ZoomInCamera();
    co_await GameSeconds(1);
    Sounds().PlaySceneSound("10013开屏播录像");
}

Routine MonitorGameManager::MonitorProcedure() {
    DebugBuild::Log("Start MonitorProcedure");
    Ref<MonitorScreenPanelProgressBarController> timeline = MonitorScreenPanelProgressBarController::Instance();
    timeline->SwitchProgressBar(true);
    co_await NextFrame();
    MonitorScreenControllerV2::Instance()->SwitchMonitorScreen(true, 0.1f);
    Sounds().PlayVoice("09008");
    timeline->SetScreenAnimationIndex(0, false);
    const int shown = PlayerPrefsDataManage::GetInt(DisplayCount);
    if (shown > 1) co_return;
    timeline->SwitchIndication(true);
    PlayerPrefsDataManage::SetInt(DisplayCount, shown + 1);
}

}  // namespace police::MonitorScene
