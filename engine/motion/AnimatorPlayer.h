#pragma once

#include <unordered_map>

#include "motion/Animator.h"

namespace engine {

// Plays an animator's states: they move its child objects. Each frame it first moves the objects, then calls the methods
// that the clips name, and reports which states were entered and left. The called code may even hide or destroy the animator.
class AnimatorPlayer {
public:
    explicit AnimatorPlayer(Animator& animator) : animator(animator) {}

    void Begin() { begun = true; }    // called in OnFirstFrame; before that, Update only shows the first pose
    void Update();                    // called once a frame
    void Hide();                      // called when the animator is hidden; when shown again, it starts in the first state

    void Set(std::string_view parameter, float value);
    float Get(std::string_view parameter);
    // Fades to a state in the next Update, and starts it at `time`. `fade` and `time` are seconds, or with `inShares` fractions
    // of the state's length.
    void Want(std::string_view state, float fade, float time, bool inShares);

    StateInfo Current() const { return InfoOf(now); }
    bool IsIn(std::string_view state) const;
    float Pace() const;
    static constexpr uint32_t Unknown = ~0u;               // returned by Count if there is no such state
    uint32_t Count(std::string_view state, bool exits);    // how often the state was entered; `exits`: how often it was left

private:
    // Position, rotation, scale and visibility of a joint: an object that a state moves.
    struct Place {
        Vec3 at{0};
        Quat turn{1, 0, 0, 0};
        Vec3 size{1};
        bool shown = true;
    };
    using Pose = std::vector<Place>;     // one Place for each of `joints`
    struct Joint {
        Ref<Object> object;
        Place rest;
        bool hides = false;              // true if some state shows or hides the object
    };
    struct Movement {
        const Clip::Track* track;
        size_t joint;
    };
    // A state of the graph, with its clip loaded and its joints found.
    struct Act {
        std::shared_ptr<Clip> clip;
        std::vector<Movement> movements;
        std::vector<Clip::Call> calls;
        float length = 1;                // seconds, at speed 1
        uint32_t entries = 0, exits = 0;
    };
    struct Playing {
        int state = -1;
        double time = 0;                 // position in the state, seconds; keeps growing from loop to loop
        double since = 0, until = 0;     // clip calls between these positions are due in this frame
    };
    // An event or call that is due after the objects have moved.
    struct News {
        enum { Entered, Left, Called } what;
        StateInfo state;
        Clip::Call call;
    };

    bool Prepare();
    static Act ActOf(const AnimatorGraph::State& state, const std::string& figure);    // returns the Act without `movements`
    int Find(std::string_view state);    // if not found, logs a fault and returns -1
    int Parameter(std::string_view name);
    void Advance(Playing& playing, float seconds);
    bool HasReached(float share) const;
    int OpenWay();                       // returns the transition whose conditions hold now, -1 if none
    void Go(int state, double time, float seconds);
    void Enter(int state);
    void Leave(int state);
    void Tell();

    void PoseOf(const Playing& playing, Pose& pose) const;
    void Mix(Pose& pose);
    void Apply(const Pose& pose);
    StateInfo InfoOf(const Playing& playing) const;

    Animator& animator;
    std::shared_ptr<AnimatorGraph> graph;    // the graph for which Prepare made the fields below
    std::vector<float> values;               // values of the graph's parameters, in the same order
    std::vector<Act> acts;                   // one for each state of the graph
    std::vector<Joint> joints;

    bool begun = false, entered = false;
    Playing now, from;                       // the current state; `from`: during a fade, the old state
    // For each joint, the rotation from the old to the new pose, as of the last frame. Both poses move during a fade: without
    // this field, a joint could suddenly turn the other way round.
    std::vector<Quat> turns;
    Pose held;                               // the old pose, if this fade has interrupted another fade; else empty
    float fade = 0, faded = 0;               // seconds; `fade`: duration of the fade; `faded`: time since the fade began
    struct { int state = -1; float fade = 0; double time = 0; } wanted;    // request by Want(), for the next Update()
    std::vector<News> news;
};

}  // namespace engine
