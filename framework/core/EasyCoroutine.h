#pragma once

#include <memory>

#include "core/ObjectPool.h"
#include "core/Singletons.h"

namespace quillo {

// Runs one routine for EasyCoroutine. When the routine has ended, this component is reused for another one and keeps its ID.
class EasyCoroutineScript : public Component {
public:
    uint32_t ID() const { return id; }
    bool IsRunning() const { return isRunning; }
    bool IsAlive() const { return !refObject.IsMissing(); }

    void OnCreated() override;
    void Run() { Start(RunCoroutine()); }
    void Disable();
    void Enable() { SetEnabled(true); }

private:
    friend class EasyCoroutine;
    Routine RunCoroutine();

    uint32_t id = 0;
    Ref<Thing> refObject;
    Routine targetCoroutine;
    bool isRunning = false;
};

// Runs routines for any owner (`refObj`). A routine continues after a scene change, but ends when its owner is destroyed.
class EasyCoroutine : public LazyMonoSingleton<EasyCoroutine> {
public:
    // Runs the routine up to its first wait and returns an ID for StopCoroutine. After the routine's end, a later routine
    // may get the same ID. Without an owner, a routine runs until it ends or is stopped, or its component is destroyed.
    uint32_t StartCoroutine(Routine routine, Ref<Thing> refObj = {});
    uint32_t StartCoroutine(Ref<Thing> refObj, Routine routine) { return StartCoroutine(std::move(routine), refObj); }
    void StopCoroutine(const Thing* refObj);
    void StopCoroutine(uint32_t id);

    void OnFrame() override;

    static void Describe(Type<EasyCoroutine>& type);

protected:
    void OnAwake() override;

private:
    template <class Which> void Return(Which which);

    std::vector<Ref<EasyCoroutineScript>> _items;
    std::unique_ptr<BehaviourPool<EasyCoroutineScript>> _pool;
    Ref<Object> _generalRefObj;
};

// Functions that call `action` after a wait, once or repeatedly. The calls end when `component` is destroyed.
struct BehaviourExtension {
    using Action = std::function<void()>;
    static Routine InvokeWaitForSeconds(Component& component, Action action, float seconds);
    static Routine InvokeRepeatingWaitForSeconds(Component& component, Action action, float seconds,
                                                 int count = 268435455);
    static void InvokeWaitForEndOfFrame(Component& component, Action action);
    static void InvokeWaitForFixedUpdate(Component& component, Action action);
    static void InvokeWaitForYieldInstruction(Component& component, Action action, std::shared_ptr<Wait> instruction);
    template <class T>
    static void InvokeWaitForYieldInstruction(Component& component, std::function<void(T*)> action,
                                              std::shared_ptr<Wait> instruction) {
        auto call = [action, instruction] { if (action) action(dynamic_cast<T*>(instruction.get())); };
        InvokeWaitForYieldInstruction(component, Action(call), instruction);
    }
    // Copies `prefab` at once and returns the copy. `component` is not used.
    static Ref<Object> InstantiateAndSetParent(Component& component, Ref<Object> prefab, Ref<Object> parent,
                                               Vec3 localPosition, bool resetRotationAndScale = false,
                                               bool setSameLayer = false);
};

}  // namespace quillo
