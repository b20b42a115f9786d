#include "motion/Animator.h"

#include <algorithm>
#include <cmath>

#include "base/Log.h"
#include "data/Resources.h"
#include "world/Clocks.h"

namespace engine {

AnimatorReports animatorReports;

namespace {

std::vector<Animator*>& Active() {
    static std::vector<Animator*> all;
    return all;
}

// The keys around a time; the hint is where the last search ended.
template <class Mix>
auto Sample(const Clip::Track& track, float time, int& hint, Mix mix) {
    const auto& times = track.times;
    if (time <= times.front() || times.size() == 1) return mix(track.values.front(), track.values.front(), 0.0f);
    if (time >= times.back()) return mix(track.values.back(), track.values.back(), 0.0f);
    int last = int(times.size()) - 2;
    hint = std::clamp(hint, 0, last);
    while (hint > 0 && times[size_t(hint)] > time) hint--;
    while (hint < last && times[size_t(hint) + 1] < time) hint++;
    size_t i = size_t(hint);
    float span = times[i + 1] - times[i];
    return mix(track.values[i], track.values[i + 1], span > 0 ? (time - times[i]) / span : 0.0f);
}

Quat Turn(Vec4 v) { return Quat(v.w, v.x, v.y, v.z); }

}  // namespace

void Animator::Describe(Type<Animator>& type) {
    type.Needs("graph", &Animator::graph);
    type.Field("figure", &Animator::figure);
    type.Field("speed", &Animator::speed);
    type.Field("inRealTime", &Animator::inRealTime);
    type.Property("state", [](Animator& a) { return a.Current().name; });
}

void Animator::OnEnabled() { Active().push_back(this); }

void Animator::OnDisabled() {
    std::erase(Active(), this);
    now = from = {};
    begun = false;
}

// --- The graph on this figure ---

void Animator::Prepare() {
    if (prepared == graph) return;
    prepared = graph;
    values.assign(graph->parameters.size(), 0);
    entries.assign(graph->states.size(), 0);
    exits.assign(graph->states.size(), 0);
    clips.clear();
    bounds.assign(graph->states.size(), {});
    targets.clear();
    for (size_t s = 0; s < graph->states.size(); s++) {
        const auto& state = graph->states[s];
        std::shared_ptr<Clip> clip = state.own;
        if (!state.clip.empty()) {
            std::string path = state.clip.find('#') == std::string::npos ? (figure.empty() ? graph->figure : figure) + "#" + state.clip : state.clip;
            clip = resources.Load<Clip>(path);
            if (!clip) engineLog.Fault("there is no clip " + path + " for the state " + state.name);
        }
        clips.push_back(clip);
        if (!clip) continue;
        for (const Clip::Track& track : clip->tracks) {
            Object* found = nullptr;
            auto search = [&](auto& self, const Object& at) -> void {
                for (const auto& child : at.Children()) {
                    if (found) return;
                    if (child->name == track.target) found = child.get();
                    else self(self, *child);
                }
            };
            if (track.target == ".") found = object;
            else if (track.target.find('/') != std::string::npos) found = object->Child(track.target).Get();
            else search(search, *object);
            if (!found) continue;
            auto known = std::find_if(targets.begin(), targets.end(), [&](const Target& t) { return t.object.Get() == found; });
            if (known == targets.end())
                known = targets.insert(targets.end(), {found, found->LocalPosition(), found->LocalRotation(), found->LocalScale()});
            bounds[s].push_back({&track, int(known - targets.begin())});
        }
    }
}

float Animator::Length(int state) const {
    const auto& clip = clips[size_t(state)];
    float length = clip ? clip->length : graph->states[size_t(state)].length;
    return std::max(length, 0.001f);
}

float Animator::LengthOf(std::string_view name) const {
    const_cast<Animator*>(this)->Prepare();
    int state = graph->StateNamed(name);
    return state < 0 ? 0 : Length(state) / std::max(std::abs(graph->states[size_t(state)].speed), 1e-4f);
}

void Animator::Set(std::string_view name, float value) {
    Prepare();
    int parameter = graph->ParameterNamed(name);
    if (parameter < 0) return engineLog.Fault(object->name + "'s animator has no parameter " + std::string(name));
    values[size_t(parameter)] = value;
}

float Animator::GetFloat(std::string_view name) const {
    const_cast<Animator*>(this)->Prepare();
    int parameter = graph->ParameterNamed(name);
    return parameter < 0 ? 0 : values[size_t(parameter)];
}

// --- From state to state ---

void Animator::Play(std::string_view name, float share) {
    Prepare();
    int state = graph->StateNamed(name);
    if (state < 0) return engineLog.Fault(object->name + "'s animator has no state " + std::string(name));
    Go(state, 0, share * Length(state));
}

void Animator::PlayFrom(std::string_view name, float seconds) {
    Prepare();
    int state = graph->StateNamed(name);
    if (state < 0) return engineLog.Fault(object->name + "'s animator has no state " + std::string(name));
    Go(state, 0, seconds);
}

void Animator::CrossFade(std::string_view name, float share, float fromShare) {
    Prepare();
    int state = graph->StateNamed(name);
    if (state < 0) return engineLog.Fault(object->name + "'s animator has no state " + std::string(name));
    Go(state, share * Length(state), fromShare * Length(state));
}

void Animator::CrossFadeIn(std::string_view name, float seconds, float fromTime) {
    Prepare();
    int state = graph->StateNamed(name);
    if (state < 0) return engineLog.Fault(object->name + "'s animator has no state " + std::string(name));
    Go(state, seconds, fromTime);
}

void Animator::Go(int state, float seconds, float fromTime) {
    if (!begun) {    // it starts there
        now = {state, fromTime};
        return;
    }
    int interrupted = from.state;
    from = now;
    now = {state, fromTime};
    fade = seconds;
    faded = 0;
    if (interrupted >= 0) Exit(interrupted);
    Enter(state);
    if (fade <= 0 && from.state >= 0) Exit(std::exchange(from.state, -1));
}

void Animator::Enter(int state) {
    entries[size_t(state)]++;
    if (graph->states[size_t(state)].reported) animatorReports.onEnter.Raise(*this, InfoOf({state, now.time}));
}

void Animator::Exit(int state) {
    exits[size_t(state)]++;
    if (graph->states[size_t(state)].reported) animatorReports.onExit.Raise(*this, InfoOf({state, 0}));
}

StateInfo Animator::InfoOf(const Playing& playing) const {
    if (playing.state < 0) return {};
    const auto& state = graph->states[size_t(playing.state)];
    float length = Length(playing.state);
    return {state.name, length / std::max(std::abs(state.speed), 1e-4f), playing.time / length};
}

StateInfo Animator::Current() const { return prepared && begun ? InfoOf(now) : StateInfo(); }

bool Animator::IsIn(std::string_view state) const {
    return begun && now.state >= 0 && graph->states[size_t(now.state)].name == state;
}

void Animator::Update() {
    Prepare();
    if (!begun) {
        begun = true;
        if (now.state < 0) now = {0, 0};
        Enter(now.state);
    }
    float seconds = (inRealTime ? clocks.realFrame : clocks.frame) * speed;
    float before = now.time;
    now.time += seconds * graph->states[size_t(now.state)].speed;
    if (from.state >= 0) {
        from.time += seconds * graph->states[size_t(from.state)].speed;
        faded += std::abs(seconds);
        if (faded >= fade) Exit(std::exchange(from.state, -1));
    }
    int state = now.state;
    CallEvents(before, now.time);
    if (!IsActive() || now.state != state) return Pose();    // a call has moved on

    if (from.state < 0)
        for (const auto& way : graph->transitions) {
            if (way.from >= 0 ? way.from != now.state : way.to == now.state) continue;
            if (way.exitTime >= 0 && now.time < way.exitTime * Length(now.state) - 1e-4f) continue;
            bool open = std::all_of(way.when.begin(), way.when.end(), [&](const AnimatorGraph::Condition& c) {
                float value = values[size_t(c.parameter)];
                switch (c.test) {
                    case AnimatorGraph::Condition::If: return value != 0;
                    case AnimatorGraph::Condition::IfNot: return value == 0;
                    case AnimatorGraph::Condition::Greater: return value > c.value;
                    case AnimatorGraph::Condition::Less: return value < c.value;
                    default: return value == c.value;
                }
            });
            if (!open) continue;
            for (const auto& c : way.when)
                if (graph->parameters[size_t(c.parameter)].second == AnimatorGraph::Parameter::Trigger) values[size_t(c.parameter)] = 0;
            Go(way.to, way.seconds, 0);
            break;
        }
    Pose();
}

void Animator::CallEvents(float before, float time) {
    const auto& clip = clips[size_t(now.state)];
    if (!clip || clip->calls.empty() || time <= before) return;
    float length = Length(now.state);
    bool loop = graph->states[size_t(now.state)].loop;
    for (const Clip::Call& call : clip->calls) {
        float at = call.time;
        if (loop) at += std::floor(std::max(before - at, 0.0f) / length + (before >= at ? 1 : 0)) * length;
        if (at < before || at >= time || (!loop && before > call.time)) continue;
        for (const auto& component : object->Components()) {
            if (!component->Info().Method(call.method)) continue;
            SceneCall{component.get(), call.method, call.text.empty() ? std::vector<Data>() : std::vector<Data>{call.text}}.Run();
            break;
        }
    }
}

void Animator::Pose() const {
    struct Mixed { Vec3 at; Quat turn; Vec3 size; };
    static std::vector<Mixed> mixed;    // kept, so that a quiet frame allocates nothing
    mixed.clear();
    for (const Target& target : targets) mixed.push_back({target.at, target.turn, target.size});
    auto apply = [&](const Playing& playing, float weight) {
        const auto& clip = clips[size_t(playing.state)];
        if (weight < 1)    // what this state leaves alone goes back to rest by its weight
            for (size_t i = 0; i < targets.size(); i++) {
                mixed[i].at = Lerp(mixed[i].at, targets[i].at, weight);
                mixed[i].turn = NLerp(mixed[i].turn, targets[i].turn, weight);
                mixed[i].size = Lerp(mixed[i].size, targets[i].size, weight);
            }
        if (!clip) return;
        float time = playing.time, length = Length(playing.state);
        if (graph->states[size_t(playing.state)].loop) time -= std::floor(time / length) * length;
        else time = std::clamp(time, 0.0f, length);
        for (const Bound& bound : bounds[size_t(playing.state)]) {
            const Clip::Track& track = *bound.track;
            const Target& rest = targets[size_t(bound.target)];
            Mixed& joint = mixed[size_t(bound.target)];
            switch (track.what) {
                case Clip::Track::Position: {
                    Vec3 v = Sample(track, time, bound.hint, [](Vec4 a, Vec4 b, float t) { return Vec3(a + (b - a) * t); });
                    if (track.relative) v += rest.at;
                    joint.at += (v - rest.at) * weight;
                    break;
                }
                case Clip::Track::Rotation: {
                    Quat q = Sample(track, time, bound.hint, [](Vec4 a, Vec4 b, float t) { return NLerp(Turn(a), Turn(b), t); });
                    if (track.relative) q = rest.turn * q;
                    joint.turn = weight >= 1 ? q : NLerp(joint.turn, q, weight);
                    break;
                }
                case Clip::Track::Scale: {
                    Vec3 v = Sample(track, time, bound.hint, [](Vec4 a, Vec4 b, float t) { return Vec3(a + (b - a) * t); });
                    if (track.relative) v *= rest.size;
                    joint.size += (v - rest.size) * weight;
                    break;
                }
                case Clip::Track::Active:
                    if (weight > 0.5f && rest.object)
                        rest.object->SetActive(Sample(track, time, bound.hint, [](Vec4 a, Vec4, float) { return a.x > 0.5f; }));
            }
        }
    };
    if (from.state >= 0) apply(from, 1);
    apply(now, from.state >= 0 && fade > 0 ? Clamp01(faded / fade) : 1);
    for (size_t i = 0; i < targets.size(); i++)
        if (Object* joint = targets[i].object.Get()) joint->SetLocalPlace(mixed[i].at, mixed[i].turn, mixed[i].size);
}

void AdvanceAnimators() {
    auto& all = Active();
    for (size_t i = 0; i < all.size(); i++) {
        Animator* animator = all[i];
        try {
            if (animator->graph) animator->Update();
        } catch (const std::exception& exception) {
            ReportFault(animator, "an animator's update", exception);
        }
        if (i < all.size() && all[i] != animator) i--;    // it has hidden itself
    }
}

// --- Waits ---

void StateEntered::Begin() {
    if (!animator || !animator->graph) return;
    animator->Prepare();
    number = animator->graph->StateNamed(state);
    if (number >= 0) count = animator->entries[size_t(number)];
}

bool StateEntered::Over() { return !animator || number < 0 || animator->entries[size_t(number)] != count; }

void StateLeft::Begin() {
    StateEntered::Begin();
    if (animator && number >= 0) count = animator->exits[size_t(number)];
}

bool StateLeft::Over() { return !animator || number < 0 || animator->exits[size_t(number)] != count; }

}  // namespace engine
