#pragma once

#include "motion/Clip.h"
#include "world/Event.h"
#include "world/Object.h"
#include "world/Routine.h"

namespace engine {

// States and the ways between them, shared by all animators that use it. Written as *.animator.yaml.
class AnimatorGraph : public Asset {
public:
    enum class Parameter { Bool, Int, Float, Trigger };
    struct Condition {
        std::string parameter;
        enum { If, IfNot, Greater, Less, Equals } test = If;
        float value = 0;
    };
    struct Transition {
        int from = -1, to = 0;           // -1: from any state
        std::vector<Condition> when;     // all must hold
        float exitTime = -1;             // from this share of the state's clip on; below 0: at once
        float seconds = 0.15f;           // of the cross-fade
    };
    struct State {
        std::string name;
        std::shared_ptr<Clip> clip;      // null: holds still, for `length`
        float speed = 1, length = 1;
        bool loop = true;
        bool reported = false;           // its entry and exit are told game-wide
    };
    std::vector<std::pair<std::string, Parameter>> parameters;
    std::vector<State> states;           // the first is where it starts
    std::vector<Transition> transitions;

    int StateNamed(std::string_view name) const;    // -1: none
};

class Animator;

// What listeners of state events learn.
struct StateInfo {
    std::string name;
    float length = 0;                    // seconds, at the state's speed
    float time = 0;                      // share of the clip, loops counted
};

// Entries and exits of reported states, of every animator: the road on which the stories go on. A state is entered when
// the way into it begins, and left when the way out of it ends. The first state is entered after the first-frame hooks.
struct AnimatorReports {
    Event<Animator&, const StateInfo&> onEnter, onExit;
};
extern AnimatorReports animatorReports;

// Moves the objects below its own through the states of a graph.
class Animator : public Component {
public:
    std::shared_ptr<AnimatorGraph> graph;
    float speed = 1;                     // 0 holds, below 0 runs backwards
    bool inRealTime = false;

    // A trigger stays set until a transition uses it, at the next animator update or later.
    void SetTrigger(std::string_view name);
    void ResetTrigger(std::string_view name);
    void SetBool(std::string_view name, bool value);
    void SetInt(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    bool GetBool(std::string_view name) const;
    int GetInt(std::string_view name) const;
    float GetFloat(std::string_view name) const;

    void Play(std::string_view state, float share = 0);           // from that share of its clip
    void PlayFrom(std::string_view state, float seconds);
    void CrossFade(std::string_view state, float share, float fromShare = 0);    // the fade as a share of the clip
    void CrossFadeIn(std::string_view state, float seconds, float from = 0);

    StateInfo Current() const;           // of the state before the frame's update, until that has run
    bool IsIn(std::string_view state) const { return Current().name == state; }
    bool IsFading() const;

    static void Describe(Type<Animator>& type);

    Animator();
    ~Animator() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Animators;
    struct Playing;
    std::unique_ptr<Playing> playing;
};

// For routines: co_await StateEntered(officer, "敬礼").
struct StateEntered : Wait {
    StateEntered(Ref<Animator> animator, std::string state);
    void Begin() override;
    bool Over() override;
    Ref<Animator> animator;
    std::string state;
    uint64_t count = 0;
};
struct StateLeft : Wait {
    StateLeft(Ref<Animator> animator, std::string state);
    void Begin() override;
    bool Over() override;
    Ref<Animator> animator;
    std::string state;
    uint64_t count = 0;
};

}  // namespace engine
