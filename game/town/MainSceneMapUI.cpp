#include "town/MainSceneMapUI.h"

#include <algorithm>

#include "parts/AnimationStateMachine.h"
#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/EnergyManager.h"
#include "town/LoadingScene.h"
#include "town/MainSceneUIManager.h"
#include "town/PlayerStorageData.h"
#include "town/SoundPlayManager.h"

namespace police::town {

void MainSceneMapUI::Describe(Type<MainSceneMapUI>& type) {
    type.Needs("ReturnButton", &MainSceneMapUI::ReturnButton);
    type.Needs("CardItems", &MainSceneMapUI::CardItems);
    type.Needs("PlaceItems", &MainSceneMapUI::PlaceItems);
    type.Needs("ScrollMap", &MainSceneMapUI::ScrollMap);
    type.Needs("PlayerParent", &MainSceneMapUI::PlayerParent);
    type.Needs("PlayerStartPos", &MainSceneMapUI::PlayerStartPos);
    type.Needs("ShowWordPos", &MainSceneMapUI::ShowWordPos);
    type.Needs("ShowWordEffect", &MainSceneMapUI::ShowWordEffect);
    type.Field("MapStartMoveSpeed", &MainSceneMapUI::MapStartMoveSpeed);
    type.Field("canControl", &MainSceneMapUI::canControl);
    type.Method<&MainSceneMapUI::GuideToClickWord>("GuideToClickWord");
}

void MainSceneMapUI::OnFirstFrame() {
    EventTriggerListener::Get(ReturnButton).onClick.Add<&MainSceneMapUI::ReturnButtonOnClick>(this);
}

void MainSceneMapUI::Control(bool isFree) {
    canControl = isFree;
    ScrollMap->horizontal = isFree && PlayerStorageData::HasGuideSecondTaskBefore;    // the tutorial's hand doesn't scroll
}

// --- Opening and closing ---

void MainSceneMapUI::Init(Thing* owner, std::function<void()> callback) {
    closeCallback.Clear();
    closeCallback.Add(owner, std::move(callback));
    if (!player) {
        const std::string name = Utility::GetEnumDescription(SelectCharacterEnum(PlayerStorageData::SelectCharacter));
        player = Utility::InstantiateGOByResources("主场景/职业界面/" + name, PlayerParent)->Get<MainSceneMapPlayer>();
    }
    player->Init();
    player->object->SetPosition(RebuildItems());

    const float target = ContentXFor(*player->object);
    Control(false);
    MoveContent(target + 800);
    if (ScrollMap->Share() < 0) {
        ScrollMap->SetShare(0);
        if (!PlayerStorageData::HasGuideSecondTaskBefore) {
            canControl = true;
            delays.Invoke(this, "GuideToClickWord", GameSeconds(1));
            return;
        }
    }
    Ref<Rect> content = ScrollMap->content;
    TweenTo(content.Get(), content->position.x, target, 800 / MapStartMoveSpeed).For(this).OnComplete(this, [this] {
        Control(true);
        if (!PlayerStorageData::HasGuideSecondTaskBefore) GuideToClickWord();
    });
}

Vec3 MainSceneMapUI::RebuildItems() {
    Vec3 standing = PlayerStartPos->Position();
    for (Ref<MainSceneMapWordItem> card : CardItems) {
        const bool isAwake = PlayerStorageData::HasBought(card->CardWord);
        card->SetLock(!isAwake);
        card->SetClickCallBack(this, [this](Ref<MainSceneMapWordItem> item) { ClickCard(item); });
        const auto path = card->Path();
        if (isAwake && !path.empty() && path.back()->Position().x > standing.x) standing = path.back()->Position();
    }
    for (Ref<MainSceneMapPlaceItem> place : PlaceItems) {
        place->SetLock(!place->CanUnlock());
        place->SetClickCallback(this, [this](Ref<MainSceneMapPlaceItem> item) { ClickPlace(item); });
    }
    return standing;
}

// Stops everything that is still running. The next opening starts from the saved state.
void MainSceneMapUI::ReturnButtonOnClick(Ref<Object>) {
    Ref<MainSceneUIManager> ui = MainSceneUIManager::Instance();
    StopRoutines();
    StopTweens(this);
    delays.CancelInvoke(this);
    player->Stop();
    ui->EnergyBollUI->StopFlight();
    object->SetActive(false);
    HideWord();
    Control(true);
    ui->ShowAttributeUI();
    ui->HideGuide();
    SoundPlayManager::PlayBackgroundSound();
    closeCallback.Raise();
}

// --- Where the map stands ---

// Returns the map's x that brings the object as near to the middle of the screen as scrolling allows.
float MainSceneMapUI::ContentXFor(const Object& centred) const {
    Ref<Rect> content = ScrollMap->content;
    const float now = content->position.x;
    content->position.x = now - centred.Position().x;
    ScrollMap->SetShare(Clamp01(ScrollMap->Share()));
    const float wanted = std::exchange(content->position.x, now);
    content->Arrange();
    return wanted;
}

bool MainSceneMapUI::IsAtEdge(const Object& shown, float margin) const {
    return std::abs(shown.Position().x) > ScrollMap->Get<Rect>()->Size().x / 2 - margin;
}

void MainSceneMapUI::MoveContent(float x) {
    ScrollMap->content->position.x = x;
    ScrollMap->content->Arrange();
}

void MainSceneMapUI::MoveItemToCenter(Ref<MainSceneMapItem> item, std::function<void()> callback) {
    Ref<Rect> content = ScrollMap->content;
    TweenTo(content.Get(), content->position.x, ContentXFor(*item->object), 0.2f)
        .For(this)
        .OnComplete(this, std::move(callback));
}

void MainSceneMapUI::UpdatePlayerPos() {
    if (player->object->Position().x == 0) return;
    MoveContent(Lerp(ScrollMap->content->position.x, ContentXFor(*player->object), Clamp01(3 * clocks.frame)));
}

// --- Showing a child around ---

void MainSceneMapUI::GuideToClickWord() {
    const std::string_view wanted = !PlayerStorageData::HasGuideFirstTaskBefore    ? "abcd"
                                    : !PlayerStorageData::HasGuideSecondTaskBefore ? "efg"
                                                                                   : "";
    Ref<MainSceneUIManager> ui = MainSceneUIManager::Instance();
    for (Ref<MainSceneMapWordItem> card : CardItems) {
        const std::string& word = card->CardWord;
        if (word.size() != 1 || wanted.find(word) == std::string_view::npos || PlayerStorageData::HasBought(word)) continue;
        const Vec3 at = card->object->Position();
        if (IsAtEdge(*card->object, 100) && std::abs(ContentXFor(*card->object) - ScrollMap->content->position.x) > 1)
            return MoveItemToCenter(card, [this] { GuideToClickWord(); });    // it lies outside of the screen
        if (word == "a") SoundPlayManager::PlayGuideSound(GuideSoundEnum::点击卡片就能唤醒卡片了哦);
        if (word == "e") SoundPlayManager::PlayGuideSound(GuideSoundEnum::快来唤醒EFG吧);
        return ui->GuideToClickUI({at.x, at.y, -200}, 300);
    }
    ui->GuideToClickUI(ReturnButton->Position(), 200);
}

// --- Waking a letter ---

void MainSceneMapUI::ClickCard(Ref<MainSceneMapWordItem> item) {
    MainSceneUIManager::Instance()->HideGuide();
    if (!canControl) return;
    const size_t i = size_t(std::ranges::find(CardItems, item) - CardItems.begin());
    if (PlayerStorageData::HasBought(item->CardWord)) ShowWord(item);
    else if (i == 0 || PlayerStorageData::HasBought(CardItems.at(i - 1)->CardWord)) UnclockCard(item);
    else item->ShakeLock();
}

void MainSceneMapUI::UnclockCard(Ref<MainSceneMapWordItem> item) {
    if (PlayerStorageData::EnergyBoll < 1) return item->ShakeLock();
    currentUnlockCard = item;
    ScrollMap->velocity = 0;
    Control(false);
    PlayerStorageData::BuyNewWord(item->CardWord);
    EnergyManager::Instance()->ReduceEnergy(item->object->Position(), this, [this, item] {
        item->ShowUnlockCard();
        player->PlayerAnim->Play("高兴");
        player->MoveToPosition(item->Path(), this, [this] { PlayerMoveComplete(); }, [this] { UpdatePlayerPos(); }, 1);
    });
}

void MainSceneMapUI::PlayerMoveComplete() {
    Control(true);
    currentUnlockCard->ShowUnlockRoad();
    Start(UnlockPlace());
}

Routine MainSceneMapUI::UnlockPlace() {
    auto opens = [](const Ref<MainSceneMapPlaceItem>& place) { return place->IsLock && place->CanUnlock(); };
    auto place = std::ranges::find_if(PlaceItems, opens);
    if (place == PlaceItems.end()) {
        if (!PlayerStorageData::HasGuideSecondTaskBefore) GuideToClickWord();
        co_return;
    }
    Ref<MainSceneMapPlaceItem> opening = *place;
    Control(false);
    co_await GameSeconds(1);
    MoveItemToCenter(opening, [this, opening] {
        opening->ShowUnlockPlace();
        opening->ShowUnlockRoad();
        Control(true);
        if (!PlayerStorageData::HasGuideSecondTaskBefore) delays.Invoke(this, "GuideToClickWord", GameSeconds(2));
    });
}

// --- A letter that is awake ---

void MainSceneMapUI::ShowWord(Ref<MainSceneMapWordItem> item) {
    Control(false);
    HideWord();
    dancingLetter = item->CardImage->object;
    dancingLetter->SetActive(false);                  // it has left its card
    createdShowWord = Utility::InstantiateGOByResources("UI/职业界面字母/" + item->CardWord, ShowWordPos);
    const Vec3 card = item->object->Position();
    ShowWordPos->SetPosition({card.x, card.y - 100, -500});
    if (IsAtEdge(*item->object, 250)) MoveItemToCenter(item, [] {});    // takes the letter along
    Ref<Animator> letter = createdShowWord->GetBelow<Animator>();
    letter->Play("开心" + std::to_string(chance.Range(1, 3)));
    SoundPlayManager::PlayLetter(item->CardWord);
    ShowWordEffect->object->SetPosition({card.x, card.y + 50, -40});    // behind it, and behind the officer
    ShowWordEffect->object->SetActive(true);
    ShowWordEffect->Play();
    AnimationStateMachine::Drive(letter, this, nullptr, [this](int) { WordPlayAnimationEnd(); });
}

void MainSceneMapUI::WordPlayAnimationEnd() {
    Control(true);
    ShowWordEffect->object->SetActive(false);
    // It shrinks to the place and size of the picture on its card, which then appears.
    MoveLocalTo(createdShowWord, Axis::Y, 0.17f, 0.2f);
    ScaleTo(createdShowWord, Vec3(0.52f), 0.2f).OnComplete(this, [this] { HideWord(); });
    if (!PlayerStorageData::HasGuideSecondTaskBefore) GuideToClickWord();
}

void MainSceneMapUI::HideWord() {
    if (createdShowWord) {
        StopTweens(createdShowWord.Get());
        createdShowWord->Destroy();
    }
    createdShowWord = nullptr;
    if (dancingLetter) dancingLetter->SetActive(true);
    ShowWordEffect->object->SetActive(false);
}

// --- Places ---

void MainSceneMapUI::ClickPlace(Ref<MainSceneMapPlaceItem> item) {
    if (!canControl || !PlayerStorageData::HasGuideFirstTaskBefore || !PlayerStorageData::HasGuideSecondTaskBefore) return;
    if (item->IsLock) return item->ShakeLock();
    if (!ConfigData::IsMainTaskComplete(item->Place) && item->Place != ConfigData::GetCurrentMainTaskPlace())
        return LoadingScene::Load(ProjectSceneEnum::大地图);
    CommonData::MainTaskID = item->TaskID;
    LoadingScene::LoadMainTaskScene(item->Place);
}

}  // namespace police::town
