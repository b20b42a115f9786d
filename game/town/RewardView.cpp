#include "town/RewardView.h"

#include <algorithm>

#include "base/Text.h"
#include "parts/AnimationStateMachine.h"
#include "parts/Utility.h"
#include "town/EnergyManager.h"
#include "town/PlayerStorageData.h"

namespace police::town {
namespace {

// Returns the first asset whose name begins with the word; null if not found.
template <class Asset>
std::shared_ptr<Asset> Beginning(const std::vector<std::shared_ptr<Asset>>& all, const std::string& word) {
    auto found = std::ranges::find_if(all, [&](const auto& one) { return Lower(one->name).starts_with(Lower(word)); });
    return found == all.end() ? nullptr : *found;
}

}  // namespace

// --- Who gives it ---

void RewardViewRole::SetSendEnergyBollAction(Thing* owner, std::function<void(Ref<Object>)> action) {
    sendEnergyBollAction.Clear();
    sendEnergyBollAction.Add(owner, std::move(action));
}

void RewardViewRole::OnFirstFrame() {
    roleAnimator = Get<Animator>();
    animHash = Get<RewardViewRoleHash>();
    AnimationStateMachine::Drive(roleAnimator, this, [this](int hash) { SetCurrentAnimationState(hash); });
}

void RewardViewRole::SetCurrentAnimationState(int hash) {
    if (hash == animHash->SendEnergyBollEndState) sendEnergyBollAction.Raise(EnergyObject);
}

// --- The view ---

void RewardView::Describe(Type<RewardView>& type) {
    type.FullName("Vurodu.VivEr.RewardView");
    type.Needs("RoleParent", &RewardView::RoleParent);
    type.Needs("WordsPosition", &RewardView::WordsPosition);
    type.Needs("RolePrefab", &RewardView::RolePrefab);
    type.Needs("WordsPrefab", &RewardView::WordsPrefab);
    type.Field("WordsAnim", &RewardView::WordsAnim);
    type.Needs("EnergyBoll", &RewardView::EnergyBoll);
}

void RewardView::Init(TaskRoleEnum role, Thing* owner, std::function<void()> compleCallback,
                      const std::vector<std::string>& words) {
    compleAction.Clear();
    if (compleCallback) compleAction.Add(owner, std::move(compleCallback));
    auto figure = Beginning(RolePrefab, Utility::GetEnumDescription(role));
    if (!figure) return Comple();                     // no figure for this role
    if (words.empty()) RoleParent->SetLocalPosition(RoleParent->LocalPosition() + Vec3(200, 0, 0));    // to the middle
    roleScripte = Utility::InstantiateGO(figure, RoleParent)->Get<RewardViewRole>();
    roleScripte->SetSendEnergyBollAction(this, [this](Ref<Object> energy) { ShowEnergyBoll(energy); });
    for (size_t i = 0; i < std::min(words.size(), WordsPosition.size()); i++) AddWord(words[i], WordsPosition[i]);
    EnergyBoll->InitBollNumber(PlayerStorageData::EnergyBoll);
}

void RewardView::AddWord(const std::string& word, Ref<Object> place) {
    auto card = Beginning(WordsPrefab, word);
    if (!card) return DebugBuild::LogOnce("there is no letter " + word);
    Ref<Object> made = Utility::InstantiateGO(card, place);
    if (auto movements = Beginning(WordsAnim, word)) made->GetBelow<Animator>()->graph = movements;
    made->SetLayerOfAll(UI);
}

Routine RewardView::CreateEnergyBoll(Ref<Object> energy) {
    Ref<Rect> row = EnergyBoll->Get<Rect>();
    TweenTo(row.Get(), row->position.x, 0, 1);
    co_await GameSeconds(1);
    Ref<Object> ball = EnergyBoll->FlyBoll->object;
    ball->SetPosition(energy->Position());
    ball->SetActive(true);
    ScaleTo(ball, Vec3(1.5f), 1);
    co_await GameSeconds(1.5);
    const Vec3 from = energy->Position();
    energy->SetActive(false);
    EnergyManager::Instance()->AddEnergy(1);
    EnergyBoll->AddBoll(from, this, [this] { Comple(); });
}

}  // namespace police::town
