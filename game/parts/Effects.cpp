/*
 * Small helpers for showing things in a scene: fading a mesh, playing effects by key, letting a
 * clip start states on other animators, and removing finished particles. An effect plays by having
 * its object shown, so EffectPlay works only by switching objects on and off.
 */
#include "parts/Effects.h"

#include "base/Text.h"

namespace police {

Tween FadeTo(Ref<Object> object, float alpha, float seconds) {
    return TweenTo(object.Get(), object->GetBelow<MeshRenderer>()->OwnMaterial().colour.a, alpha, seconds);
}

void EffectChars::Describe(Type<EffectChars>& type) {
    type.Field("key", &EffectChars::key);
    type.Field("obj", &EffectChars::obj);
}

// --- EffectPlay ---

void EffectPlay::Describe(Type<EffectPlay>& type) {
    type.Field("effects", &EffectPlay::effects);
    // Play and Stop are overloaded, so the casts pick the versions that take just a key.
    type.Method<static_cast<void (EffectPlay::*)(const std::string&)>(&EffectPlay::Play)>("Play");
    type.Method<static_cast<void (EffectPlay::*)(const std::string&)>(&EffectPlay::Stop)>("Stop");
}

// Entries without an object are skipped, and a key that isn't in the list does nothing, without an
// error.
template <class Act> void EffectPlay::ForEach(const std::string& key, Act act) {
    for (const EffectChars& effect : effects)
        if (effect.key == key && effect.obj) act(*effect.obj);
}

void EffectPlay::Play(const std::string& key) {
    ForEach(key, [](Object& effect) {
        // Showing an object that is already shown would change nothing, so it is hidden first to
        // make the effect start again.
        effect.SetActive(false);
        effect.SetActive(true);
    });
}

void EffectPlay::Play(const std::string& key, Vec3 position) {
    ForEach(key, [&](Object& effect) {
        effect.SetActive(false);
        // Moved while hidden, so that the effect starts at the new place and nothing of it appears
        // at the old one.
        effect.SetPosition(position);
        effect.SetActive(true);
    });
}

void EffectPlay::Play(const std::string& key, Ref<Object> message) {
    ForEach(key, [&](Object& effect) {
        effect.SetActive(false);
        effect.SetPosition(message->Position());
        effect.SetLocalRotation(message->LocalRotation());
        effect.SetActive(true);
    });
}

void EffectPlay::Stop(const std::string& key) {
    ForEach(key, [](Object& effect) { effect.SetActive(false); });
}

void EffectPlay::Stop() {
    for (const EffectChars& effect : effects)
        if (effect.obj) effect.obj->SetActive(false);
}

// --- AnimationPlay ---

void AnimationPlay::Describe(Type<AnimationPlay>& type) {
    type.Field("anim", &AnimationPlay::anim);
    type.Method<&AnimationPlay::PlayAnimEvent>("PlayAnimEvent");
}

// "1,走路" splits into index 1 and the state 走路, which anim[1] then fades to over 0.2 seconds. The
// index stays a signed 64-bit number until it is checked; as size_t, -1 would turn into a huge
// index. Parts after the second are ignored.
void AnimationPlay::PlayAnimEvent(const std::string& name) {
    std::vector<std::string> parts = Split(name, ',');
    int64_t index = 0;
    if (parts.size() < 2 || !ParseNumber(parts[0], index) || index < 0 || index >= int64_t(anim.size()))
        return DebugBuild::LogError(object->name + ": PlayAnimEvent needs \"INDEX,STATE\" with an index below " +
                                    std::to_string(anim.size()) + ", not \"" + name + "\"");
    anim[size_t(index)]->CrossFadeIn(parts[1], 0.2f);
}

// --- AudoHideEffect ---

void AudoHideEffect::OnFirstFrame() {
    effect = Get<ParticleSystem>();
    if (!effect) SetEnabled(false);
}

void AudoHideEffect::OnFrame() {
    time += clocks.frame;
    // The first second is left out, so that a system which hasn't begun to play isn't taken for a
    // finished one. Looping systems are kept, as they have no end.
    if (time > 1 && effect && !effect->looping && !effect->IsPlaying()) object->Destroy();
}

}  // namespace police
