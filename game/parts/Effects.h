#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Particles.h"
#include "world/Tween.h"

namespace police {

// Changes the alpha of the object's mesh, such as of a dark layer over the scene.
Tween FadeTo(Ref<Object> object, float alpha, float seconds);

constexpr float Dark = 0.69f;    // alpha of a dark layer while something in front of it matters

// An effect in the list of EffectPlay: its object, and the key by which it is played.
struct EffectChars {
    std::string key;
    Ref<Object> obj;
    static void Describe(Type<EffectChars>& type);
};

// Plays the effects of a scene by key: shows their objects, which the scene hides at first. Effects with the same key play
// together.
class EffectPlay : public Singleton<EffectPlay> {
public:
    std::vector<EffectChars> effects;

    void Play(const std::string& key);                         // restarts effects that already play
    void Play(const std::string& key, Vec3 position);
    void Play(const std::string& key, Ref<Object> message);    // at the position and rotation of `message`
    void Stop(const std::string& key);
    void Stop();                                               // stops all effects

    static void Describe(Type<EffectPlay>& type);

private:
    template <class Act> void ForEach(const std::string& key, Act act);
};

// Lets an animation clip control other animators. The clip calls PlayAnimEvent with the index of an animator in `anim` and the
// name of a state.
class AnimationPlay : public Component {
public:
    std::vector<Ref<Animator>> anim;
    void PlayAnimEvent(const std::string& name);    // "1,走路": anim[1] changes to the state 走路
    static void Describe(Type<AnimationPlay>& type);
};

// Destroys its object when the particle system on this object has finished.
class AudoHideEffect : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<ParticleSystem> effect;
    float time = 0;
};

}  // namespace police
