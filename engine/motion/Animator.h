#pragma once

#include "motion/AnimatorGraph.h"
#include "world/Object.h"

namespace engine {

class Animator;
class AnimatorPlayer;

// Returns the hash of a name, for code that compares names often: of a parameter "Run", or a state "Base Layer.跑步".
constexpr int AnimatorHash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
    return int(hash);
}

// A state, as listeners receive it.
struct StateInfo {
    std::string name;
    float length = 0;                    // seconds, at the state's speed
    float time = 0;                      // fraction of the length; above 1 after the first loop
    bool IsName(std::string_view other) const { return name == other; }
};

// Raised when any animator enters or leaves a state with `report`; stories continue at these events. A state is entered when
// the transition to it begins, and left when the transition from it ends. The first state is entered after the first-frame
// hooks. Hiding or destroying an animator raises no event.
struct AnimatorReports {
    Event<Animator&, const StateInfo&> onEnter, onExit;
};
extern AnimatorReports animatorReports;

// Moves the objects below its object, as the states of a graph say, once a frame after the OnFrame hooks. Play, SetTrigger
// and the like take effect only then; until then Current returns the old state. OnLateFrame hooks may overwrite its
// movements.
class Animator : public Component {
public:
    std::shared_ptr<AnimatorGraph> graph;
    std::string figure;                  // the figure whose clips it plays; "": the graph's
    float speed = 1;                     // 0: stands still; below 0: runs backwards
    bool inRealTime = false;

    // A trigger stays set until a transition uses it or the figure is hidden.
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

    // Switches to a state at once, starting at a fraction of its length or at a time in seconds. If the state is already
    // playing, it only jumps to this moment.
    void Play(std::string_view state, float share = 0);
    void PlayFrom(std::string_view state, float seconds);
    // Fades to a state. CrossFade takes fractions of the state's length, CrossFadeIn seconds.
    void CrossFade(std::string_view state, float fade, float share = 0);
    void CrossFadeIn(std::string_view state, float seconds, float from = 0);

    // During a fade, the new state is the current one. While hidden, it is the last one.
    StateInfo Current() const;
    bool IsIn(std::string_view state) const;
    float Pace() const;                  // walking speed of the current state, metres a second; 0: it doesn't walk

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

// For routines: co_await StateEntered(officer, "敬礼") waits until this state is entered, co_await StateLeft(officer,
// "敬礼") until it is left or hidden. The wait also ends if the animator is destroyed, or if the state is unknown, which is
// logged as a fault.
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

void AdvanceAnimators();    // once a frame

}  // namespace engine
