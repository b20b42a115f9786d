#pragma once

#include "memory/DebugBuild.h"

namespace police {

// Base class of a component type T that a scene contains only once. Instance() returns the scene's T, or null if not found.
// A second T logs an error.
template <class T>
class Singleton : public Component {
public:
    static Ref<T> Instance() {
        if (!_instance) _instance = Find<T>();
        return _instance;
    }
    static void Instance(Ref<T> value) {    // sets the instance if there is none; null clears it
        if (!value || !_instance) _instance = value;
    }
    static bool InstanceIsNull() { return !Instance(); }

    // Get or set whether the instance's object is active (activeSelf), and whether the instance itself is enabled (Enabled).
    // Call them only if the scene has a T.
    static bool activeSelf() { return Instance()->object->ActiveSelf(); }
    static void activeSelf(bool on) { Instance()->object->SetActive(on); }
    static bool Enabled() { return Instance()->Component::Enabled(); }
    static void Enabled(bool on) { Instance()->SetEnabled(on); }

    void OnCreated() override {
        Ref<T> now = Instance();
        if (!now) _instance = static_cast<T*>(this);
        else if (now.Get() != this) DebugBuild::LogError(InfoOf<T>().name + " 多个实例存在！");
    }
    void OnDestroyed() override {
        if (_instance.Get() == this) _instance = nullptr;
    }

private:
    inline static Ref<T> _instance;
};

// Like Singleton, but Instance() never returns null: if the scene has no T, Instance() adds a T to the object "_Helper".
template <class T>
class HelperSingleton : public Component {
public:
    static Ref<T> Instance() {
        if (!instance) instance = Find<T>();
        if (!instance) {
            Ref<Object> helper = engine::Find("_Helper");
            instance = (helper ? helper : Object::Create("_Helper"))->template Add<T>();
        }
        return instance;
    }
    void OnCreated() override { instance = static_cast<T*>(this); }
    void OnDestroyed() override {
        if (instance.Get() == this) instance = nullptr;
    }

private:
    inline static Ref<T> instance;
};

}  // namespace police
