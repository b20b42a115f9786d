/*
 * Implements the larger helpers for object trees: comparing, shuffling, copying and destroying
 * objects, and dressing a body. The copying of components and rectangles relies on the type
 * information of their classes.
 */
#include "core/ObjectExtensions.h"

#include <algorithm>

#include "base/Random.h"
#include "view/Outfit.h"

namespace quillo {

std::string GetPath(const Object& object) {
    return object.Parent() ? GetPath(*object.Parent()) + "/" + object.name : object.name;
}

int IndexInParent(const Object& object) { return object.Parent() ? object.SiblingIndex() : -1; }

bool EqualsInHierarchy(const Object& object, const Object& other) {
    // The names of the two starting objects are not compared. A different number of children also
    // makes them unequal.
    return std::ranges::equal(object.Children(), other.Children(), [](const auto& a, const auto& b) {
        return a->name == b->name && EqualsInHierarchy(*a, *b);
    });
}

int GetActiveChildCount(const Object& object) {
    return int(std::ranges::count_if(object.Children(), [](const auto& child) { return child->ActiveSelf(); }));
}

void SetActiveInChildren(Object& object, bool value) {
    for (int i = 0; i < object.ChildCount(); i++) object.Child(i)->SetActive(value);    // hooks may add children
}

void DestroyChildren(Object& object) {
    // The children go at the end of the frame, so they can still be found until then.
    for (const auto& child : object.Children()) child->Destroy();
}

void Shuffle(Object& itemContainer) {
    for (int n = itemContainer.ChildCount() - 1; n > 0; n--) {
        int k = chance.Range(0, n + 1);
        // Take both references before moving, since each move shifts indices. With A B C D, n = 3
        // and k = 1, B goes to 3, giving A C D B, then D goes to 1, giving A D C B: a plain swap.
        Ref<Object> first = itemContainer.Child(k), last = itemContainer.Child(n);
        first->SetSiblingIndex(n);
        last->SetSiblingIndex(k);
    }
}

void SetChildrenLayer(Object& object, int layer) {
    for (const auto& child : object.Children()) child->SetLayerOfAll(layer);
}

// --- Making and ending ---

Ref<Object> DoInstantiate(const Object& original, Object* parent, bool worldPositionStays) {
    Ref<Object> copy = original.Clone(parent, worldPositionStays);
    copy->name = original.name;
    return copy;
}

void DoDestroy(Thing& target) {
    if (auto object = dynamic_cast<Object*>(&target)) object->Destroy();
    else if (auto component = dynamic_cast<Component*>(&target)) Destroy(*component);
}

void DestorySceneObject(Thing& o) {
    auto component = dynamic_cast<Component*>(&o);
    // A component with an empty module name counts as the engine's own and is destroyed alone.
    bool isEngines = !component || component->Info().module.empty();
    DoDestroy(isEngines ? o : *component->object);
}

Ref<Component> GetCopyOf(Ref<Component> component, Ref<Component> other) {
    // If either is null there is nothing to copy, and `component` comes back as it was.
    if (!component || !other) return component;
    if (&component->Info() != &other->Info()) return nullptr;
    auto copy = [](auto& self, const TypeInfo& type, void* from, void* to) -> void {
        // Bases come first, so setters of the derived class have the last word. `up` adjusts both
        // pointers to the base part, whose accessors expect that address.
        for (const TypeInfo::Base& base : type.bases) self(self, *base.info, base.up(from), base.up(to));
        for (const FieldInfo& field : type.fields) {
            if (!field.property || !field.get || !field.set) continue;
            try {
                field.Set(to, field.Get(from));
            } catch (const std::exception&) {    // this property keeps its value
            }
        }
    };
    // Casting to void* gives the address of the complete object, which matches the type
    // information of its actual class.
    void *from = dynamic_cast<void*>(other.Get()), *to = dynamic_cast<void*>(component.Get());
    copy(copy, component->Info(), from, to);
    CopyFields(component->Info(), from, to);
    return component;
}

// --- Clothes and rectangles ---

void ChangeCloth(Ref<Object> playerBody, const std::vector<Ref<Object>>& cloth) {
    if (!playerBody) return;
    std::vector<Ref<SkinnedMeshRenderer>> pieces;
    std::string name;
    for (Ref<Object> piece : cloth) {
        if (!piece) continue;
        // The combined mesh is named after the first piece present, even if that piece has no
        // renderer.
        if (name.empty()) name = piece->name;
        std::ranges::copy(piece->GetAllBelow<SkinnedMeshRenderer>(true), std::back_inserter(pieces));
    }
    // Without a single renderer the body keeps what it wears.
    if (pieces.empty()) return;
    Ref<SkinnedMeshRenderer> worn = playerBody->Get<SkinnedMeshRenderer>();
    if (!worn) worn = playerBody->Add<SkinnedMeshRenderer>();
    Wear(*worn, pieces, *playerBody);
    worn->mesh->name = name;
}

void CopyFrom(Rect& rect, const Rect& other) {
    CopyFields(InfoOf<Rect>(), &other, &rect);
    rect.object->SetLocalScale(other.object->LocalScale());
    SetLocalZ(*rect.object, other.object->LocalPosition().z);
}

}  // namespace quillo
