#include "town/TownPlaces.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "data/Resources.h"
#include "figures/Lively.h"
#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/MainSceneMapPlayer.h"
#include "town/PlayerController.h"
#include "town/PlayerStorageData.h"
#include "town/SoundPlayManager.h"

namespace police::town {

// --- Letters ---

void TownLetters::Describe(Type<TownLetters>& type) {
    type.Needs("Places", &TownLetters::Places);
    type.Field("Letters", &TownLetters::Letters);
    type.Field("Models", &TownLetters::Models);
}

void TownLetters::Show(const std::vector<std::string>& letters) {
    if (!letters.empty()) Letters = letters;
    const size_t count = std::min(Letters.size(), Places.size());
    if (origins.empty())
        for (Ref<MeshRenderer> place : Places) origins.push_back(place->object->LocalPosition());
    auto middle = [this](size_t places) {
        float sum = 0;
        for (size_t i = 0; i < places; i++) sum += origins[i].x;
        return places ? sum / float(places) : 0;
    };
    const Vec3 shift(middle(Places.size()) - middle(count), 0, 0);
    for (size_t i = 0; i < Places.size(); i++) {
        Places[i]->object->SetActive(i < count);
        Places[i]->object->SetLocalPosition(origins[i] + shift);
    }
    ShowFaces(Models);
}

void TownLetters::ShowFaces(const std::vector<std::string>& models) {
    for (size_t i = 0; i < std::min(Letters.size(), Places.size()); i++) {
        const std::string& model = models.at(std::min(i, models.size() - 1));
        Places[i]->mesh = resources.Load<Mesh>(model + "#" + char(std::toupper(Letters[i].at(0))));
    }
}

// --- What friends call about ---

static Ref<Animator> ShowTrouble(const std::vector<Ref<Animator>>& troubles, const TaskOffers::PushTask& task) {
    const bool isSecondPart = ConfigData::TaskConfig()->GetTaskPlaceIndex(task.TaskID) == 2;
    const size_t kind = task.IsMainTask ? isSecondPart : size_t(CommonData::PlantGameIndex);
    Ref<Animator> trouble = troubles.at(kind % troubles.size());
    trouble->object->SetActive(true);
    if (Ref<TownLetters> shown = trouble->Get<TownLetters>()) shown->Show(TownStory::LettersOf(task.TaskID));
    return trouble;
}

void TownTroubles::Describe(Type<TownTroubles>& type) {
    type.Field("Story", &TownTroubles::Story);
    type.Field("Games", &TownTroubles::Games);
    type.Field("Asleep", &TownTroubles::Asleep);
}

void TownTroubles::Show(const TaskOffers::PushTask& task) {
    Ref<Animator> trouble = ShowTrouble(task.IsMainTask ? Story : Games, task);
    if (!Asleep) return;
    // In the second part, the friend says what has happened to the letters: then that is shown, even if they are still asleep.
    const bool areAsleep = TaskOffers::GetMainTaskPlaceIndex() == 1 && !TownStory::CanPlay(task);
    trouble->object->SetActive(!areAsleep);
    Asleep->object->SetActive(areAsleep);
    if (areAsleep) Asleep->Show(TownStory::AsleepFor(task));
}

// --- What all places have in common ---

void TownPlace::Describe(Type<TownPlace>& type) {
    type.Needs("HeroPos", &TownPlace::HeroPos);
    type.Field("HeroState", &TownPlace::HeroState);
    type.Needs("ReturnButton", &TownPlace::ReturnButton);
    type.Field("Door", &TownPlace::Door);
    type.Method<&TownPlace::GoHome>("GoHome");
}

void TownPlace::OnFirstFrame() {
    ReturnButton->click.Add(this, [this] { GoHome(); });
    SoundPlayManager::PlayBackgroundSound();
    SelectCharacterEnum chosen = PlayerStorageData::SelectCharacter;
    if (chosen == SelectCharacterEnum::Null) chosen = SelectCharacterEnum::塔维;
    Ref<Object> figure = Utility::InstantiateGOByResources("主场景/职业界面/" + Utility::GetEnumDescription(chosen), HeroPos);
    Ref<MainSceneMapPlayer> player = figure->Get<MainSceneMapPlayer>();
    player->Init();
    hero = player->PlayerAnim;
    hero->Play(HeroState);
    figure->Child("影")->SetActive(false);    // his shadow is for the upright map, not for the ground
    figure->SetLayerOfAll(Default);
}

void TownPlace::GoHome() {
    if (!Door) return LoadingScene::Load(ProjectSceneEnum::主场景);
    if (std::exchange(isGoingIn, true)) return;
    Door->SetTrigger("Open");
    Door->object->Child("这里")->SetActive(false);
    const Vec3 doorway = Door->object->Position(), out = Door->object->Forward();
    const Vec3 doorstep = doorway + out * 0.5f, inside = doorway - out * 0.75f;
    const Vec3 aside = inside + Door->object->Right() * 1.3f;    // behind the wall
    hero->Play("跑");
    RunAlong(hero->object, {hero->object->Position(), doorstep, inside, aside}, 2.1f);
    LoadingScene::FlyInto(Door->object, 1.1f).After(1.2f).OnComplete(this, [] {
        LoadingScene::Load(ProjectSceneEnum::主场景);
    });
}

void TownPlace::Worry(Ref<Animator> friendInNeed) {
    friendInNeed->Play("担心");
    hero->Play("担心");
}

void TownPlace::Ask(GuideSoundEnum line) {
    const GameSeconds again(SoundPlayManager::PlayGuideSound(line) + 8);
    asking = Every(again, [line] { SoundPlayManager::PlayGuideSound(line); });
}

// --- The map of the town ---

void TownMapPlace::Describe(Type<TownMapPlace>& type) {
    type.Base<TownPlace>();
    type.Needs("RoleList", &TownMapPlace::RoleList);
    type.Needs("Stands", &TownMapPlace::Stands);
    type.Needs("Asleep", &TownMapPlace::Asleep);
}

void TownMapPlace::OnFirstFrame() {
    TownPlace::OnFirstFrame();
    TownStory::EnterTaskMap();
    if (TaskOffers::TaskList.empty()) TaskOffers::GetATask();
    size_t stand = 0;
    for (const TaskOffers::PushTask& offer : TaskOffers::TaskList) {
        const TaskOffers::PushTask task = TownStory::TaskOf(offer.Role);
        const std::string name = Utility::GetEnumDescription(task.Role);
        auto role = std::ranges::find_if(RoleList, [&](const auto& one) { return one->name == name; });
        if (role == RoleList.end() || (*role)->ActiveSelf() || stand == Stands.size()) continue;    // one figure per role
        (*role)->SetActive(true);
        (*role)->SetPosition(Stands[stand]->Position());
        if (TaskOffers::IsTrouble(task)) Worry((*role)->Child("身体")->Get<Animator>());
        const bool areAsleep = !TownStory::CanPlay(task);
        Ref<Object> letters = Asleep[stand]->object;
        letters->SetActive(areAsleep);
        if (areAsleep) Asleep[stand]->Show(TownStory::AsleepFor(task));
        if (stand++ == 0) Ask(areAsleep ? GuideSoundEnum::_00023 : GuideSoundEnum::_00022);
        for (Ref<Object> touched : {*role, letters})
            EventTriggerListener::Get(touched).onClick.Add(this, [task](Ref<Object>) {
                LoadingScene::Load(TownStory::GoTo(task));
            });
    }
}

// --- A place where a friend needs help ---

void TownGamePlace::Describe(Type<TownGamePlace>& type) {
    type.Base<TownPlace>();
    type.Field("Place", &TownGamePlace::Place);
    type.Field("IsStory", &TownGamePlace::IsStory);
    type.Field("Role", &TownGamePlace::Role);
    type.Needs("Friend", &TownGamePlace::Friend);
    type.Needs("Troubles", &TownGamePlace::Troubles);
    type.Static("PlantGameIndex", &CommonData::PlantGameIndex);
    type.Needs("RewardUI", &TownGamePlace::RewardUI);
}

void TownGamePlace::OnFirstFrame() {
    TownPlace::OnFirstFrame();
    if (Place == TaskPlaceEnum::超市 && !IsStory) {
        Role = CommonData::SuperMarketRole;
        Friend->Child(Utility::GetEnumDescription(Role))->SetActive(true);
    }
    friendAnimator = Friend->GetBelow<Animator>();
    const TaskOffers::PushTask task{IsStory ? TownStory::StepAt(Place) : 0, IsStory, Place, Role};
    if (TaskOffers::IsTrouble(task)) Worry(friendAnimator);
    LookAtEachOther(hero->object, friendAnimator->object);
    letters = TownStory::LettersOf(task.TaskID);
    trouble = ShowTrouble(Troubles, task);
    Ask(GuideSoundEnum::_00024);
    EventTriggerListener::Get(trouble->object).onClick.Add(this, [this](Ref<Object>) { Start(Help()); });
}

Routine TownGamePlace::Help() {
    if (std::exchange(isDone, true)) co_return;
    delays.Cancel(asking);
    ReturnButton->object->SetActive(false);    // leaving now would lose the energy ball for the next letters
    for (Ref<Animator> one : {hero, trouble}) one->SetTrigger("Help");
    co_await StateEntered(trouble, "帮忙");
    friendAnimator->SetTrigger("Help");
    trouble->object->Child("声")->Get<AudioSource>()->Play();
    co_await StateEntered(trouble, "好了");
    if (Ref<TownLetters> shown = trouble->Get<TownLetters>()) shown->Smile();
    for (Ref<Animator> figure : {hero, friendAnimator}) figure->SetTrigger("Glad");
    co_await StateLeft(friendAnimator, "开心");

    auto goOn = [this] {
        if (IsStory) TownStory::Complete(Place);
        CommonData::HasHelped = true;
        hero->CrossFade("高兴", 0.1f);                    // he cheers again, now for the ball
        After(GameSeconds(0.8), [this] { GoHome(); });    // the child sees that the ball is there
    };
    Ref<RewardView> reward = Utility::InstantiateGO(RewardUI, nullptr)->Get<RewardView>();
    reward->Init(Role, this, goOn, letters);
    hero->object->Parent()->SetParent(reward->RoleParent->Child("主角").Get(), false);    // cheering
    using enum GuideSoundEnum;
    const GuideSoundEnum thanks = std::array{_00038, _00039, _00040, _00044}.at(size_t(Role));
    co_await GameSeconds(SoundPlayManager::PlayGuideSound(thanks));
    for (size_t i = 0; i < std::min(letters.size(), reward->WordsPosition.size()); i++) {
        reward->WordsPosition[i]->GetBelow<Animator>()->PlayFrom("开心1", 0.4f);
        co_await GameSeconds(SoundPlayManager::PlayLetter(letters[i]));
    }
}

}  // namespace police::town
