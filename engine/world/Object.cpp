/*
 * Keeps the tree of objects with their places, visibility and components. A parent owns its
 * children and a scene owns its roots, while `parent` is a plain pointer back. Showing, hiding and
 * cloning first set the `active` flags of the whole subtree and only then run callbacks of
 * components, so these see a finished state. Moving an object only marks matrices as out of date,
 * and Matrix() computes them when asked. Destroying only marks and queues in `world`.
 */
#include "world/Object.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "world/World.h"

namespace engine {
namespace {

const std::map<std::string, int, std::less<>> LayerNames = {
    {"Default", Default}, {"IgnoreRays", IgnoreRays}, {"UI", UI}, {"DefaultAdd", DefaultAdd}, {"daolu", 9}};

// Gives an object the local place below `parent` that corresponds to a place in the world.
void Place(Object& object, const Object* parent, const Mat4& place, Quat turn) {
    Mat4 local = parent ? glm::inverse(parent->Matrix()) * place : place;
    Quat rotation = parent ? glm::inverse(parent->Rotation()) * turn : turn;
    // The upper 3x3 part of `local` is rotation times scale, so undoing the rotation leaves the
    // scale on the diagonal. Below an unturned parent of scale 2, an unturned object of world
    // scale 1 gets 0.5. Shear, which an unevenly scaled and turned parent can cause, is dropped.
    glm::mat3 unturned = glm::mat3_cast(glm::inverse(rotation)) * glm::mat3(local);
    object.SetLocalPlace(Vec3(local[3]), rotation, {unturned[0][0], unturned[1][1], unturned[2][2]});
}

}  // namespace

int LayerNamed(std::string_view name) {
    auto known = LayerNames.find(name);
    return known == LayerNames.end() ? -1 : known->second;
}

Ref<Object> Object::Create(std::string name, Object* parent) {
    auto object = std::make_unique<Object>();
    if (!name.empty()) object->name = std::move(name);
    Object* made = object.get();
    Scene* scene = parent ? parent->scene : scenes.ForNewObjects();
    made->parent = parent;
    (parent ? parent->children : scene->roots).push_back(std::move(object));
    // Stays empty, since a new object has no components; that is why no world.Enter() follows.
    std::vector<Component*> none;
    made->Join(scene, none);
    return made;
}

void Object::SetLayerOfAll(int value) {
    ForAll([&](Object& part) { part.layer = value; });
}

// --- Showing and hiding ---

void Object::SetActive(bool on) {
    activeSelf = on;
    UpdateActive();
}

void Object::UpdateActive() {
    // An object below a hidden parent stays hidden after SetActive(true): only `activeSelf`
    // changes, and Wake() reads it once the parent is shown.
    bool should = scene && activeSelf && (!parent || parent->active);
    if (should == active) return;
    std::vector<Component*> changed;
    if (should) {
        Wake(changed);
        world.Enter(changed);
        return;
    }
    // Collects the components before any callback runs, because a callback may change the lists
    // walked here. The walk stops at hidden parts, as nothing below them is active.
    auto hide = [&](auto& self, Object& part) -> void {
        if (!part.active) return;
        part.active = false;
        for (const auto& component : part.components) changed.push_back(component.get());
        for (const auto& child : part.children) self(self, *child);
    };
    hide(hide, *this);
    for (Component* component : changed) {
        // Hiding the object stops routines even if their component is disabled. SetEnabled() goes
        // straight to Component::UpdateActive(), which has no such step.
        if (component->running) routines.StopAll(*component);
        component->UpdateActive();
    }
}

// Sets the flags and lists the components, parents before children, but calls none of them: the
// caller hands the list to world.Enter(). A child with `activeSelf` false keeps its whole subtree
// hidden.
void Object::Wake(std::vector<Component*>& entering) {
    if (!activeSelf || active || (parent && !parent->active)) return;
    active = true;
    for (const auto& component : components) entering.push_back(component.get());
    for (const auto& child : children) child->Wake(entering);
}

void Object::Join(Scene* joined, std::vector<Component*>& entering) {
    bool late = parent && parent->ending;    // its parent is being destroyed, so it never starts
    ForAll([&](Object& part) { part.scene = joined, part.ending = late; });
    if (joined && !late) Wake(entering);
}

// --- The tree ---

std::vector<std::unique_ptr<Object>>& Object::Siblings() const { return parent ? parent->children : scene->roots; }

Ref<Object> Object::Child(int index) const {
    return index >= 0 && index < ChildCount() ? Ref<Object>(children[size_t(index)].get()) : nullptr;
}

Ref<Object> Object::Child(std::string_view path) const {
    size_t slash = path.find('/');
    for (const auto& child : children) {
        if (child->name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return child.get();
        // Several children may share a name. For "灯/开关", if the first 灯 has no 开关, the search goes
        // on with the next 灯.
        if (auto found = child->Child(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

void Object::SetParent(Object* to, bool keepWorldPlace) {
    // A parent from the object's own subtree is refused, as it would close a loop that no root
    // owns.
    if (to == parent || ending || (to && to->IsBelow(*this))) return;
    // Both must be read before `parent` changes, since they are computed through the old parent.
    Mat4 place = Matrix();
    Quat turn = Rotation();

    // Siblings() depends on `parent`: here it gives the old list, and after the assignment below
    // the new one. With `to` null that is the list of roots, so the object must have a scene.
    auto& from = Siblings();
    auto held = std::find_if(from.begin(), from.end(), [&](const auto& child) { return child.get() == this; });
    std::unique_ptr<Object> self = std::move(*held);
    from.erase(held);
    parent = to;
    if (to && to->scene != scene) ForAll([&](Object& part) { part.scene = to->scene; });
    Siblings().push_back(std::move(self));

    if (keepWorldPlace) Place(*this, to, place, turn);
    else Moved();
    UpdateActive();
}

int Object::SiblingIndex() const {
    const auto& all = Siblings();
    return int(std::find_if(all.begin(), all.end(), [&](const auto& child) { return child.get() == this; }) - all.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& all = Siblings();
    auto from = all.begin() + SiblingIndex();
    auto to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
    // Shifts only the objects between the two positions. In A B C D, moving A to 2 gives B C A D,
    // and moving D to 1 gives A D B C.
    if (from < to) std::rotate(from, from + 1, to + 1);
    else std::rotate(to, from, from + 1);
}

// --- The place ---

void Object::SetLocalPlace(Vec3 newPosition, Quat newRotation, Vec3 newScale) {
    position = newPosition;
    rotation = newRotation;
    scale = newScale;
    Moved();
}

void Object::Moved() {
    moves++;
    // Matrix() brings the parents up to date before the child, so an object out of date has only
    // such descendants. Two moves without a Matrix() call between them thus add 2 to this object's
    // `moves`, but at most 1 to a child's.
    if (moved) return;    // then all below is out of date too
    moved = true;
    for (const auto& child : children) child->Moved();
}

// Returns a reference to the stored matrix, which changes when it is next computed after a move.
// Copy it to keep the old place, as SetParent() does.
const Mat4& Object::Matrix() const {
    if (moved) {
        Mat4 local = Placement(position, rotation, scale);
        matrix = parent ? parent->Matrix() * local : local;
        moved = false;
    }
    return matrix;
}

// Multiplies the rotations up to the root instead of taking them from the matrix, which also
// contains scale. A child turned by 30 degrees below a parent turned by 90 about the same axis
// gives 120.
Quat Object::Rotation() const {
    Quat turn = rotation;
    for (const Object* at = parent; at; at = at->parent) turn = at->rotation * turn;
    return turn;
}

void Object::SetPosition(Vec3 value) { SetLocalPosition(parent ? parent->ToLocal(value) : value); }

void Object::SetRotation(Quat value) {
    // Normalizing keeps rounding errors from adding up when the rotation is set again and again
    // from its last value.
    SetLocalRotation(parent ? glm::normalize(glm::inverse(parent->Rotation()) * value) : value);
}

// --- Components and copies ---

Component& Object::Add(const TypeInfo& type) {
    if (!type.create || !type.Is<Component>()) throw ArgumentException(type.name + " cannot be added to an object");
    // A component of a derived class also meets the requirement. Requirements must not form a
    // circle: this component joins the list only after them, so the calls would never end.
    for (const TypeInfo* required : type.requires_)
        if (std::none_of(components.begin(), components.end(), [&](const auto& c) { return c->info->Is(*required->id); }))
            Add(*required);
    auto component = std::unique_ptr<Component>(type.Cast<Component>(type.create()));
    component->object = this;
    component->info = &type;
    Component& added = *components.emplace_back(std::move(component));
    // On a hidden object the component just waits in the list until Wake() collects it.
    if (active && !ending) {
        std::vector<Component*> entering{&added};
        world.Enter(entering);
    }
    return added;
}

namespace {

struct Copier : WorldLinker {
    std::unordered_map<const Thing*, Thing*> copies;
    Thing* CopyOf(Thing* original) override {
        auto copy = copies.find(original);
        // Things outside the copied tree have no entry, so references to them still lead to the
        // original.
        return copy == copies.end() ? original : copy->second;
    }
};

}  // namespace

std::unique_ptr<Object> Object::Copy() const {
    Copier copier;
    std::vector<std::pair<const Component*, Component*>> made;
    auto copy = [&](auto& self, const Object& from) -> std::unique_ptr<Object> {
        auto to = std::make_unique<Object>();
        copier.copies[&from] = to.get();
        to->name = from.name;
        to->tag = from.tag;
        to->layer = from.layer;
        to->activeSelf = from.activeSelf;
        to->SetLocalPlace(from.position, from.rotation, from.scale);
        for (const auto& component : from.components) {
            if (component->ended) continue;
            Component* part = component->info->Cast<Component>(component->info->create());
            to->components.emplace_back(part);
            part->object = to.get();
            part->info = component->info;
            part->enabled = component->enabled;
            copier.copies[component.get()] = part;
            made.emplace_back(component.get(), part);
        }
        for (const auto& child : from.children) {
            to->children.push_back(self(self, *child));
            to->children.back()->parent = to.get();
        }
        return to;
    };
    std::unique_ptr<Object> root = copy(copy, *this);
    // Fields are copied only once all objects and components exist, because a field may refer to a
    // part that is made later in the walk.
    for (auto [from, to] : made)
        CopyFields(*from->info, dynamic_cast<const void*>(from), dynamic_cast<void*>(to), &copier);
    return root;
}

Ref<Object> Object::Clone(Object* below, bool keepWorldPlace) const {
    // The copy is complete before it joins the tree, so `below` may be this object or one of its
    // descendants without the copy containing itself.
    std::unique_ptr<Object> copy = Copy();
    copy->name = name + "(Clone)";
    Object* made = copy.get();
    Scene* home = below ? below->scene : scenes.ForNewObjects();
    if (below && keepWorldPlace) Place(*made, below, Matrix(), Rotation());
    made->parent = below;
    (below ? below->children : home->roots).push_back(std::move(copy));
    std::vector<Component*> entering;
    // Entering waits until the whole copy has its parent, scene and flags, so the first callback
    // can already use all of it.
    made->Join(home, entering);
    world.Enter(entering);
    return made;
}

// --- The end ---

void Object::Destroy() {
    // An object without a scene, such as a fresh copy, is ignored, and a second call doesn't queue
    // the object again.
    if (ending || !scene) return;
    ending = true;
    world.endingObjects.push_back(this);
}

// The object owns the delayed call, so if it is destroyed earlier, the call is cancelled and
// `this` is not used.
void Object::Destroy(GameSeconds later) { delays.After(this, later, [this] { Destroy(); }); }

void Destroy(Component& component) {
    // If the object is ending, the component goes with it and needs no entry of its own. Otherwise
    // the exchange sets the flag and lets only the first call through.
    if (component.object->IsEnding() || std::exchange(component.destroyed, true)) return;
    world.endingComponents.push_back(&component);
}

void Object::KeepAcrossScenes() {
    if (ending) return;
    // Makes the object a root before Keep() gets it; its place in the world stays the same.
    SetParent(nullptr);
    scenes.Keep(*this);
}

// --- Component ---

void Component::Describe(Type<Component>& type) {
    type.Property("enabled", &Component::Enabled, &Component::SetEnabled);
}

void Component::SetEnabled(bool on) {
    enabled = on;
    UpdateActive();
}

void Component::UpdateActive() {
    bool should = enabled && created && !ended && object->IsActive();
    if (should == active) return;
    // Set before the callback: if OnEnabled() calls SetEnabled(false), the inner call must see the
    // component as active, or it would return without calling OnDisabled().
    active = should;
    if (should) {
        world.Call(*this, &Component::OnEnabled, "OnEnabled");
        if (!begun) world.beginning.push_back(this);
    } else {
        world.Call(*this, &Component::OnDisabled, "OnDisabled");
    }
}

}  // namespace engine
