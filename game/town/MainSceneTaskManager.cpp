#include "town/MainSceneTaskManager.h"

#include <algorithm>

#include "parts/Utility.h"
#include "town/MainSceneManager.h"
#include "town/MainSceneUIManager.h"
#include "town/SoundPlayManager.h"
#include "town/TownPlaces.h"

namespace police::town {

constexpr const char* Tip = "ShowTaskTip";

void MainSceneTaskManager::Describe(Type<MainSceneTaskManager>& type) {
    type.Needs("MapCamera", &MainSceneTaskManager::MapCamera);
    type.Needs("MapShowTip", &MainSceneTaskManager::MapShowTip);
    type.Needs("PlaceList", &MainSceneTaskManager::PlaceList);
    type.Needs("RoleList", &MainSceneTaskManager::RoleList);
    type.Field("TaskEffects", &MainSceneTaskManager::TaskEffects);
    type.Needs("AlarmEffect", &MainSceneTaskManager::AlarmEffect);
}

void MainSceneTaskManager::OnFirstFrame() {
    TaskList.clear();
    GetATask();
    GetATask();
    if (!MainSceneUIManager::Instance()->MapUI->object->IsActive()) StartTaskTip();
}

void MainSceneTaskManager::StartTaskTip() {
    StopTaskTip();
    isCloseTip = false;
    const bool isFirst = !PlayerStorageData::HasGuideFirstTaskBefore;
    if (!isFirst && PlayerStorageData::HasGuideSecondTaskBefore) {
        Start(ShowTaskTip(10), Tip);
        return;
    }
    if (isFirst && PlayerStorageData::SelectCharacter == SelectCharacterEnum::Null) return;
    const bool areAwake = std::ranges::all_of(std::string_view(isFirst ? "abcd" : "efg"), [](char letter) {
        return PlayerStorageData::HasBought(std::string(1, letter));
    });
    const bool hasBeenThere = isFirst ? PlayerStorageData::HasFirstEnterTaskMap : PlayerStorageData::HasSecondEnterTaskMap;
    if (!areAwake && hasBeenThere) MainSceneManager::Instance()->GuideToMapEntrance();
    else Start(ShowTaskTip(1), Tip);
}

void MainSceneTaskManager::StopTaskTip() {
    isCloseTip = true;
    StopRoutines(Tip);
    MainSceneManager::Instance()->StopTurnToTaskPlaceAndTalk();
    AlarmEffect->object->SetActive(false);
    if (Ref<PlayerController> player = MainSceneManager::Instance()->Player) player->Listen(false);
    if (MainSceneUIManager::Instance()->TaskScreen->object->ActiveSelf()) MainSceneUIManager::Instance()->HideTaskScreen();
}

void MainSceneTaskManager::ShowTaskImmediately() {
    StopTaskTip();
    isCloseTip = false;
    Start(ShowTaskTip(0), Tip);
}

Routine MainSceneTaskManager::ShowTaskTip(float delayTime) {
    co_await GameSeconds(delayTime);
    if (TaskList.empty()) co_return;
    AlarmEffect->object->SetActive(true);
    MainSceneManager::Instance()->Player->Listen(true);
    co_await GameSeconds(2);
    AlarmEffect->object->SetActive(false);
    Ref<MainSceneUIManager> ui = MainSceneUIManager::Instance();
    if (std::exchange(isFirstTip, false)) ui->ShowTaskScreen();
    MapShowTip->SetActive(true);
    taskTipIndex = 0;
    const PushTask task = TaskList[taskTipIndex];
    ShowTask(task);
    const Voice voice = VoiceOf(task);
    if (voice.tavik != GuideSoundEnum::Null)
        co_await GameSeconds(SoundPlayManager::PlayGuideSoundByPlayer(voice.tavik, voice.nisha));
    ui->HideTaskScreen();
    if (isCloseTip) co_return;
    MainSceneManager::Instance()->StartTurnToTaskPlaceAndTalk();
    Start(ShowTaskTip(8), Tip);
}

void MainSceneTaskManager::ShowTask(const PushTask& task) {
    const std::string role = Utility::GetEnumDescription(task.Role), place = Utility::GetEnumDescription(task.Place);
    for (Ref<Object> figure : RoleList) {
        figure->SetActive(figure->name == role);
        if (IsTrouble(task)) figure->Get<Animator>()->Play("担心");
    }
    auto there = std::ranges::find_if(PlaceList, [&](const Ref<Object>& one) { return one->name == place; });
    if (there != PlaceList.end()) {
        MapCamera->object->SetPosition((*there)->Position());
        (*there)->Get<TownTroubles>()->Show(task);
    }
    for (Ref<ParticleSystem> effect : TaskEffects) {
        effect->object->SetActive(true);
        effect->Play();
    }
}

}  // namespace police::town
