#pragma once

#include <unordered_map>

#include "motion/Animator.h"

namespace engine {

// What an animator does: plays the states of its graph on the objects below it. A frame has two halves. First the
// player moves on and puts the objects in their places; then it makes the calls of the clips and tells which states
// were entered and left. Whoever hears that may do anything, to this animator too.
class AnimatorPlayer {
public:
    explicit AnimatorPlayer(Animator& animator) : animator(animator) {}

    void Begin() { begun = true; }    // the first-frame hooks have run: states may be entered
    void Update();
    void Hide();                      // state and pose are lost

    void Set(std::string_view parameter, float value);
    float Get(std::string_view parameter);
    void Want(std::string_view state, float fade, float time, bool inShares);

    StateInfo Current() const { return InfoOf(now); }
    bool IsIn(std::string_view state) const;
    float Pace() const;
    static constexpr uint32_t Unknown = ~0u;
    uint32_t Count(std::string_view state, bool exits);    // how often it was entered, or left, so far

private:
    struct Place {
        Vec3 at{0};
        Quat turn{1, 0, 0, 0};
        Vec3 size{1};
        bool shown = true;
    };
    using Pose = std::vector<Place>;     // by joint
    struct Joint {
        Ref<Object> object;
        Place rest;
        bool hides = false;              // some state shows or hides it
    };
    struct Movement {
        const Clip::Track* track;
        size_t joint;
    };
    // A state as this figure plays it.
    struct Act {
        std::shared_ptr<Clip> clip;
        std::vector<Movement> movements;
        std::vector<Clip::Call> calls;
        float length = 1;                // seconds, at speed 1
        uint32_t entries = 0, exits = 0;
    };
    struct Playing {
        int state = -1;
        double time = 0;                 // seconds at speed 1, loops counted
        double since = 0, until = 0;     // what lies between is due in this frame
    };
    struct News {
        enum { Entered, Left, Called } what;
        StateInfo state;
        Clip::Call call;
    };

    bool Prepare();
    static Act ActOf(const AnimatorGraph::State& state, const std::string& figure);    // without its movements
    int Find(std::string_view state);    // a fault and -1 when there is none
    int Parameter(std::string_view name);
    void Advance(Playing& playing, float seconds);
    bool HasReached(float share) const;
    int OpenWay();
    void Go(int state, double time, float seconds);
    void Enter(int state);
    void Leave(int state);
    void Tell();

    void PoseOf(const Playing& playing, Pose& pose) const;
    void Mix(Pose& pose);
    void Apply(const Pose& pose);
    StateInfo InfoOf(const Playing& playing) const;

    Animator& animator;
    std::shared_ptr<AnimatorGraph> graph;    // all below belongs to it; the animator may have been given another
    std::vector<float> values;               // of the parameters
    std::vector<Act> acts;                   // by state
    std::vector<Joint> joints;

    bool begun = false, entered = false;
    Playing now, from;                       // `from` fades out
    std::vector<Quat> turns;                 // by joint, between both poses: a fade never changes its way round
    Pose held;                               // fades out in its place, where one fade has cut another short
    float fade = 0, faded = 0;               // seconds
    struct { int state = -1; float fade = 0; double time = 0; } wanted;
    std::vector<News> news;
};

}  // namespace engine
