/*
 * Adds the handling of scene objects to the pool: an item is switched off and put under the
 * container when given back, then switched on and detached when taken. Both ways first drop
 * destroyed objects, so these neither use up capacity nor get handed out.
 */
#include "core/ObjectPool.h"

namespace quillo {

SceneObjectPool::SceneObjectPool(bool crossScenePool, std::string name, int capacity, int maxCapacity)
    : ObjectPool(capacity, maxCapacity), crossScenePool(crossScenePool), _name(std::move(name)) {
    instantiateFn = [this] { return CreateSceneObject(); };
    disposeFn = [this](const Ref<Object>& item) { DestroySceneObject(item); };
    if (!crossScenePool) return;
    _containerObj = Object::Create(_name.empty() ? "[SceneObjectPool]" : _name);
    _containerObj->KeepAcrossScenes();
}

bool SceneObjectPool::Set(Ref<Object> item) {
    Forget();
    // A refused item has been disposed of already, so leave it alone.
    if (!ObjectPool::Set(item)) return false;
    item->SetActive(false);
    item->SetParent(_containerObj.Get());
    return true;
}

Ref<Object> SceneObjectPool::Get() {
    Forget();
    Ref<Object> item = ObjectPool::Get();
    if (!item) return item;
    item->SetActive(true);
    if (_containerObj) item->SetParent(nullptr);
    return item;
}

}  // namespace quillo
