#pragma once

#include "world/Scene.h"

namespace engine {

// Reuses objects that appear and disappear often. Despawn() hides an object. Spawn() reuses a hidden object of the wanted
// template, or creates a new one as a child of the pool's object.
class SpawnPool : public Component {
public:
    std::string poolName;
    std::vector<std::shared_ptr<Template>> templates;    // Spawn finds these by name, and throws if the name is not among them

    static SpawnPool& Named(std::string_view poolName);  // the pool of that name in the loaded scenes; throws if not found

    Ref<Object> Spawn(std::string_view name, Vec3 position, Quat rotation = {1, 0, 0, 0});
    Ref<Object> Spawn(const std::shared_ptr<Template>& kind, Vec3 position, Quat rotation = {1, 0, 0, 0});
    void Despawn(Ref<Object> object);

    static void Describe(Type<SpawnPool>& type);

private:
    struct Spawned {
        Ref<Object> object;
        std::shared_ptr<Template> kind;
        bool idle = false;
    };
    std::vector<Spawned> all;
};

}  // namespace engine
