#include "motion/AnimatorPlayer.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "data/Resources.h"
#include "world/Clocks.h"

namespace engine {
namespace {

constexpr double Instant = 1e-4;    // seconds; what is due so soon counts as due now

bool Holds(const AnimatorGraph::Condition& condition, float value) {
    switch (condition.test) {
        case AnimatorGraph::Test::If: return value != 0;
        case AnimatorGraph::Test::IfNot: return value == 0;
        case AnimatorGraph::Test::Above: return value > condition.value;
        case AnimatorGraph::Test::Below: return value < condition.value;
        case AnimatorGraph::Test::Equal: return value == condition.value;
    }
    return false;
}

// The objects below an animator by name; the first of each name counts, and "." is the animator's own. Objects below
// another animator belong to that one.
using Named = std::unordered_map<std::string_view, Object*>;
void Name(const Object& above, Named& parts) {
    for (const auto& part : above.Children()) {
        parts.emplace(part->name, part.get());
        if (!part->Get<Animator>()) Name(*part, parts);
    }
}

}  // namespace

// --- The graph on this figure ---

bool AnimatorPlayer::Prepare() {
    if (graph == animator.graph) return graph != nullptr;
    graph = animator.graph;
    values.clear();
    acts.clear();
    now = from = {};
    wanted = {};
    entered = false;
    if (!graph) return false;

    values.resize(graph->parameters.size());
    Named named{{".", animator.object}};
    Name(*animator.object, named);
    std::unordered_map<Object*, size_t> known;    // joints of an earlier graph keep their first rest pose
    for (size_t i = 0; i < joints.size(); i++) known.emplace(joints[i].object.Get(), i);
    auto bind = [&](Act& act, const std::vector<Clip::Track>& tracks, bool isClip) {
        for (const Clip::Track& track : tracks) {
            auto found = named.find(track.target);
            Object* object = found != named.end() ? found->second : animator.object->Child(track.target).Get();
            if (!object && !isClip)
                engineLog.Fault("the animator of " + animator.object->name + " moves " + track.target + ", which it doesn't have");
            if (!object) continue;    // a figure need not have every joint of a clip
            auto [joint, isNew] = known.emplace(object, joints.size());
            if (isNew)
                joints.push_back({object, {object->LocalPosition(), object->LocalRotation(), object->LocalScale(),
                                           object->ActiveSelf()}});
            if (track.channel == Clip::Channel::Shown) joints[joint->second].hides = true;
            act.movements.push_back({&track, joint->second});
        }
    };

    const std::string& figure = animator.figure.empty() ? graph->figure : animator.figure;
    for (const AnimatorGraph::State& state : graph->states) {
        Act& act = acts.emplace_back(ActOf(state, figure));
        if (act.clip) bind(act, act.clip->tracks, true);
        bind(act, state.moves, false);
    }
    return true;
}

AnimatorPlayer::Act AnimatorPlayer::ActOf(const AnimatorGraph::State& state, const std::string& figure) {
    Act act;
    act.calls = state.calls;
    act.length = state.length;
    if (!state.clip.empty()) {
        std::string path = state.clip.find('#') == std::string::npos ? figure + "#" + state.clip : state.clip;
        act.clip = resources.Load<Clip>(path);
        if (!act.clip) engineLog.Fault("there is no clip " + path + " for the state " + state.name);
    }
    if (act.clip) {
        if (act.clip->length > 0) act.length = act.clip->length;
        act.calls.insert(act.calls.end(), act.clip->calls.begin(), act.clip->calls.end());
    }
    std::ranges::stable_sort(act.calls, {}, &Clip::Call::time);
    act.length = std::max(act.length, 0.001f);
    return act;
}

int AnimatorPlayer::Find(std::string_view state) {
    if (!Prepare()) return engineLog.Fault("the animator of " + animator.object->name + " has no graph"), -1;
    int found = graph->StateNamed(state);
    if (found < 0) engineLog.Fault("the animator of " + animator.object->name + " has no state " + std::string(state));
    return found;
}

int AnimatorPlayer::Parameter(std::string_view name) {
    if (!Prepare()) return engineLog.Fault("the animator of " + animator.object->name + " has no graph"), -1;
    int found = graph->ParameterNamed(name);
    if (found < 0)
        engineLog.Fault("the animator of " + animator.object->name + " has no parameter " + std::string(name));
    return found;
}

void AnimatorPlayer::Set(std::string_view parameter, float value) {
    if (int found = Parameter(parameter); found >= 0) values[size_t(found)] = value;
}

float AnimatorPlayer::Get(std::string_view parameter) {
    int found = Parameter(parameter);
    return found >= 0 ? values[size_t(found)] : 0;
}

StateInfo AnimatorPlayer::InfoOf(const Playing& playing) const {
    if (playing.state < 0) return {};
    const AnimatorGraph::State& state = graph->states[size_t(playing.state)];
    float length = acts[size_t(playing.state)].length;
    return {state.name, length / state.speed, float(playing.time / length)};
}

bool AnimatorPlayer::IsIn(std::string_view state) const {
    return now.state >= 0 && graph->states[size_t(now.state)].name == state;
}

float AnimatorPlayer::Pace() const {
    if (now.state < 0 || !acts[size_t(now.state)].clip) return 0;
    return acts[size_t(now.state)].clip->pace * graph->states[size_t(now.state)].speed;
}

uint32_t AnimatorPlayer::Count(std::string_view state, bool exits) {
    int found = Find(state);
    if (found < 0) return Unknown;
    return exits ? acts[size_t(found)].exits : acts[size_t(found)].entries;
}

// --- From state to state ---

void AnimatorPlayer::Want(std::string_view state, float fade, float time, bool inShares) {
    int found = Find(state);
    if (found < 0) return;
    float unit = inShares ? acts[size_t(found)].length : 1;
    wanted = {found, fade * unit, time * unit};
}

void AnimatorPlayer::Hide() {
    for (const Playing& playing : {now, from})
        if (playing.state >= 0 && entered) acts[size_t(playing.state)].exits++;    // no event, yet waits for the exit end
    for (size_t i = 0; i < values.size(); i++)
        if (graph->parameters[i].kind == AnimatorGraph::Kind::Trigger) values[i] = 0;
    from = {};
    wanted = {};
    entered = false;
}

void AnimatorPlayer::Update() {
    if (!Prepare()) return;
    float seconds =
        (animator.inRealTime ? std::min(clocks.realFrame, clocks.longestFrame) : clocks.frame) * animator.speed;
    if (!entered) {
        int first = std::max(wanted.state, 0);
        now = {first, wanted.time, wanted.time, wanted.time};
        if (begun) {    // until then it shows the first pose and raises no events
            entered = true;
            wanted = {};
            Enter(first);
        }
    } else {
        Advance(now, seconds);
        if (from.state >= 0) {
            Advance(from, seconds);
            faded += std::abs(seconds);
            if (faded >= fade) Leave(std::exchange(from.state, -1));
        }
        if (wanted.state >= 0) {
            auto next = std::exchange(wanted, {});
            Go(next.state, next.time, next.fade);
        } else if (int way = OpenWay(); way >= 0) {
            Go(graph->ways[size_t(way)].to, 0, graph->ways[size_t(way)].fade);
        }
    }
    static Pose pose;    // shared, so that a quiet frame allocates nothing
    Mix(pose);
    Apply(pose);
    if (!news.empty()) Tell();
}

void AnimatorPlayer::Advance(Playing& playing, float seconds) {
    const Act& act = acts[size_t(playing.state)];
    const AnimatorGraph::State& state = graph->states[size_t(playing.state)];
    playing.time += seconds * state.speed;
    playing.since = std::exchange(playing.until, playing.time + Instant);
    if (act.calls.empty() || playing.until <= playing.since) return;
    int last = state.loop ? int(playing.until / act.length) : 0;
    for (int round = state.loop ? int(playing.since / act.length) : 0; round <= last; round++)
        for (const Clip::Call& call : act.calls) {
            double at = double(round) * act.length + call.time;
            if (at >= playing.since && at < playing.until) news.push_back({News::Called, {}, call});
        }
}

bool AnimatorPlayer::HasReached(float share) const {
    double length = acts[size_t(now.state)].length;
    if (share > 1 || !graph->states[size_t(now.state)].loop) return now.until >= share * length;
    auto rounds = [&](double time) { return std::floor(time / length - share); };
    return rounds(now.until) > rounds(now.since);    // once in each loop, in the frame that reaches it
}

int AnimatorPlayer::OpenWay() {
    if (from.state >= 0) return -1;    // not during a fade
    for (size_t i = 0; i < graph->ways.size(); i++) {
        const AnimatorGraph::Way& way = graph->ways[i];
        if (way.from >= 0 ? way.from != now.state : way.to == now.state) continue;
        if (way.end >= 0 && !HasReached(way.end)) continue;
        if (!std::all_of(way.when.begin(), way.when.end(),
                         [&](const auto& c) { return Holds(c, values[size_t(c.parameter)]); }))
            continue;
        for (const AnimatorGraph::Condition& condition : way.when)
            if (graph->parameters[size_t(condition.parameter)].kind == AnimatorGraph::Kind::Trigger)
                values[size_t(condition.parameter)] = 0;
        return int(i);
    }
    return -1;
}

void AnimatorPlayer::Go(int state, double time, float seconds) {
    if (state == now.state && seconds <= 0) {
        now = {state, time, time, time};
        acts[size_t(state)].entries++;    // no event, yet waits for the entry end
        if (from.state >= 0) Leave(std::exchange(from.state, -1));
        return;
    }
    Pose reached;
    if (from.state >= 0) {
        if (seconds > 0) Mix(reached);
        Leave(from.state);
    }
    held = std::move(reached);
    turns.clear();
    from = now;
    now = {state, time, time, time};
    fade = seconds;
    faded = 0;
    Enter(state);
    if (seconds <= 0) Leave(std::exchange(from.state, -1));
}

void AnimatorPlayer::Enter(int state) {
    acts[size_t(state)].entries++;
    if (graph->states[size_t(state)].report) news.push_back({News::Entered, InfoOf(now), {}});
}

void AnimatorPlayer::Leave(int state) {
    acts[size_t(state)].exits++;
    if (graph->states[size_t(state)].report) news.push_back({News::Left, InfoOf({state, from.time}), {}});
}

void AnimatorPlayer::Tell() {
    std::vector<News> told;
    told.swap(news);    // listeners may hide the figure, change its graph, or destroy it
    for (const News& one : told) {
        if (!animator.IsActive()) return;
        if (one.what == News::Entered) animatorReports.onEnter.Raise(animator, one.state);
        if (one.what == News::Left) animatorReports.onExit.Raise(animator, one.state);
        if (one.what != News::Called) continue;
        if (!CallAll(*animator.object, one.call.method, one.call.text))
            engineLog.Fault(animator.object->name + " has no method " + one.call.method + ", which its clip calls");
    }
}

// --- From state to pose ---

void AnimatorPlayer::PoseOf(const Playing& playing, Pose& pose) const {
    const Act& act = acts[size_t(playing.state)];
    double length = act.length, inClip = std::clamp(playing.time, 0.0, length);
    if (graph->states[size_t(playing.state)].loop) inClip = playing.time - std::floor(playing.time / length) * length;
    float time = float(inClip);

    pose.resize(joints.size());
    for (size_t i = 0; i < joints.size(); i++) pose[i] = joints[i].rest;    // for joints that the state doesn't move
    for (const Movement& movement : act.movements) {
        Place& place = pose[movement.joint];
        const Clip::Track& track = *movement.track;
        Vec4 v = track.At(time);
        Quat turn(v.w, v.x, v.y, v.z);
        switch (track.channel) {
            case Clip::Channel::Position: place.at = track.relative ? place.at + Vec3(v) : Vec3(v); break;
            case Clip::Channel::Rotation: place.turn = track.relative ? place.turn * turn : turn; break;
            case Clip::Channel::Scale: place.size = track.relative ? place.size * Vec3(v) : Vec3(v); break;
            case Clip::Channel::Shown: place.shown = v.x > 0.5f; break;
        }
    }
}

void AnimatorPlayer::Mix(Pose& pose) {
    PoseOf(now, pose);
    if (from.state < 0) return;
    static Pose old;
    if (held.empty()) PoseOf(from, old);
    const Pose& leaving = held.empty() ? old : held;
    float share = Clamp01(faded / fade);
    for (size_t i = 0; i < pose.size(); i++) {
        pose[i].at = Lerp(leaving[i].at, pose[i].at, share);
        // Starts in the shorter direction, and keeps it even if it becomes the longer one while both poses move.
        const Quat none(1, 0, 0, 0), turn = glm::conjugate(leaving[i].turn) * pose[i].turn;
        if (i == turns.size()) turns.push_back(none);
        turns[i] = glm::dot(turn, turns[i]) < 0 ? -turn : turn;
        const Quat part = none * (1 - share) + turns[i] * share;
        if (glm::length(part) > 1e-3f) pose[i].turn = leaving[i].turn * glm::normalize(part);
        // What only one of the poses shows, such as an open mouth, switches in the middle of the fade and doesn't shrink.
        if ((leaving[i].size == Vec3(0)) == (pose[i].size == Vec3(0)))
            pose[i].size = Lerp(leaving[i].size, pose[i].size, share);
        else if (share < 0.5f)
            pose[i].size = leaving[i].size;
    }
}

void AnimatorPlayer::Apply(const Pose& pose) {
    for (size_t i = 0; i < joints.size(); i++)
        if (Object* joint = joints[i].object.Get()) joint->SetLocalPlace(pose[i].at, pose[i].turn, pose[i].size);
    // Last, since showing runs hooks, and these may do anything.
    for (size_t i = 0; i < std::min(joints.size(), pose.size()); i++)
        if (Object* joint = joints[i].hides ? joints[i].object.Get() : nullptr) joint->SetActive(pose[i].shown);
}

}  // namespace engine
