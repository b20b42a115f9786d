/*
 * Controls the officer's home: creating him, the taps on map and door, and the tutorial that leads
 * from one to the other. CanClick is the shared gate. It starts out false until both tutorial
 * tasks are done, is opened by GuideToMapEntrance and PlayerTurnToTaskPlaceAndTalk when the child
 * should tap, and closes once the officer leaves. Player is null until CreateCharacter has run, so
 * whatever uses him must come later.
 */
#include "town/MainSceneManager.h"

#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/LoadingScene.h"
#include "town/MainSceneUIManager.h"
#include "town/SoundPlayManager.h"

namespace police::town {

// StartTurnToTaskPlaceAndTalk starts the routine under this name, and StopTurnToTaskPlaceAndTalk
// finds it by the same name.
constexpr const char* Answer = "PlayerTurnToTaskPlaceAndTalk";

void MainSceneManager::Describe(Type<MainSceneManager>& type) {
    type.Needs("CharacterPos", &MainSceneManager::CharacterPos);
    type.Needs("MapEntrance", &MainSceneManager::MapEntrance);
    type.Needs("TaskEntrance", &MainSceneManager::TaskEntrance);
    type.Needs("DoorAnim", &MainSceneManager::DoorAnim);
    type.Needs("TaskManager", &MainSceneManager::TaskManager);
    type.Needs("MoveToDoorPath", &MainSceneManager::MoveToDoorPath);
    type.Field("CanClick", &MainSceneManager::CanClick);
}

void MainSceneManager::OnFirstFrame() {
    SoundPlayManager::PlayBackgroundSound();
    CanClick = PlayerStorageData::HasGuideFirstTaskBefore && PlayerStorageData::HasGuideSecondTaskBefore;
    if (PlayerStorageData::SelectCharacter != SelectCharacterEnum::Null) CreateCharacter(false);
    else MainSceneUIManager::Instance()->ShowRoleChoseUI();
    // This comes after CreateCharacter because opening the map turns the officer towards it. The
    // exchange clears the request, so the map opens by itself only once, and the request is used
    // up even if CanClick is false.
    if (std::exchange(CommonData::ChangeToMainSceneShowMap, false)) MapEntranceOnClick(nullptr);
    EventTriggerListener::Get(MapEntrance).onClick.Add<&MainSceneManager::MapEntranceOnClick>(this);
    EventTriggerListener::Get(TaskEntrance).onClick.Add<&MainSceneManager::TaskEntranceOnClick>(this);
}

void MainSceneManager::CreateCharacter(bool createBySelectUI) {
    // The description of the enum value is also the name of the officer's template, so the two
    // must agree.
    const std::string name = Utility::GetEnumDescription(SelectCharacterEnum(PlayerStorageData::SelectCharacter));
    Player = Utility::InstantiateGOByResources("主场景/角色/" + name, CharacterPos)->Get<PlayerController>();
    if (createBySelectUI) {
        Player->PlayeAppearAnim();
        auto appearing = resources.Need<Template>("主场景/角色/角色出现特效");
        Utility::InstantiateLocalGO(appearing, CharacterPos)->Destroy(GameSeconds(2));
        // The tutorial goes on from here: the end of his introduction shows the first task.
        Player->SetIntroduceStateEndCallback(this, [this] { IntroduceEndGuideToTask(); });
    }
    if (std::exchange(CommonData::HasHelped, false)) Player->Get<Animator>()->Play("点击.跳");
    if (PlayerStorageData::HasGuideSecondTaskBefore) PlayerAttributeValuesManager::Instance()->StartRunning();
}

// --- The two ways out ---

void MainSceneManager::MapEntranceOnClick(Ref<Object>) {
    if (!CanClick) return;
    Ref<MainSceneUIManager> ui = MainSceneUIManager::Instance();
    // This runs when the map closes. A hungry officer who hasn't been fed in the tutorial comes
    // before the task tip. SetHungerValue relies on this when it skips its guide because the map
    // is open.
    ui->ShowMapUI(this, [this, ui] {
        const bool isHungry = PlayerStorageData::PlayerHungerValue == 0;
        if (isHungry && !PlayerStorageData::HasGuideRecoverAttributeBefore) ui->AttributeUI->GuideRecoverValue();
        else TaskManager->StartTaskTip();
    });
    ui->HideGuide();
    TaskManager->StopTaskTip();
    Player->LookAtMap();    // so that he isn't in the middle of a game when it closes
}

void MainSceneManager::TaskEntranceOnClick(Ref<Object>) {
    // Without an open task there is nowhere to go, so the door doesn't react.
    if (!CanClick || TaskOffers::TaskList.empty()) return;
    DoorAnim->SetTrigger("Open");
    // The path begins at the world's origin, where CharacterPos is.
    std::vector<Vec3> path{Vec3(0)};
    for (Ref<Object> point : MoveToDoorPath) path.push_back(point->Position());
    Player->ChangeClothAndMoveTo(std::move(path), this, [] { LoadingScene::Load(ProjectSceneEnum::大地图); });
    Start(FollowOut());
    // Keeps a second tap from starting another walk and another FollowOut.
    CanClick = false;
    MainSceneUIManager::Instance()->HideGuide();
    TaskManager->StopTaskTip();
}

Routine MainSceneManager::FollowOut() {
    // The screen's controls stay until his animator leaves this state. The camera then waits 1.1 s
    // and flies for 0.4 s, so it reaches the doorway 1.5 s after the change.
    co_await StateLeft(Player->Get<Animator>(), "变身");
    MainSceneUIManager::Instance()->HideMainSceneUI();
    LoadingScene::FlyInto(DoorAnim->object->Child("街"), 0.4f).After(1.1f);    // once he is outside
}

// --- Showing a child around ---

void MainSceneManager::GuideToMapEntrance() {
    // Once both tutorial tasks are done, neither sound plays, but the hand still points at the
    // map.
    if (!PlayerStorageData::HasGuideFirstTaskBefore) SoundPlayManager::PlayGuideSound(GuideSoundEnum::这里有很多卡片进去看看吧);
    else if (!PlayerStorageData::HasGuideSecondTaskBefore) SoundPlayManager::PlayGuideSound(GuideSoundEnum::现在要唤醒哪张卡片呢);
    CanClick = true;
    Player->LookAtMap();
    MainSceneUIManager::Instance()->GuideToClickMapPlace(MapEntrance->Position());
}

void MainSceneManager::StartTurnToTaskPlaceAndTalk() { Start(PlayerTurnToTaskPlaceAndTalk(0), Answer); }
void MainSceneManager::StopTurnToTaskPlaceAndTalk() { StopRoutines(Answer); }

Routine MainSceneManager::PlayerTurnToTaskPlaceAndTalk(float delayTime) {
    using enum GuideSoundEnum;
    co_await GameSeconds(delayTime);
    Player->TurnToTaskPlaceAndTalk();
    const float length = SoundPlayManager::PlayGuideSoundByPlayer(收到马上就到塔维, 收到马上就到妮莎);
    const bool isFirst = !PlayerStorageData::HasGuideFirstTaskBefore;
    // After the tutorial, the answer is all there is: no hand appears and CanClick stays as it
    // was.
    if (!isFirst && PlayerStorageData::HasGuideSecondTaskBefore) co_return;
    Player->LookAtDoor();    // he plays no games while his friend waits
    // Waits for the length of his answer, so the next voice doesn't talk over it.
    co_await GameSeconds(length);
    // On the first task one of two sounds plays. On the second, a sound plays only if the place is
    // unlocked, but the door opens for taps and the hand appears either way.
    if (isFirst) {
        const bool areAwake = ConfigData::IsPlaceUnlocked(TaskPlaceEnum::森林, 1);
        SoundPlayManager::PlayGuideSound(areAwake ? 卡片都唤醒好了唤醒好了就快来帮忙 : 我们去找蒙铎吧);
    } else if (ConfigData::IsPlaceUnlocked(TaskPlaceEnum::森林, 2)) {
        SoundPlayManager::PlayGuideSound(出发喽小小超人哪里需要去哪里);
    }
    CanClick = true;
    MainSceneUIManager::Instance()->GuideToClickTaskPlace(TaskEntrance->Position());
}

void ShelfBall::OnFrame() {
    Ref<PlayerController> player = MainSceneManager::Instance()->Player;
    // The ball also shows while there is no officer yet, as when the child is still choosing one.
    Get<MeshRenderer>()->SetEnabled(!player || !player->object->Child("球")->ActiveSelf());
}

}  // namespace police::town
