#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "base/Maths.h"
#include "world/Component.h"
#include "world/Event.h"

namespace engine {

class Scene;

// Each object is in one layer. Cameras and rays can be limited to some layers; by default, rays ignore the layer IgnoreRays.
// DefaultAdd is for objects that an additional camera draws over everything else.
enum Layer { Default = 0, IgnoreRays = 2, UI = 5, DefaultAdd = 8 };
int LayerNamed(std::string_view name);    // returns the layer that has this name in scene files; -1 if unknown

// An object in a scene, with a place in space, a parent, children, and components that give it looks and behaviour. Hiding it
// hides its children too. Destroying it takes effect at the end of the frame; until then, searches still find it.
class Object final : public Thing {
public:
    // Creates an object as a child of `parent`, or without parent as a root of the active scene. Its local position is 0.
    static Ref<Object> Create(std::string name, Object* parent = nullptr);

    std::string name = "Object";
    std::string tag;
    int layer = Default;
    void SetLayerOfAll(int layer);    // sets the layer of this object and of all its descendants

    // SetActive shows or hides the object. ActiveSelf returns the value set by SetActive. IsActive is also false if an ancestor
    // is hidden.
    bool ActiveSelf() const { return activeSelf; }
    bool IsActive() const { return active; }
    void SetActive(bool on);

    Object* Parent() const { return parent; }
    std::span<const std::unique_ptr<Object>> Children() const { return children; }
    int ChildCount() const { return int(children.size()); }
    // Return null if there is no such child. Also find hidden children. The path "灯/开关" means the child 开关 of the
    // child 灯.
    Ref<Object> Child(int index) const;
    Ref<Object> Child(std::string_view path) const;
    void SetParent(Object* parent, bool keepWorldPlace = true);    // null: the object becomes a root of its scene
    int SiblingIndex() const;           // position among the parent's children, or among the scene's roots
    void SetSiblingIndex(int index);    // an index that is too large makes the object the last
    bool IsBelow(const Object& other) const;    // true if `other` is this object or one of its ancestors

    // Position, rotation and scale. Functions with "Local" in their name are relative to the parent, the others to the world.
    Vec3 LocalPosition() const { return position; }
    Quat LocalRotation() const { return rotation; }
    Vec3 LocalEuler() const { return ToEuler(rotation); }
    Vec3 LocalScale() const { return scale; }
    void SetLocalPosition(Vec3 value) { position = value; Moved(); }
    void SetLocalRotation(Quat value) { rotation = value; Moved(); }
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(FromEuler(degrees)); }
    void SetLocalScale(Vec3 value) { scale = value; Moved(); }
    void SetLocalPlace(Vec3 position, Quat rotation, Vec3 scale);

    Vec3 Position() const { return Vec3(Matrix()[3]); }
    Quat Rotation() const;
    Vec3 Euler() const { return ToEuler(Rotation()); }
    void SetPosition(Vec3 value);
    void SetRotation(Quat value);
    void SetEuler(Vec3 degrees) { SetRotation(FromEuler(degrees)); }

    const Mat4& Matrix() const;                 // converts points from the object's own space to the world
    uint32_t Moves() const { return moves; }    // a counter that changes whenever the object may have moved
    Vec3 ToWorld(Vec3 point) const { return Vec3(Matrix() * Vec4(point, 1)); }
    Vec3 ToLocal(Vec3 point) const { return Vec3(glm::inverse(Matrix()) * Vec4(point, 1)); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }

    // Add() adds a new component. The other functions find components by class, base class or interface. They return null, or
    // an empty list, if no component is found. GetAbove() searches this object and then its ancestors, GetBelow() this object
    // and then its descendants. GetBelow() and GetAllBelow() skip hidden objects unless `hiddenToo` is set.
    template <class T> Ref<T> Add() { return Ref<T>(static_cast<T*>(&Add(InfoOf<T>()))); }
    Component& Add(const TypeInfo& type);
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    template <class T> Ref<T> GetAbove() const;
    template <class T> Ref<T> GetBelow(bool hiddenToo = false) const;
    template <class T> std::vector<Ref<T>> GetAllBelow(bool hiddenToo = false) const;
    std::span<const std::unique_ptr<Component>> Components() const { return components; }

