#pragma once

#include "motion/AnimatorGraph.h"
#include "world/Object.h"

namespace engine {

class Animator;
class AnimatorPlayer;

// Returns the hash of the name of a parameter or state, for code that compares names often.
constexpr int AnimatorHash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
    return int(hash);
}

// A state of an animator, and how far it has played.
struct StateInfo {
    std::string name;
    float length = 0;                    // seconds that one loop takes while Animator::speed is 1
    float time = 0;                      // time played, as a fraction of `length`; 1.5: halfway through the second loop
    bool IsName(std::string_view other) const { return name == other; }
};

// Events for all animators: raised when an animator enters or leaves a state with `report: true` in its source (see
// AnimatorSource.h). A state is entered when the transition to it begins, and left when the transition from it ends. The first
// state is entered after the OnFirstFrame hooks. Hiding or destroying an animator raises no event.
struct AnimatorReports {
    Event<Animator&, const StateInfo&> onEnter, onExit;
};
extern AnimatorReports animatorReports;

// Animates its object and all descendants. The graph defines its states, each with a clip, and the transitions between them.
// Animators update once a frame, after the OnFrame hooks. A new state, from Play or SetTrigger for example, begins only then.
// OnLateFrame hooks may overwrite the movements. Calls with the name of an unknown state or parameter log a fault and do
// nothing else.
class Animator : public Component {
public:
    std::shared_ptr<AnimatorGraph> graph;
    std::string figure;                  // model file with the clips, "common/tavik"; "": the one that the graph names
    float speed = 1;                     // multiplies the playback speed; 0: stands still; below 0: backwards
    bool inRealTime = false;             // true: keeps its speed while game time is slowed down or stands still

    // Parameters are values that the conditions of transitions test. A trigger is a bool that is reset when a transition uses
    // it, or when the animator is hidden. `hash` is the AnimatorHash of the parameter's name.
    void SetTrigger(const std::string& name) { Set(name, 1); }
    void ResetTrigger(std::string_view name) { Set(name, 0); }
    void SetTrigger(int hash) { Set(ParameterOf(hash), 1); }
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetBool(int hash, bool value) { Set(ParameterOf(hash), value); }
    void SetInt(std::string_view name, int value) { Set(name, float(value)); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
    int GetInt(std::string_view name) const { return int(GetFloat(name)); }
    float GetFloat(std::string_view name) const;

    // Switches to a state without a fade, starting at a fraction of its length or at a time in seconds. If the state is already
    // playing, only its time changes.
    void Play(std::string_view state, float share = 0);
    void PlayFrom(std::string_view state, float seconds);
    // Fade to a state. CrossFade takes the duration of the fade and the starting point in the state as fractions of the state's
    // length, CrossFadeIn takes both in seconds.
    void CrossFade(std::string_view state, float fade, float share = 0);
    void CrossFadeIn(std::string_view state, float seconds, float from = 0);

    // The current state. During a fade, this is the new state; while the animator is hidden, the last state. IsIn() compares
    // the state's name.
    StateInfo Current() const;
    bool IsIn(std::string_view state) const;
    float Pace() const;                  // walking speed that fits the clip's steps, metres a second; 0: not a walking clip

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    static void Describe(Type<Animator>& type);
    Animator();
    ~Animator() override;

private:
    friend struct StateEntered;
    friend void AdvanceAnimators();
    void Set(std::string_view parameter, float value);
    std::string_view ParameterOf(int hash) const;    // "" if unknown

    std::unique_ptr<AnimatorPlayer> player;
};

// For routines: co_await StateEntered(officer, "敬礼") waits until the animator next enters this state. StateLeft waits until it
// next leaves the state, or is hidden while in this state. Both waits also end if the animator is destroyed. If the state is
// unknown, they log a fault and end at once.
struct StateEntered : Wait {
    StateEntered(Ref<Animator> animator, std::string state) : animator(animator), state(std::move(state)) {}
    void Begin() override;
    bool Over() override;

protected:
    StateEntered(Ref<Animator> animator, std::string state, bool exits)
        : animator(animator), state(std::move(state)), exits(exits) {}
    Ref<Animator> animator;
    std::string state;
    bool exits = false;
    uint32_t count = 0;
};

struct StateLeft : StateEntered {
    StateLeft(Ref<Animator> animator, std::string state) : StateEntered(animator, std::move(state), true) {}
};

void AdvanceAnimators();    // updates all animators; called once a frame

}  // namespace engine
