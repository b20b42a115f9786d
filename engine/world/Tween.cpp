#include "world/Tween.h"

#include <algorithm>
#include <cmath>

#include "world/Clocks.h"
#include "world/Event.h"

namespace engine {

Tweens tweens;

float Eased(Ease ease, float t) {
    constexpr float Overshoot = 1.70158f;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::SineOut: return std::sin(t * Pi / 2);
        case Ease::QuadOut: return t * (2 - t);
        case Ease::Soft: return 1 - (1 - t) * (1 - t) * (1 - t) * (1 + 3 * t);
        case Ease::CubicOut: t -= 1; return t * t * t + 1;
        case Ease::BackOut: t -= 1; return t * t * ((Overshoot + 1) * t + Overshoot) + 1;
    }
    return t;
}

struct Tweens::Running {
    struct Listener {
        Ref<Thing> owner;
        std::function<void()> call;
        void operator()() const {
            if (!call || !owner) return;
            try {
                call();
            } catch (const std::exception& exception) {
                ReportFault(owner.Get(), "a tween's callback", exception);
            }
        }
    };

    CallId id;
    Ref<Thing> target;
    std::function<void()> begin;          // reads the start value
    std::function<void(float)> apply;     // for an eased fraction of the change
    float seconds = 0, delay = 0, passed = 0;
    Ease ease = Ease::Soft;
    int loops = 1;
    bool backAndForth = false, real = false, begun = false, over = false;
    std::string name;
    Ref<Thing> subject;
    Listener onStart, onStep, onComplete;
};

Tweens::Tweens() = default;
Tweens::~Tweens() = default;

Tweens::Running& Tweens::Add(Thing* target) {
    auto tween = std::make_unique<Running>();
    tween->id = NextCallId();
    tween->target = target;
    return *all.emplace_back(std::move(tween));
}

Tweens::Running* Tweens::Find(CallId id) {
    auto tween = std::lower_bound(all.begin(), all.end(), id, [](const auto& t, CallId wanted) { return t->id < wanted; });
    return tween != all.end() && (*tween)->id == id && !(*tween)->over ? tween->get() : nullptr;
}

void Tweens::Run() {
    size_t count = all.size();    // tweens created meanwhile start in the next frame
    for (size_t i = 0; i < count; i++) {
        Running& tween = *all[i];
        if (tween.over) continue;
        if (tween.target.IsMissing()) {
            tween.over = true;
            continue;
        }
        tween.passed += tween.real ? clocks.realFrame : clocks.frame;
        float at = tween.passed - tween.delay;
        if (at < 0) continue;
        try {
            if (!tween.begun) {
                tween.begun = true;
                tween.begin();
                tween.onStart();
            }
            if (tween.over) continue;
            float rounds = tween.seconds > 0 ? at / tween.seconds : float(std::max(tween.loops, 1));
            if (tween.loops >= 0 && rounds >= float(tween.loops) - 1e-5f) {
                Finish(tween);
                continue;
            }
            float share = rounds - std::floor(rounds);
            if (tween.backAndForth && int64_t(rounds) % 2) share = 1 - share;
            tween.apply(Eased(tween.ease, share));
        } catch (const std::exception& exception) {
            tween.over = true;
            ReportFault(tween.target.Get(), "a tween", exception);
        }
        tween.onStep();
    }
    std::erase_if(all, [](const auto& tween) { return tween->over; });
}

void Tweens::Finish(Running& tween) {
    tween.over = true;
    if (!tween.begun) tween.begin();
    bool back = tween.backAndForth && tween.loops % 2 == 0;
    tween.apply(back ? 0.0f : 1.0f);
    tween.onStep();
    tween.onComplete();
}

template <class Which>
void Tweens::StopAll(bool complete, Which which) {
    for (size_t i = 0; i < all.size(); i++) {
        Running& tween = *all[i];
        if (!tween.over && which(tween)) Stop(tween, complete);
    }
}

void Tweens::Stop(CallId id, bool complete) {
    if (Running* tween = Find(id)) Stop(*tween, complete);
}

void Tweens::Stop(Running& tween, bool complete) {
    if (complete && tween.target) Finish(tween);
    tween.over = true;
}

void StopTweens(std::string_view name, bool complete) {
    tweens.StopAll(complete, [&](const Tweens::Running& tween) { return !name.empty() && tween.name == name; });
}

void StopTweens(const Thing* subject, bool complete) {
    tweens.StopAll(complete, [&](const Tweens::Running& tween) {
        return subject && (tween.subject.Get() == subject || tween.target.Get() == subject);
    });
}

// --- Setting up ---

namespace {

template <class Change>
Tween& With(Tween& tween, Change change) {
    if (auto running = tweens.Find(tween.Id())) change(*running);
    return tween;
}

template <class Value, class Get, class Set>
Tween Make(Thing* target, Get get, Set set, Value to, float seconds) {
    if (!target) return Tween();
    Tweens::Running& tween = tweens.Add(target);
    tween.seconds = seconds;
    auto from = std::make_shared<Value>();
    tween.begin = [from, get] { *from = get(); };
    tween.apply = [from, to, set](float share) { set(*from, to, share); };
    return Tween(tween.id);
}

}  // namespace

using Running = Tweens::Running;

