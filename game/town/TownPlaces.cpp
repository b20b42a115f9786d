#include "town/TownPlaces.h"

#include <algorithm>

#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/MainSceneMapPlayer.h"
#include "town/PlayerStorageData.h"
#include "town/SoundPlayManager.h"

namespace police::town {

void TownPlace::Describe(Type<TownPlace>& type) {
    type.Needs("HeroPos", &TownPlace::HeroPos);
    type.Needs("ReturnButton", &TownPlace::ReturnButton);
    type.Method<&TownPlace::GoHome>("GoHome");
}

void TownPlace::OnFirstFrame() {
    ReturnButton->click.Add(this, [this] { GoHome(); });
    SoundPlayManager::PlayBackgroundSound();
    const SelectCharacterEnum hero = PlayerStorageData::SelectCharacter;
    if (hero == SelectCharacterEnum::Null) return;
    Ref<Object> figure = Utility::InstantiateGOByResources("主场景/职业界面/" + Utility::GetEnumDescription(hero), HeroPos);
    figure->Get<MainSceneMapPlayer>()->Init();
    figure->Child("影")->SetActive(false);    // this shadow is for the upright map, not for the ground
    figure->SetLayerOfAll(Default);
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
        const bool areAsleep = !TownStory::CanPlay(task);
        Asleep[stand]->SetActive(areAsleep);
        if (stand++ == 0) SoundPlayManager::PlayGuideSound(areAsleep ? GuideSoundEnum::_00023 : GuideSoundEnum::_00022);
        EventTriggerListener::Get(*role).onClick.Add(this, [task](Ref<Object>) {
            LoadingScene::Load(TownStory::GoTo(task));
        });
    }
}

// --- A place where a game would be played ---

void TownGamePlace::Describe(Type<TownGamePlace>& type) {
    type.Base<TownPlace>();
    type.Field("Place", &TownGamePlace::Place);
    type.Field("IsStory", &TownGamePlace::IsStory);
    type.Field("Role", &TownGamePlace::Role);
    type.Needs("Friend", &TownGamePlace::Friend);
    type.Needs("RewardUI", &TownGamePlace::RewardUI);
}

void TownGamePlace::OnFirstFrame() {
    TownPlace::OnFirstFrame();
    if (Place == TaskPlaceEnum::超市 && !IsStory) {
        Role = CommonData::SuperMarketRole;
        Friend->Child(Utility::GetEnumDescription(Role))->SetActive(true);
    }
    SoundPlayManager::PlayGuideSound(GuideSoundEnum::_00022);
    EventTriggerListener::Get(Friend).onClick.Add(this, [this](Ref<Object>) { Finish(); });
}

void TownGamePlace::Finish() {
    if (std::exchange(isDone, true)) return;
    ReturnButton->object->SetActive(false);    // leaving now would lose the energy ball for the next letters
    const auto letters = IsStory ? TownStory::LettersAt(Place) : std::vector<std::string>();
    auto goOn = [this] {
        if (IsStory) TownStory::Complete(Place);
        GoHome();
    };
    Utility::InstantiateGO(RewardUI, nullptr)->Get<RewardView>()->Init(Role, this, goOn, letters);
}

}  // namespace police::town
