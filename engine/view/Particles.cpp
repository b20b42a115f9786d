#include "view/Particles.h"

#include "base/Random.h"
#include "data/Resources.h"
#include "view/Camera.h"
#include "world/World.h"

namespace engine {

void ParticleSystem::Describe(Type<ParticleSystem>& type) {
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
    type.Field("material", &ParticleSystem::material);
    type.Field("mesh", &ParticleSystem::mesh);
    type.Field("inWorld", &ParticleSystem::inWorld);
    type.Method<&ParticleSystem::PlayAll>("Play");
    type.Method<&ParticleSystem::StopAll>("Stop");
}

void ParticleSystem::OnEnabled() {
    if (playOnAwake) Play(false);
}

void ParticleSystem::OnDisabled() {
    Clear();
    if (picture) picture->object->Destroy();
    picture = nullptr;
}

void ParticleSystem::Play(bool childrenToo) {
    emitting = true;
    time = 0;
    owed = 0;
    for (int i = 0; i < burst; i++) Emit();
    if (!childrenToo) return;
    for (const auto& child : object->Children())
        for (Ref<ParticleSystem> below : child->GetAllBelow<ParticleSystem>()) below->Play(false);
}

void ParticleSystem::Stop(bool childrenToo) {
    emitting = false;
    if (!childrenToo) return;
    for (const auto& child : object->Children())
        for (Ref<ParticleSystem> below : child->GetAllBelow<ParticleSystem>()) below->Stop(false);
}

void ParticleSystem::Clear() { flying.clear(); }

bool ParticleSystem::IsAlive(bool childrenToo) const {
    if (emitting || !flying.empty()) return true;
    if (!childrenToo) return false;
    for (Ref<ParticleSystem> below : object->GetAllBelow<ParticleSystem>())
        if (below->IsAlive(false)) return true;
    return false;
}

void ParticleSystem::Emit() {
    Particle p;
    p.life = chance.Range(lifetime.x, lifetime.y);
    p.size = chance.Range(size.x, size.y);
    p.spin = chance.Range(-spin, spin);
    p.turn = spin != 0 ? chance.Range(0.0f, 360.0f) : 0;
    p.colour = colours.empty() ? Colour() : colours[size_t(chance.Range(0, int(colours.size())))];
    Vec3 way = AngleAxis(chance.Range(0.0f, 360.0f), {0, 0, 1}) * AngleAxis(chance.Range(0.0f, spread), {0, 1, 0}) * Vec3(0, 0, 1);
    p.at = Vec3(chance.Range(-box.x, box.x), chance.Range(-box.y, box.y), chance.Range(-box.z, box.z));
    p.motion = way * chance.Range(speed.x, speed.y);
    if (inWorld) p.at = object->ToWorld(p.at), p.motion = object->Rotation() * p.motion;
    flying.push_back(p);
}

void ParticleSystem::Advance() {
    float seconds = clocks.frame;
    if (emitting) {
        time += seconds;
        for (owed += rate * seconds; owed >= 1; owed--) Emit();
        if (time >= duration) {
            if (looping) Play(false);
            else emitting = false;
        }
    }
    for (Particle& p : flying) {
        p.age += seconds;
        p.motion.y -= gravity * seconds;
        p.at += p.motion * seconds;
        p.turn += p.spin * seconds;
    }
    std::erase_if(flying, [](const Particle& p) { return p.age >= p.life; });
    Draw();
}

void ParticleSystem::Draw() {
    Ref<Camera> camera = Camera::Main();
    if (flying.empty() && !picture) return;
    if (!picture) {
        picture = Object::Create("particles", inWorld ? nullptr : object)->Add<MeshRenderer>();
        picture->object->layer = object->layer;
        picture->mesh = std::make_shared<Mesh>();
        picture->materials = {material};
        picture->castsShadow = false;
    }
    Mesh& all = *picture->mesh;
    all.positions.clear();
    all.normals.clear();
    all.coordinates.clear();
    all.colours.clear();
    all.surfaces.clear();
    all.parts.assign(1, {});
    Quat facing = camera ? camera->object->Rotation() : Quat(1, 0, 0, 0);
    if (!inWorld) facing = glm::inverse(object->Rotation()) * facing;
    for (const Particle& p : flying) {
        float share = p.age / p.life;
        float grown = p.size * Lerp(1, sizeAtEnd, share) * Clamp01(share * 8);
        uint32_t first = uint32_t(all.positions.size());
        Colour c = p.colour;
        uint32_t colour = uint32_t(c.r * 255) | uint32_t(c.g * 255) << 8 | uint32_t(c.b * 255) << 16 |
                          uint32_t(Clamp01(c.a * (1 - share) * 3) * 255) << 24;
        if (mesh) {
            Quat turn = AngleAxis(p.turn, {0.4f, 1, 0.2f});
            for (size_t i = 0; i < mesh->positions.size(); i++) {
                all.positions.push_back(p.at + turn * (mesh->positions[i] * grown));
                all.normals.push_back(turn * mesh->normals[i]);
                all.coordinates.push_back({0, 0});
                all.colours.push_back(colour | 0xFF000000);
                all.surfaces.push_back({255, 60, 60, 255});
            }
            for (const auto& part : mesh->parts)
                for (uint32_t corner : part) all.parts[0].push_back(first + corner);
            continue;
        }
        Quat turn = facing * AngleAxis(p.turn, {0, 0, 1});
        for (int i = 0; i < 4; i++) {
            Vec2 corner(i == 0 || i == 3 ? -1 : 1, i < 2 ? 1 : -1);
            all.positions.push_back(p.at + turn * Vec3(corner * grown, 0));
            all.normals.push_back(turn * Vec3(0, 0, -1));
            all.coordinates.push_back((corner + 1.0f) / 2.0f);
            all.colours.push_back(colour);
            all.surfaces.push_back({255, 0, 255, 0});
        }
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) all.parts[0].push_back(first + corner);
    }
    all.Changed();
}

void AdvanceParticles() {
    for (Ref<ParticleSystem> system : FindAll<ParticleSystem>())
        if (system->IsActive()) system->Advance();
}

}  // namespace engine
