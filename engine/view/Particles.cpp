/*
 * Simulates particles and turns them into one mesh. Play() starts emission, and AdvanceAll() moves
 * every active system by a frame: Advance() emits what is due, moves the particles and removes the
 * expired ones. Prepare() then rebuilds the mesh from `flying`. Emission and flight are separate
 * states: after Stop(), or at the end of a system that does not loop, the remaining particles live
 * out their time.
 */
#include "view/Particles.h"

#include <algorithm>

#include "base/Random.h"
#include "data/Resources.h"
#include "view/Renderer.h"
#include "world/Clocks.h"

namespace engine {

void ParticleSystem::Describe(Type<ParticleSystem>& type) {
    type.Base<MeshRenderer>();
    type.Field("playOnAwake", &ParticleSystem::playOnAwake);
    type.Field("looping", &ParticleSystem::looping);
    type.Field("duration", &ParticleSystem::duration);
    type.Field("rate", &ParticleSystem::rate);
    type.Field("burst", &ParticleSystem::burst);
    type.Field("lifetime", &ParticleSystem::lifetime);
    type.Field("speed", &ParticleSystem::speed);
    type.Field("size", &ParticleSystem::size);
    type.Field("sizeAtEnd", &ParticleSystem::sizeAtEnd);
    type.Field("spread", &ParticleSystem::spread);
    type.Field("box", &ParticleSystem::box);
    type.Field("gravity", &ParticleSystem::gravity);
    type.Field("colours", &ParticleSystem::colours);
    type.Field("spin", &ParticleSystem::spin);
    type.Field("shape", &ParticleSystem::shape);
    type.Field("inWorld", &ParticleSystem::inWorld);
    // The wrappers take no parameters and use the defaults of Play() and Stop(), so these calls
    // reach the children too.
    type.Method<&ParticleSystem::PlayAll>("Play");
    type.Method<&ParticleSystem::StopAll>("Stop");
}

void ParticleSystem::OnEnabled() {
    MeshRenderer::OnEnabled();
    castsShadow = false;
    // Leaves the children out: each system below decides by its own `playOnAwake`.
    if (playOnAwake) Play(false);
}

void ParticleSystem::OnDisabled() {
    MeshRenderer::OnDisabled();
    // Without this, the next Play() would find emission already running and skip the restart and
    // the burst.
    emitting = false;
    Clear();
}

void ParticleSystem::Play(bool childrenToo) {
    // A system that already emits keeps its time and gets no second burst, but its children are
    // still told to play.
    if (!std::exchange(emitting, true)) {
        time = owed = 0;
        Burst();
    }
    if (!childrenToo) return;
    for (const auto& below : object->GetAllBelow<ParticleSystem>())
        if (below.Get() != this) below->Play(false);
}

void ParticleSystem::Stop(bool childrenToo) {
    emitting = false;
    if (!childrenToo) return;
    for (const auto& below : object->GetAllBelow<ParticleSystem>()) below->emitting = false;
}

bool ParticleSystem::IsAlive(bool childrenToo) const {
    if (IsPlaying()) return true;
    if (!childrenToo) return false;
    auto all = object->GetAllBelow<ParticleSystem>();
    return std::any_of(all.begin(), all.end(), [](const auto& below) { return below->IsPlaying(); });
}

// --- Flying ---

void ParticleSystem::Burst() {
    for (int i = 0; i < burst; i++) Emit();
}

void ParticleSystem::Emit() {
    Particle p;
    p.life = chance.Range(lifetime.x, lifetime.y);
    p.size = chance.Range(size.x, size.y);
    p.spin = chance.Range(-spin, spin);
    // Particles that do not spin all start upright instead of at random angles.
    p.turn = spin != 0 ? chance.Range(0.0f, 360.0f) : 0;
    p.colour = colours.empty() ? Colour() : colours[size_t(chance.Range(0, int(colours.size())))];
    // Tilts the z axis by up to `spread`, then rotates the result around z, which gives a cone. A
    // spread of 0 sends all particles straight along z.
    Vec3 way = AngleAxis(chance.Range(0.0f, 360.0f), {0, 0, 1}) * AngleAxis(chance.Range(0.0f, spread), {0, 1, 0}) *
               Vec3(0, 0, 1);
    p.at = Vec3(chance.Range(-box.x, box.x), chance.Range(-box.y, box.y), chance.Range(-box.z, box.z));
    p.motion = way * chance.Range(speed.x, speed.y);
    // Converts to world space once, at birth, so later movement of the object has no effect.
    // Otherwise position and motion stay in the object's space, and gravity pulls along the
    // object's own y axis.
    if (inWorld) p.at = object->ToWorld(p.at), p.motion = object->Rotation() * p.motion;
    flying.push_back(p);
}

void ParticleSystem::Advance(float seconds) {
    if (emitting) {
        time += seconds;
        // Carries fractions of a particle over to the next frame. At a rate of 10 and frames of
        // 0.016 s, 0.16 is added each time; the seventh frame reaches 1.12, emits one particle and
        // keeps 0.12.
        for (owed += rate * seconds; owed >= 1; owed--) Emit();
        if (time >= duration) {
            emitting = looping;
            // Starts again from zero, so time beyond `duration` is dropped, and even a very long
            // frame gives a single new burst.
            time = 0;
            if (looping) Burst();
        }
    }
    for (Particle& p : flying) {
        p.age += seconds;
        p.motion.y -= gravity * seconds;
        p.at += p.motion * seconds;
        p.turn += p.spin * seconds;
    }
    // Runs after ageing, so the particles that remain have an age below their life.
    std::erase_if(flying, [](const Particle& p) { return p.age >= p.life; });
}

void ParticleSystem::AdvanceAll() {
    // While game time stands still, particles neither move nor emit.
    if (clocks.frame <= 0) return;
    // The roster holds mesh renderers of all kinds; the cast picks out the particle systems.
    for (MeshRenderer* one : active.All())
        if (auto system = dynamic_cast<ParticleSystem*>(one)) system->Advance(clocks.frame);
}

// --- Drawing ---

void ParticleSystem::Prepare() {
    if (!renderer.IsOpen() || !renderer.drawing) return;
    if (!picture) {
        picture = std::make_shared<Mesh>();
        picture->parts.resize(1);
    }
    // Without particles there is no mesh to draw, and the rebuild below is skipped.
    mesh = flying.empty() ? nullptr : picture;
    isTransparent = !shape;
    if (flying.empty()) return;

    // The same mesh is refilled each time. Clearing the lists keeps their memory for the next
    // rebuild.
    Mesh& all = *picture;
    all.positions.clear();
    all.normals.clear();
    all.coordinates.clear();
    all.colours.clear();
    all.surfaces.clear();
    all.parts[0].clear();
    // The mesh lies in the object's space, also where the particles do not follow the object.
    Mat4 back = inWorld ? glm::inverse(object->Matrix()) : Mat4(1);
    Ref<Camera> camera = Camera::Main();
    Quat facing = camera ? camera->object->Rotation() : Quat(1, 0, 0, 0);
    // Particles that follow the object are turned by it when drawn. Taking out its rotation here
    // keeps the pictures facing the camera.
    if (!inWorld) facing = glm::inverse(object->Rotation()) * facing;
    auto add = [&](Vec3 at, Vec3 normal, Vec2 coordinate, uint32_t colour, Mesh::Surface surface) {
        all.positions.push_back(Vec3(back * Vec4(at, 1)));
        all.normals.push_back(Normalized(glm::mat3(back) * normal));
        all.coordinates.push_back(coordinate);
        all.colours.push_back(colour);
        all.surfaces.push_back(surface);
    };
    for (const Particle& p : flying) {
        float share = p.age / p.life;
        // Besides the change towards `sizeAtEnd`, a particle grows from nothing during the first
        // eighth of its life. With size 0.1 and `sizeAtEnd` 1, it measures 0.05 after a sixteenth.
        float grown = p.size * Lerp(1, sizeAtEnd, share) * Clamp01(share * 8);
        uint32_t first = uint32_t(all.positions.size());
        auto byte = [](float part) { return uint32_t(Clamp01(part) * 255); };
        uint32_t colour = byte(p.colour.r) | byte(p.colour.g) << 8 | byte(p.colour.b) << 16;
        if (shape) {
            Quat turn = AngleAxis(p.turn, {0.4f, 1, 0.2f});
            // Reads a normal for each position, so `shape` needs both lists at equal length. Alpha
            // is fixed at full: shapes do not fade.
            for (size_t i = 0; i < shape->positions.size(); i++)
                add(p.at + turn * (shape->positions[i] * grown), turn * shape->normals[i], Vec2(0), colour | 0xFF000000,
                    {255, 60, 60, 255});
            // All parts of the shape go into the single part of the joined mesh, with indices
            // shifted past the earlier particles.
            for (const auto& part : shape->parts)
                for (uint32_t corner : part) all.parts[0].push_back(first + corner);
            continue;
        }
        Quat turn = facing * AngleAxis(p.turn, {0, 0, 1});
        colour |= byte(p.colour.a * (1 - share) * 3) << 24;    // fades in its last third
        // The corners lie one `grown` from the centre on each axis, so the picture is twice that
        // wide. Their order is clockwise as the camera sees them, and the normal points back at
        // the camera.
        for (Vec2 corner : {Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1), Vec2(-1, -1)})
            add(p.at + turn * Vec3(corner * grown, 0), turn * Vec3(0, 0, -1), (corner + 1.0f) / 2.0f, colour,
                {255, 0, 255, 0});
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) all.parts[0].push_back(first + corner);
    }
    // Makes Mesh::Use() upload the new lists and Bounds() measure them again.
    all.Changed();
}

}  // namespace engine
