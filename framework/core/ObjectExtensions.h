#pragma once

#include <algorithm>
#include <concepts>

#include "ui/Rect.h"

namespace quillo {

using namespace engine;

// Shortcuts for frequent operations on objects.

// Set one or two coordinates of the world position. The others stay the same.
inline void SetX(Object& o, float x) { o.SetPosition({x, o.Position().y, o.Position().z}); }
inline void SetY(Object& o, float y) { o.SetPosition({o.Position().x, y, o.Position().z}); }
inline void SetZ(Object& o, float z) { o.SetPosition({o.Position().x, o.Position().y, z}); }
inline void SetXY(Object& o, Vec3 position) { o.SetPosition({position.x, position.y, o.Position().z}); }
inline void SetXZ(Object& o, Vec3 position) { o.SetPosition({position.x, o.Position().y, position.z}); }
// Set one coordinate of the local position, rotation (degrees) or scale.
inline void SetLocalX(Object& o, float x) { o.SetLocalPosition({x, o.LocalPosition().y, o.LocalPosition().z}); }
inline void SetLocalY(Object& o, float y) { o.SetLocalPosition({o.LocalPosition().x, y, o.LocalPosition().z}); }
inline void SetLocalZ(Object& o, float z) { o.SetLocalPosition({o.LocalPosition().x, o.LocalPosition().y, z}); }
inline void SetLocalAngleX(Object& o, float x) { o.SetLocalEuler({x, o.LocalEuler().y, o.LocalEuler().z}); }
inline void SetLocalAngleY(Object& o, float y) { o.SetLocalEuler({o.LocalEuler().x, y, o.LocalEuler().z}); }
inline void SetLocalAngleZ(Object& o, float z) { o.SetLocalEuler({o.LocalEuler().x, o.LocalEuler().y, z}); }
inline void SetLocalScaleX(Object& o, float x) { o.SetLocalScale({x, o.LocalScale().y, o.LocalScale().z}); }
inline void SetLocalScaleY(Object& o, float y) { o.SetLocalScale({o.LocalScale().x, y, o.LocalScale().z}); }
inline void SetLocalScaleZ(Object& o, float z) { o.SetLocalScale({o.LocalScale().x, o.LocalScale().y, z}); }

// Functions for the hierarchy of objects.
std::string GetPath(const Object& object);     // names from the root object down: "房间/衣架/警帽"
int IndexInParent(const Object& object);       // -1 if the object has no parent
// Returns true if the descendants of both objects have the same names, in the same order.
bool EqualsInHierarchy(const Object& object, const Object& other);

// Functions for the direct children of an object.
int GetActiveChildCount(const Object& object);            // counts children whose ActiveSelf() is true
void SetActiveInChildren(Object& object, bool value);
void DestroyChildren(Object& object);
void Shuffle(Object& itemContainer);                      // changes the children's order at random
template <class T>
std::vector<Ref<T>> GetComponentsInFirstHierarchyChildren(const Object& object, bool includeInactive = true);

// Functions for all descendants of an object, but not the object itself.
void SetChildrenLayer(Object& object, int layer);
template <class T> Ref<T> GetComponentOnlyInChildren(const Object& object, bool includeInactive = false);
template <class T> std::vector<Ref<T>> GetComponentsOnlyInChildren(const Object& object, bool includeInactive = false);

// Searches an object and its descendants for the first active object with this name and a component T. Returns the component;
// without T, returns the first active object with this name.
template <class T = Object> Ref<T> GetComponentInChildrenWithName(Object& object, std::string_view name);

// Copies an object. The copy has the same name.
Ref<Object> DoInstantiate(const Object& original, Object* parent = nullptr, bool worldPositionStays = false);
// Copies the whole object that a component belongs to. Returns the component's copy.
template <std::derived_from<Component> T>
Ref<T> DoInstantiate(const T& original, Object* parent = nullptr, bool worldPositionStays = false);
// Destroys an object or component at the end of the frame.
void DoDestroy(Thing& target);
inline void DoDestory(Thing& target) { DoDestroy(target); }
// Destroys an object, or a component of the engine. For any other component, destroys the whole object that it belongs to.
void DestorySceneObject(Thing& o);
// Copies the properties of `other` to `component` and returns `component`. Returns null if their classes differ.
Ref<Component> GetCopyOf(Ref<Component> component, Ref<Component> other);

// Combines the meshes of all clothes into one skinned mesh, which replaces the previous clothes on the body.
void ChangeCloth(Ref<Object> playerBody, const std::vector<Ref<Object>>& cloth);

// Functions for UI rectangles. Lengths are in canvas units.
inline Ref<Rect> GetRectTransform(const Object& object) { return object.Get<Rect>(); }
void CopyFrom(Rect& rect, const Rect& other);             // also copies the scale and z position of other's object
inline void SetAnchoredX(Rect& rect, float x) { rect.position.x = x; }
inline void SetAnchoredY(Rect& rect, float y) { rect.position.y = y; }
inline void SetWidth(Rect& rect, float x) { rect.size.x = x; }
inline void SetHeight(Rect& rect, float y) { rect.size.y = y; }

// --- Definitions of the templates ---

template <std::derived_from<Component> T> Ref<T> DoInstantiate(const T& original, Object* parent, bool worldPositionStays) {
    const std::vector<Ref<T>> all = original.object->template GetAll<T>();
    auto place = std::ranges::find(all, &original, &Ref<T>::Get) - all.begin();
    return DoInstantiate(*original.object, parent, worldPositionStays)->template GetAll<T>()[size_t(place)];
}

template <class T> std::vector<Ref<T>> GetComponentsInFirstHierarchyChildren(const Object& object, bool includeInactive) {
    std::vector<Ref<T>> all;
    for (const auto& child : object.Children())
        if (Ref<T> found = child->Get<T>(); found && (includeInactive || child->ActiveSelf())) all.push_back(found);
    return all;
}

template <class T> Ref<T> GetComponentOnlyInChildren(const Object& object, bool includeInactive) {
    for (const auto& child : object.Children())
        if (Ref<T> found = child->GetBelow<T>(includeInactive)) return found;
    return nullptr;
}

template <class T> std::vector<Ref<T>> GetComponentsOnlyInChildren(const Object& object, bool includeInactive) {
    std::vector<Ref<T>> all;
    for (const auto& child : object.Children())
        for (Ref<T> found : child->GetAllBelow<T>(includeInactive)) all.push_back(found);
    return all;
}

template <class T> Ref<T> GetComponentInChildrenWithName(Object& object, std::string_view name) {
    if (!object.IsActive()) return nullptr;
    if (object.name == name) {
        if constexpr (std::same_as<T, Object>) return &object;
        else if (Ref<T> found = object.Get<T>()) return found;
    }
    for (const auto& child : object.Children())
        if (Ref<T> found = GetComponentInChildrenWithName<T>(*child, name)) return found;
    return nullptr;
}

}  // namespace quillo
