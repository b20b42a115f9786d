#pragma once

#include "view/Renderers.h"

namespace engine {

// Sparkles, drops, confetti: small flat pictures or shapes (particles) that fly off and fade. All are drawn as one mesh, with
// the first of `materials`. With `playOnAwake`, the system plays each time its object becomes active.
class ParticleSystem : public MeshRenderer {
public:
    bool playOnAwake = true, looping = true;
    float duration = 1;                  // seconds of emission; then it ends, or starts again if `looping`
    float rate = 10;                     // particles a second
    int burst = 0;                       // additional particles, all at once, at the start of each `duration`
    // Lowest and highest value; each particle gets a random value between them. `lifetime`: seconds; `speed`: metres a second;
    // `size`: half the particle's width, metres.
    Vec2 lifetime{1, 1}, speed{1, 1}, size{0.1f, 0.1f};
    float sizeAtEnd = 1;                 // final size, as a fraction of `size`
    float spread = 25;                   // largest angle between the object's z axis and a particle's path, degrees
    Vec3 box{0};                         // half the size of the box in which particles start, metres
    float gravity = 0;                   // metres a second², down
    std::vector<Colour> colours{Colour()};    // each particle gets one of them at random
    float spin = 0;                      // fastest rotation, degrees a second, in either direction
    std::shared_ptr<Mesh> shape;         // null: a flat picture that faces the camera
    bool inWorld = true;                 // true: flying particles don't move along with the object

    void Play(bool childrenToo = true);  // starts emission, unless it has already started
    void Stop(bool childrenToo = true);  // stops emission; existing particles fly on
    void Clear() { flying.clear(); }
    bool IsPlaying() const { return emitting || !flying.empty(); }
    // Returns true if this system is playing, or with `childrenToo` if a particle system of any descendant is playing.
    bool IsAlive(bool childrenToo = true) const;

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<ParticleSystem>& type);
    static void AdvanceAll();            // advances all active systems by one frame of game time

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
    std::shared_ptr<Mesh> picture;       // all particles, rebuilt each frame
    bool emitting = false;
    float time = 0, owed = 0;
};

}  // namespace engine
