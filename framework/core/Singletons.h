#pragma once

#include "base/Log.h"
#include "core/ULog.h"
#include "world/World.h"

namespace quillo {

// A singleton for classes that are not components. Ins() creates the instance on first use.
template <class T>
class LazyEasyAccess {
public:
    static T& Ins() {
        static T ins;
        return ins;
    }
};

// A singleton component. A second instance logs an error and, by default, destroys the object to which it was added.
template <class T>
class LegitSingletonBase : public Component {
public:
    void OnCreated() override {
        if (_instance) {
            if (!OverrideWhenMultiple()) {
                engineLog.Error("There's already an instance of Singleton \"" + Info().fullName + "\" present!");
                if (DestroyWhenMultiple()) object->Destroy();
                return;
            }
            engineLog.Info("A new instance is replacing the old one: " + Info().fullName);
            _instance->object->Destroy();
        }
        _instance = static_cast<T*>(this);
        OnAwake();
    }
    void OnDestroyed() override {
        OnDestroying();
        if (_instance.Get() == this) _instance = nullptr;
    }

protected:
    virtual bool DestroyWhenMultiple() const { return true; }
    virtual bool OverrideWhenMultiple() const { return false; }
    virtual void OnAwake() {}         // called when this component becomes the singleton's instance
    virtual void OnDestroying() {}

    inline static Ref<T> _instance;
};

// A singleton component that a scene or the start-up creates. Ins() returns null before that.
template <class T>
class MonoSingleton : public LegitSingletonBase<T> {
public:
    static Ref<T> Ins() { return LegitSingletonBase<T>::_instance; }
};

// A singleton component that Ins() creates on first use, and again after it was destroyed. While the program closes, Ins()
// may return null.
template <class T>
class LazyMonoSingleton : public LegitSingletonBase<T> {
public:
    static Ref<T> Ins() {
        if (!LegitSingletonBase<T>::_instance && !world.Closing())
            Object::Create(InfoOf<T>().name + "(LazyMonoSingleton)")->template Add<T>();
        return LegitSingletonBase<T>::_instance;
    }
};

}  // namespace quillo
