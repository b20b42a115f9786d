#pragma once

#include <deque>
#include <functional>
#include <typeinfo>

#include "base/Log.h"
#include "world/World.h"

namespace quillo {

using namespace engine;

// Keeps unused items for reuse.
template <class T>
class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual T Get() = 0;                  // takes an unused item, or creates one
    virtual bool Set(T item) = 0;         // gives an item back; false: the pool was full and disposed of the item
    virtual void Dispose() = 0;           // disposes of all items; the pool can't be used any more
    virtual void DisposeObject(T item) = 0;
};

// A pool that reuses items in the order in which they were given back. When it is full, further items are disposed of.
template <class T>
class ObjectPool : public IObjectPool<T> {
public:
    explicit ObjectPool(int capacity = 20, int maxCapacity = 500) : capacity(capacity), maxCapacity(maxCapacity) {}

    // inPoolFn is called when an item is given back to the pool, outPoolFn when the item is reused.
    std::function<void(const T&)> inPoolFn, outPoolFn;
    bool AutoExpand = true;    // true: keeps up to MaxCapacity() unused items; false: up to Capacity()
    int Capacity() const { return capacity; }
    int MaxCapacity() const { return maxCapacity; }

    T Get() override {
        Check();
        if (pool.empty()) return instantiateFn ? instantiateFn() : T{};
        T item = std::move(pool.front());
        pool.pop_front();
        if (outPoolFn) outPoolFn(item);
        return item;
    }
    bool Set(T item) override {
        Check();
        if (int(pool.size()) < capacity || AutoExpand) {
            if (int(pool.size()) < maxCapacity) {
                if (inPoolFn) inPoolFn(item);
                pool.push_back(std::move(item));
                return true;
            }
            engineLog.Error("缓存池溢出!请检查缓存操作是否正确!");
        }
        DisposeObject(std::move(item));
        return false;
    }
    virtual void Purge() {
        Check();
        while (!pool.empty()) {
            DisposeObject(std::move(pool.front()));
            pool.pop_front();
        }
    }
    void Dispose() override {
        if (disposed) return;
        Purge();
        disposed = true;
    }
    void DisposeObject(T item) override {
        if (disposeFn) disposeFn(item);
    }

protected:
    std::function<T()> instantiateFn;
    std::function<void(const T&)> disposeFn;
    std::deque<T> pool;

private:
    void Check() const {
        if (disposed) throw ObjectDisposedException(ShortName(typeid(*this)));
    }
    int capacity, maxCapacity;
    bool disposed = false;
};

// A pool of components that all belong to the object `container`.
template <class T>
class BehaviourPool : public ObjectPool<Ref<T>> {
public:
    using Function = std::function<void(const Ref<T>&)>;
    explicit BehaviourPool(Ref<Object> container, Function inPool = nullptr, Function outPool = nullptr,
                           int capacity = 20, int maxCapacity = 50)
        : ObjectPool<Ref<T>>(capacity, maxCapacity) {
        this->inPoolFn = std::move(inPool);
        this->outPoolFn = std::move(outPool);
        this->instantiateFn = [container] { return container->template Add<T>(); };
        this->disposeFn = [](const Ref<T>& item) { if (item) engine::Destroy(*item); };
    }
};

// A pool of objects, inactive while unused. With crossScenePool, unused objects survive scene changes.
class SceneObjectPool : public ObjectPool<Ref<Object>> {
public:
    explicit SceneObjectPool(bool crossScenePool, std::string name = "", int capacity = 20, int maxCapacity = 500);

    Ref<Object> Get() override;
    bool Set(Ref<Object> item) override;
    void SetContainer(Ref<Object> container) { if (crossScenePool) _containerObj = container; }
    bool CrossScenePool() const { return crossScenePool; }

protected:
    virtual Ref<Object> CreateSceneObject() { return Object::Create(""); }
    virtual void DestroySceneObject(const Ref<Object>& item) { if (item) item->Destroy(); }

private:
    // Removes destroyed objects from the pool, such as those of an earlier scene.
    void Forget() { std::erase_if(pool, [](const Ref<Object>& idle) { return !idle; }); }
    bool crossScenePool;
    std::string _name;
    Ref<Object> _containerObj;
};

}  // namespace quillo