    // Copies an object or template with all its descendants, and names the copy "…(Clone)". References between the copied
    // objects point to the copies. Without a parent, the copy becomes a root of the active scene. It gets the same local
    // position, rotation and scale as the original; with a parent and `keepWorldPlace`, the same place in the world instead.
    Ref<Object> Clone(Object* parent = nullptr, bool keepWorldPlace = false) const;

    void Destroy();                       // takes effect at the end of the frame
    void Destroy(GameSeconds later);
    bool IsEnding() const { return ending; }    // true if the object will be destroyed at the end of this frame
    void KeepAcrossScenes();              // makes the object a root that stays, with its descendants, when the scene changes

    // Visits the object and all its descendants, depth first.
    template <class Visit> void ForAll(Visit&& visit) {
        visit(*this);
        for (size_t i = 0; i < children.size(); i++) children[i]->ForAll(visit);
    }
    template <class Visit> void ForAll(Visit&& visit) const {
        visit(*this);
        for (const auto& child : children) std::as_const(*child).ForAll(visit);
    }

private:
    friend class Component;
    friend class World;
    friend class Scene;
    friend class Scenes;
    friend class SceneReader;
    friend void Destroy(Component& component);

    void Moved();
    void UpdateActive();    // called after SetActive or a change of the parent
    void Join(Scene* scene, std::vector<Component*>& entering);    // lists in `entering` which components become active
    void Wake(std::vector<Component*>& entering);
    std::vector<std::unique_ptr<Object>>& Siblings() const;
    std::unique_ptr<Object> Copy() const;

    Object* parent = nullptr;
    Scene* scene = nullptr;
    std::vector<std::unique_ptr<Object>> children;
    std::vector<std::unique_ptr<Component>> components;
    bool activeSelf = true, active = false, ending = false;

    Vec3 position{0};
    Quat rotation{1, 0, 0, 0};
    Vec3 scale{1};
    mutable Mat4 matrix{1};
    mutable bool moved = true;    // true: `matrix` is out of date
    uint32_t moves = 0;
};

// Destroys one component at the end of the frame.
void Destroy(Component& component);

// ---

template <class T> Ref<T> Object::Get() const {
    for (const auto& component : components)
        if (T* found = dynamic_cast<T*>(component.get())) return Ref<T>::Of(found, *component);
    return nullptr;
}

template <class T> std::vector<Ref<T>> Object::GetAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : components)
        if (T* found = dynamic_cast<T*>(component.get())) all.push_back(Ref<T>::Of(found, *component));
    return all;
}

template <class T> Ref<T> Object::GetAbove() const {
    for (const Object* at = this; at; at = at->parent)
        if (Ref<T> found = at->Get<T>()) return found;
    return nullptr;
}

template <class T> Ref<T> Object::GetBelow(bool hiddenToo) const {
    if (!hiddenToo && !active) return nullptr;
    if (Ref<T> found = Get<T>()) return found;
    for (const auto& child : children)
        if (Ref<T> found = child->GetBelow<T>(hiddenToo)) return found;
    return nullptr;
}

template <class T> std::vector<Ref<T>> Object::GetAllBelow(bool hiddenToo) const {
    std::vector<Ref<T>> all;
    auto collect = [&](auto& self, const Object& at) -> void {
        if (!hiddenToo && !at.active) return;
        for (Ref<T> found : at.GetAll<T>()) all.push_back(found);
        for (const auto& child : at.children) self(self, *child);
    };
    collect(collect, *this);
    return all;
}

template <class T> Ref<T> Component::Get() const { return object->Get<T>(); }

}  // namespace engine
