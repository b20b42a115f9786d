#pragma once

#include "world/Scene.h"

namespace engine {

// Objects that come and go often: made from templates, taken back hidden, and given out again instead of new ones.
class SpawnPool : public Component {
public:
    std::string poolName;
    std::vector<std::shared_ptr<Template>> templates;    // that can be asked for by name

    static SpawnPool& Named(std::string_view poolName);  // of the loaded scenes; throws when there is none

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
