#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <vector>

#include "base/Type.h"

namespace engine {

// The base of everything that a Ref can refer to: scene objects, components, and plain objects that own delayed calls or
// listeners. Each Thing has a slot in the array detail::lives, which tells Refs whether the Thing still exists.
class Thing {
public:
    Thing();
    Thing(const Thing&) : Thing() {}
    Thing& operator=(const Thing&) { return *this; }    // each Thing keeps its own slot
    virtual ~Thing();

private:
    template <class> friend class Ref;
    uint32_t slot;    // index in detail::lives
};

namespace detail {
// Counts for each slot how many Things with this slot have been destroyed. A Ref keeps the count from the time when it was set.
// If the count has changed since then, the Ref's Thing no longer exists. The array is never freed, because Things may outlive
// static objects.
extern uint32_t* lives;
[[noreturn]] void Missing(const void* reference, const std::type_info& type);
}  // namespace detail

// A weak reference to a Thing. A Ref is called missing if it is null or its Thing has been destroyed. Using a missing Ref
// throws: the current callback ends, and the log names the object and the field.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) { if (thing) Set(thing, *thing); }
    template <class U> requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : pointer(other.pointer), slot(other.slot), life(other.life) {}
    // Returns a reference to an interface. `thing` is the object that implements it.
    static Ref Of(T* pointer, const Thing& thing) { Ref ref; if (pointer) ref.Set(pointer, thing); return ref; }

    explicit operator bool() const { return Get() != nullptr; }
    bool IsMissing() const { return !Get(); }
    bool IsNull() const { return !pointer; }    // a Ref to a destroyed Thing is missing, but not null

    T* Get() const { return pointer && detail::lives[slot] == life ? pointer : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* thing = Get();
        if (!thing) detail::Missing(this, typeid(T));
        return *thing;
    }

    template <class U> bool operator==(const Ref<U>& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return IsMissing(); }

private:
    template <class> friend class Ref;
    void Set(T* thing, const Thing& owner) {
        pointer = thing;
        slot = owner.slot;
        life = detail::lives[slot];
    }

    T* pointer = nullptr;
    uint32_t slot = 0, life = 0;
};

class Object;
class Component;

// Resolves references. Find() returns the Thing that a reference in a scene file means. When an object is copied, CopyOf()
// returns the copy of a Thing.
struct WorldLinker : Linker {
    virtual Thing* Find(const Data& reference) { return detail::WrongKind(reference, "known here"), nullptr; }
    virtual Thing* CopyOf(Thing* original) { return original; }    // returns `original` if it is outside of the copied object
};

// In built scene files, a reference is [object] or [object, component]: the object's index in the file, and the component's
// index in the object.
template <class T> struct Codec<Ref<T>> {
    static constexpr ValueKind kind = ValueKind::Reference;
    static std::string Name() { return "Ref"; }
    static const TypeInfo& Info() { return InfoOf<T>(); }
    static void Read(const Data& from, Ref<T>& to, Linker* linker) {
        to = nullptr;
        if (from.IsNull()) return;
        auto world = dynamic_cast<WorldLinker*>(linker);
        if (!world) detail::WrongKind(from, "a reference that can be read outside of a scene");
        Thing* thing = world->Find(from);
        T* wanted = dynamic_cast<T*>(thing);
        if (thing && !wanted) detail::WrongKind(from, ("a " + InfoOf<T>().name).c_str());
        if (thing) to = Ref<T>::Of(wanted, *thing);
    }
    static Data Write(const Ref<T>& from) { return from ? Data("live") : Data(); }
    static void Copy(const Ref<T>& from, Ref<T>& to, Linker* linker) {
        to = from;
        auto world = dynamic_cast<WorldLinker*>(linker);
        if (!world || !from) return;
        Thing* copy = world->CopyOf(dynamic_cast<Thing*>(from.Get()));
        if (copy) to = Ref<T>::Of(dynamic_cast<T*>(copy), *copy);
    }
};

}  // namespace engine
