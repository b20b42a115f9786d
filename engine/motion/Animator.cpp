#include "motion/Animator.h"

#include "motion/AnimatorPlayer.h"

namespace engine {

AnimatorReports animatorReports;

namespace {

std::vector<Ref<Animator>>& All() {
    static std::vector<Ref<Animator>> all;    // in order of creation
    return all;
}

}  // namespace

void Animator::Describe(Type<Animator>& type) {
    type.Needs("graph", &Animator::graph);
    type.Field("figure", &Animator::figure);
    type.Field("speed", &Animator::speed);
    type.Field("inRealTime", &Animator::inRealTime);
    type.Method<static_cast<void (Animator::*)(const std::string&)>(&Animator::SetTrigger)>("SetTrigger");
    type.Property("state", [](Animator& animator) { return animator.Current().name; });
}

Animator::Animator() : player(std::make_unique<AnimatorPlayer>(*this)) {}
Animator::~Animator() = default;

void Animator::OnCreated() { All().push_back(this); }
void Animator::OnFirstFrame() { player->Begin(); }
void Animator::OnDisabled() { player->Hide(); }

void Animator::Set(std::string_view parameter, float value) { player->Set(parameter, value); }
std::string_view Animator::ParameterOf(int hash) const {
    for (const AnimatorGraph::Parameter& parameter : graph->parameters)
        if (AnimatorHash(parameter.name) == hash) return parameter.name;
    return "";
}
float Animator::GetFloat(std::string_view name) const { return player->Get(name); }

void Animator::Play(std::string_view state, float share) { player->Want(state, 0, share, true); }
void Animator::PlayFrom(std::string_view state, float seconds) { player->Want(state, 0, seconds, false); }
void Animator::CrossFade(std::string_view state, float fade, float share) { player->Want(state, fade, share, true); }
void Animator::CrossFadeIn(std::string_view state, float seconds, float from) {
    player->Want(state, seconds, from, false);
}

StateInfo Animator::Current() const { return player->Current(); }
bool Animator::IsIn(std::string_view state) const { return player->IsIn(state); }
float Animator::Pace() const { return player->Pace(); }

void AdvanceAnimators() {
    auto& all = All();
    for (size_t i = 0; i < all.size(); i++) {    // by index: hooks may add animators at the end
        Animator* animator = all[i].Get();
        if (!animator || !animator->IsActive()) continue;
        try {
            animator->player->Update();
        } catch (const std::exception& exception) {
            ReportFault(animator, "the movement", exception);
        }
    }
    std::erase_if(all, [](const Ref<Animator>& animator) { return animator.IsMissing(); });
}

void StateEntered::Begin() {
    if (animator) count = animator->player->Count(state, exits);
}

bool StateEntered::Over() {
    return !animator || count == AnimatorPlayer::Unknown || animator->player->Count(state, exits) != count;
}

}  // namespace engine
