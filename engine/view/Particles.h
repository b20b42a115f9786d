#pragma once

#include "view/Renderers.h"

namespace engine {

// Sparkles, drops, confetti: small flat pictures or shapes that fly off and fade. It draws them itself, all as one mesh,
// with its first material. Each time its object is shown it begins anew.
class ParticleSystem : public MeshRenderer {
public:
    bool playOnAwake = true, looping = true;
    float duration = 1;                  // seconds of emission; then again if looping
    float rate = 10;                     // a second
    int burst = 0;                       // at once, at the start of each round
    Vec2 lifetime{1, 1}, speed{1, 1}, size{0.1f, 0.1f};    // from, to: each particle draws its own
    float sizeAtEnd = 1;                 // share of its size when it dies
    float spread = 25;                   // degrees around the object's z axis
    Vec3 box{0};                         // half size of where they start
    float gravity = 0;                   // metres a second², down
    std::vector<Colour> colours{Colour()};
    float spin = 0;                      // degrees a second, either way
    std::shared_ptr<Mesh> shape;         // null: a flat picture that faces the camera
    bool inWorld = true;                 // stay where they are when the object moves

    void Play(bool childrenToo = true);  // goes on where it already plays
    void Stop(bool childrenToo = true);  // emits no more; those that fly fly on
    void Clear() { flying.clear(); }
    bool IsPlaying() const { return emitting || !flying.empty(); }
    bool IsAlive(bool childrenToo = true) const;    // any flying, or still to come

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ParticleSystem>& type);
    static void AdvanceAll();            // by one frame of game time

protected:
    void Prepare() override;

private:
    struct Particle {
        Vec3 at{0}, motion{0};
        float age = 0, life = 1, size = 1, turn = 0, spin = 0;
        Colour colour;
    };
    void PlayAll() { Play(); }
    void StopAll() { Stop(); }
    void Burst();
    void Emit();
    void Advance(float seconds);

    std::vector<Particle> flying;
    std::shared_ptr<Mesh> picture;       // all of them, made anew each frame
    bool emitting = false;
    float time = 0, owed = 0;
};

}  // namespace engine