Tween& Tween::With(Ease ease) { return engine::With(*this, [&](Running& t) { t.ease = ease; }); }
Tween& Tween::After(float seconds) { return engine::With(*this, [&](Running& t) { t.delay = seconds; }); }
Tween& Tween::Loops(int count, bool backAndForth) {
    return engine::With(*this, [&](Running& t) { t.loops = count, t.backAndForth = backAndForth; });
}
Tween& Tween::InRealTime() { return engine::With(*this, [&](Running& t) { t.real = true; }); }
Tween& Tween::Named(std::string name) { return engine::With(*this, [&](Running& t) { t.name = std::move(name); }); }
Tween& Tween::For(const Thing* subject) {
    return engine::With(*this, [&](Running& t) { t.subject = const_cast<Thing*>(subject); });
}
Tween& Tween::OnStart(Thing* owner, std::function<void()> call) {
    return engine::With(*this, [&](Running& t) { t.onStart = {owner, std::move(call)}; });
}
Tween& Tween::OnStep(Thing* owner, std::function<void()> call) {
    return engine::With(*this, [&](Running& t) { t.onStep = {owner, std::move(call)}; });
}
Tween& Tween::OnComplete(Thing* owner, std::function<void()> call) {
    return engine::With(*this, [&](Running& t) { t.onComplete = {owner, std::move(call)}; });
}
void Tween::Stop(bool complete) { tweens.Stop(id, complete); }

Tween MoveTo(Ref<Object> ref, Vec3 world, float seconds) {
    Object* object = ref.Get();
    return Make<Vec3>(object, [object] { return object->Position(); },
                      [object](Vec3 from, Vec3 to, float t) { object->SetPosition(Lerp(from, to, t)); }, world, seconds);
}

Tween MoveLocalTo(Ref<Object> ref, Vec3 local, float seconds) {
    Object* object = ref.Get();
    return Make<Vec3>(object, [object] { return object->LocalPosition(); },
                      [object](Vec3 from, Vec3 to, float t) { object->SetLocalPosition(Lerp(from, to, t)); }, local,
                      seconds);
}

Tween MoveLocalTo(Ref<Object> ref, Axis axis, float local, float seconds) {
    Object* object = ref.Get();
    auto set = [object, axis](float from, float to, float t) {
        Vec3 place = object->LocalPosition();
        place[int(axis)] = Lerp(from, to, t);
        object->SetLocalPosition(place);
    };
    return Make<float>(object, [object, axis] { return object->LocalPosition()[int(axis)]; }, set, local, seconds);
}

// Returns for each axis how far it has swung at `t`, from -1 to 1. Different speeds look less stiff.
static Vec3 Swing(int swings, float t) { return glm::sin(Vec3(1, 1.3f, 0.7f) * (Pi * float(swings) * t)) * (1 - t); }

Tween ShakeMove(Ref<Object> ref, Vec3 local, float seconds, int swings) {
    Object* object = ref.Get();
    auto set = [=](Vec3 rest, Vec3, float t) { object->SetLocalPosition(rest + local * Swing(swings, t)); };
    return Make<Vec3>(object, [object] { return object->LocalPosition(); }, set, Vec3(0), seconds).With(Ease::Linear);
}

Tween ShakeTurn(Ref<Object> ref, Vec3 degrees, float seconds, int swings) {
    Object* object = ref.Get();
    auto set = [=](Quat rest, Quat, float t) { object->SetLocalRotation(rest * FromEuler(degrees * Swing(swings, t))); };
    return Make<Quat>(object, [object] { return object->LocalRotation(); }, set, Quat(1, 0, 0, 0), seconds)
        .With(Ease::Linear);
}

Tween TurnLocalTo(Ref<Object> ref, Vec3 euler, float seconds) {
    Object* object = ref.Get();
    auto set = [object](Vec3 from, Vec3 to, float t) {
        Vec3 way{DeltaAngle(from.x, to.x), DeltaAngle(from.y, to.y), DeltaAngle(from.z, to.z)};
        object->SetLocalEuler(from + way * t);
    };
    return Make<Vec3>(object, [object] { return object->LocalEuler(); }, set, euler, seconds);
}

Tween RotateTo(Ref<Object> ref, Quat world, float seconds) {
    Object* object = ref.Get();
    return Make<Quat>(object, [object] { return object->Rotation(); },
                      [object](Quat from, Quat to, float t) { object->SetRotation(Slerp(from, to, t)); }, world, seconds);
}

Tween Face(Ref<Object> object, Vec3 place, float seconds) {
    const Vec3 way = place - object->Position();
    return RotateTo(object, LookRotation({way.x, 0, way.z}), seconds);
}

Tween ScaleTo(Ref<Object> ref, Vec3 local, float seconds) {
    Object* object = ref.Get();
    return Make<Vec3>(object, [object] { return object->LocalScale(); },
                      [object](Vec3 from, Vec3 to, float t) { object->SetLocalScale(Lerp(from, to, t)); }, local, seconds);
}

Tween TweenTo(Thing* target, float& value, float to, float seconds) {
    float* now = &value;
    return Make<float>(target, [now] { return *now; },
                       [now](float from, float end, float t) { *now = Lerp(from, end, t); }, to, seconds);
}

Tween TweenTo(Thing* target, std::function<float()> get, std::function<void(float)> set, float to, float seconds) {
    return Make<float>(target, get, [set](float from, float end, float t) { set(Lerp(from, end, t)); }, to, seconds);
}

Tween TweenTo(Thing* target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to, float seconds) {
    return Make<Vec4>(target, get, [set](Vec4 from, Vec4 end, float t) { set(from + (end - from) * t); }, to, seconds);
}

}  // namespace engine
