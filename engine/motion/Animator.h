#pragma once

#include "motion/Clip.h"
#include "world/Object.h"

namespace engine {

// States and the ways between them, shared by all animators that use it. The source reads
//
//     # The telephone on the desk.
//     parameters: { Call: trigger, speak: trigger, loud: bool }
//     states:
//       idle: {}
//       电话响起: { clip: ring, report: true }
//       拿起电话: { clip: lift, once: true }
//     ways:
//       idle -> 电话响起: Call
//       any -> 拿起电话: speak and not loud
//       拿起电话 -> idle: { when: end, fade: .3 }
//
// The first state is where it starts. A clip is one of the animator's figure, or is written right here as movements of
// children, from where they stand:  move: { receiver: { at: { 0: [0, 0, 0], .1: [0, .03, 0] }, turn: {...} } }.
class AnimatorGraph : public Asset {
public:
    enum class Parameter { Bool, Int, Float, Trigger };
    struct Condition {
        int parameter = 0;
        enum { If, IfNot, Greater, Less, Equals } test = If;
        float value = 0;
    };
    struct Transition {
        int from = -1, to = 0;           // -1: from any other state
        std::vector<Condition> when;     // all must hold
        float exitTime = -1;             // from this share of the state's clip on; below 0: at once
        float seconds = 0.15f;           // of the cross-fade
    };
    struct State {
        std::string name, clip;          // the clip's name in its figure, or its whole path; "": holds still
        std::shared_ptr<Clip> own;       // written in the graph
        float speed = 1, length = 1;     // the length of a state without a clip
        bool loop = true;
        bool reported = false;           // its entry and exit are told game-wide
    };
    std::string figure;                  // whose clips these are, unless the animator says otherwise
    std::vector<std::pair<std::string, Parameter>> parameters;
    std::vector<State> states;
    std::vector<Transition> transitions;

    static std::shared_ptr<AnimatorGraph> Read(const Data& source);    // throws FormatException with the line

    int StateNamed(std::string_view name) const;        // -1: none
    int ParameterNamed(std::string_view name) const;
};

class Animator;

// What listeners of state events learn.
struct StateInfo {
    std::string name;
    float length = 0;                    // seconds, at the state's speed
    float time = 0;                      // share of the clip, loops counted
    bool IsName(std::string_view other) const { return name == other; }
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
    std::string figure;                  // whose clips it plays; "": the graph's
    float speed = 1;                     // 0 holds, below 0 runs backwards
    bool inRealTime = false;

    // A trigger stays set until a transition uses it, at the next animator update or later.
    void SetTrigger(std::string_view name) { Set(name, 1); }
    void ResetTrigger(std::string_view name) { Set(name, 0); }
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetInt(std::string_view name, int value) { Set(name, float(value)); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
    int GetInt(std::string_view name) const { return int(GetFloat(name)); }
    float GetFloat(std::string_view name) const;

    void Play(std::string_view state, float share = 0);           // from that share of its clip
    void PlayFrom(std::string_view state, float seconds);
    void CrossFade(std::string_view state, float share, float fromShare = 0);    // the fade as a share of the clip
    void CrossFadeIn(std::string_view state, float seconds, float from = 0);

    StateInfo Current() const;           // the state before the frame's update, until that has run
    bool IsIn(std::string_view state) const;
    bool IsFading() const { return from.state >= 0; }
    float LengthOf(std::string_view state) const;    // seconds; 0 for an unknown one

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Animator>& type);

private:
    friend struct StateEntered;
    friend struct StateLeft;
    friend void AdvanceAnimators();

    struct Playing {
        int state = -1;
        float time = 0;                  // seconds in the clip, loops counted
    };
    struct Target {
        Ref<Object> object;
        Vec3 at;
        Quat turn;
        Vec3 size;
    };
    struct Bound { const Clip::Track* track; int target; mutable int hint = 0; };

    void Set(std::string_view name, float value);
    void Prepare();
    void Go(int state, float seconds, float fromTime);
    void Enter(int state);
    void Exit(int state);
    void Update();
    void Pose() const;
    void CallEvents(float before, float now);
    float Length(int state) const;
    StateInfo InfoOf(const Playing& playing) const;

    std::shared_ptr<AnimatorGraph> prepared;
    std::vector<float> values;                       // of the parameters
    std::vector<std::shared_ptr<Clip>> clips;        // by state
    std::vector<std::vector<Bound>> bounds;          // by state
    std::vector<Target> targets;
    std::vector<uint32_t> entries, exits;            // counted, by state
    Playing now, from;                               // `from` fades out
    float fade = 0, faded = 0;                       // seconds
    bool begun = false;
};

// For routines: co_await StateEntered(officer, "敬礼"). A missing animator, or an unknown state, ends the wait at once.
struct StateEntered : Wait {
    StateEntered(Ref<Animator> animator, std::string state) : animator(animator), state(std::move(state)) {}
    void Begin() override;
    bool Over() override;
    Ref<Animator> animator;
    std::string state;
    int number = -1;
    uint32_t count = 0;
};
struct StateLeft : StateEntered {
    using StateEntered::StateEntered;
    void Begin() override;
    bool Over() override;
};

void AdvanceAnimators();

}  // namespace engine
