#include "world/SpawnPool.h"

#include <algorithm>

#include "base/Error.h"

namespace engine {

void SpawnPool::Describe(Type<SpawnPool>& type) {
    type.Field("poolName", &SpawnPool::poolName);
    type.Field("templates", &SpawnPool::templates);
}

SpawnPool& SpawnPool::Named(std::string_view poolName) {
    for (Ref<SpawnPool> pool : FindAll<SpawnPool>())
        if (pool->poolName == poolName) return *pool;
    throw ArgumentException("there is no pool " + std::string(poolName));
}

Ref<Object> SpawnPool::Spawn(std::string_view name, Vec3 position, Quat rotation) {
    for (const auto& kind : templates)
        if (kind->name == name) return Spawn(kind, position, rotation);
    throw ArgumentException("the pool " + poolName + " has no template " + std::string(name));
}

Ref<Object> SpawnPool::Spawn(const std::shared_ptr<Template>& kind, Vec3 position, Quat rotation) {
    std::erase_if(all, [](const Spawned& spawned) { return spawned.object.IsMissing(); });
    auto spare = std::ranges::find_if(all, [&](const Spawned& spawned) { return spawned.idle && spawned.kind == kind; });
    if (spare == all.end()) spare = all.insert(all.end(), {kind->Make(object), kind, true});
    spare->idle = false;
    Ref<Object> spawned = spare->object;
    spawned->SetPosition(position);
    spawned->SetRotation(rotation);
    spawned->SetActive(true);
    return spawned;
}

void SpawnPool::Despawn(Ref<Object> object) {
    for (Spawned& spawned : all)
        if (spawned.object == object) {
            spawned.idle = true;
            object->SetActive(false);
        }
}

}  // namespace engine
