#pragma once

#include "motion/AnimatorGraph.h"
#include "world/Object.h"

namespace engine {

class Animator;
class AnimatorPlayer;

// Names as numbers, for who keeps and compares many of them: of a parameter "Run", of a state "Base Layer.跑步".
constexpr int AnimatorHash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ uint8_t(letter)) * 16777619u;
    return int(hash);
}

// A state as listeners learn of it.
struct StateInfo {
    std::string name;
    float length = 0;                    // seconds, at the state's speed
    float time = 0;                      // share of the length that is over; loops count on
    bool IsName(std::string_view other) const { return name == other; }
};

// Entries and exits of all states that say `report`, of every animator: the road on which the stories go on. A state is
// entered when the way into it begins, and left when the way out of it ends. The first state is entered after the
// first-frame hooks. Hiding or destroying an animator tells nothing.
struct AnimatorReports {
    Event<Animator&, const StateInfo&> onEnter, onExit;
};
extern AnimatorReports animatorReports;

// Moves the objects below its own through the states of a graph, once a frame after the updates. What is asked of it
// takes effect then: until that moment the state is still the old one. Scripts may overwrite what it moved in their
// late hooks.
class Animator : public Component {
public:
    std::shared_ptr<AnimatorGraph> graph;
    std::string figure;                  // whose clips it plays; "": the graph's
    float speed = 1;                     // 0 holds, below 0 runs backwards
    bool inRealTime = false;

    // A trigger stays set until a way uses it up, or the figure is hidden.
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

    // A cut, to a moment of the state given as a share of its length or in seconds. Playing the state that it is in
    // only moves that to another moment.
    void Play(std::string_view state, float share = 0);
    void PlayFrom(std::string_view state, float seconds);
    // A fade, given in the same way.
    void CrossFade(std::string_view state, float fade, float share = 0);
    void CrossFadeIn(std::string_view state, float seconds, float from = 0);

    // While one state fades into another, the new one is the current one. Once hidden, it still tells its last state.
    StateInfo Current() const;
    bool IsIn(std::string_view state) const;
    float Pace() const;                  // metres a second that its steps carry the figure at speed 1; 0: it does not walk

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
    std::string_view ParameterOf(int hash) const;    // "" for an unknown one

    std::unique_ptr<AnimatorPlayer> player;
};

// For routines: co_await StateEntered(officer, "敬礼") waits until that state is entered, co_await StateLeft(officer,
// "敬礼") until it is left or hidden. An unknown state is a fault and no wait; a destroyed animator ends the wait.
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
