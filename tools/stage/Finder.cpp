/*
 * Connects the text of a play with the objects of the running game, by means of the type
 * information of the components. A Thing is first narrowed to the components of its class that
 * pass its field condition; touching, reading and writing then start from this list. Values are
 * compared as numbers or as text, and written by way of scene data. Looking up a member needs a
 * class that exists, which ReadThing checks beforehand.
 */
#include "stage/Finder.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/Text.h"

namespace stage {
namespace {

// A dynamic_cast to void* gives the address of the complete object, whatever base the reference
// points to. Field lookups start from this address.
void* MostDerived(const Ref<Component>& component) { return dynamic_cast<void*>(component.Get()); }

// Copies a field to find out which objects it refers to.
struct Catcher : WorldLinker {
    engine::Thing* CopyOf(engine::Thing* original) override {
        if (auto component = dynamic_cast<Component*>(original)) caught.push_back(component->object);
        else if (auto object = dynamic_cast<Object*>(original)) caught.push_back(object);
        // The original goes back unchanged: the copy serves only to visit the references, so no
        // object needs to be duplicated.
        return original;
    }
    std::vector<Ref<Object>> caught;
};

std::vector<Ref<Object>> ObjectsIn(const FieldInfo& field, void* owner) {
    Catcher catcher;
    // The copy goes into a temporary value, which lives until the end of this statement.
    // Properties and types without copy or make give an empty list.
    if (!field.property && field.type->copy && field.type->make) field.type->copy(field.At(owner), field.type->make().get(), &catcher);
    return catcher.caught;
}

std::string TextOf(const FieldInfo& field, void* owner) {
    if (field.type->kind == ValueKind::Reference && !field.property) {
        auto held = ObjectsIn(field, owner);
        return held.empty() ? "none" : held[0]->name;
    }
    if (field.property) return field.Get(owner).Text();
    return field.type->write ? ToText(field.type->write(field.At(owner))) : "(" + field.type->name + ")";
}

bool Fits(const Ref<Component>& component, const Thing& thing) {
    if (thing.field.empty()) return true;
    void* owner = MostDerived(component);
    // The address of owner is passed so that the lookup can move it to the part of the object that
    // holds the field.
    const FieldInfo* field = component->Info().Field(thing.field, &owner);
    if (field) return SameValue(TextOf(*field, owner), thing.wanted);
    // Reached only if the class has no field of this name: "name" then means the name of the
    // object.
    return thing.field == "name" && component->object->name == thing.wanted;
}

// Whether one of the caller's events calls this method of one of the targets.
bool Calls(const TypeInfo& type, void* caller, const std::vector<Ref<Component>>& targets, const std::string& method) {
    for (const FieldInfo& field : type.fields) {
        if (field.type->kind != ValueKind::Calls || field.property) continue;
        for (const SceneCall& call : static_cast<SceneCalls*>(field.At(caller))->calls)
            if (call.method == method && std::find(targets.begin(), targets.end(), call.target) != targets.end()) return true;
    }
    // A base class lists its own events, so the search climbs up, with the caller's address
    // converted to that base.
    for (const TypeInfo::Base& base : type.bases)
        if (Calls(*base.info, base.up(caller), targets, method)) return true;
    return false;
}

// Converts a value in a play into scene data. Lists and vectors are separated by spaces.
Data ToSceneData(const ValueType& type, const std::string& text) {
    int64_t whole;
    double number;
    if (type.kind == ValueKind::Text || type.kind == ValueKind::Asset) return text;
    if (type.kind == ValueKind::Vector || type.kind == ValueKind::List) {
        Data::List list;
        for (const std::string& part : Split(text, ' ')) list.push_back(ParseNumber(part, number) ? Data(number) : Data(part));
        return list;
    }
    // The order matters: whole numbers are tried before decimals, so that "3" does not become a
    // decimal. What is neither stays text.
    if (text == "true" || text == "false") return text == "true";
    if (ParseNumber(text, whole)) return whole;
    if (ParseNumber(text, number)) return number;
    return text;
}

}  // namespace

std::vector<Ref<Component>> FindComponents(const Thing& thing, const Object* below) {
    std::vector<Ref<Component>> all = below ? below->GetAllBelow<Component>(true) : FindAll<Component>(true);
    const TypeInfo* type = types.Find(thing.type);
    // An unknown class removes every component, so the result is empty rather than an error.
    std::erase_if(all, [&](const auto& component) { return !type || !component->Info().Is(*type->id) || !Fits(component, thing); });
    return all;
}

std::vector<Ref<Object>> FindObjects(const Thing& thing) {
    std::vector<Ref<Object>> found;
    std::vector<Ref<Component>> named = FindComponents(thing);
    if (thing.member.empty()) {
        for (const auto& component : named) found.push_back(component->object);
        return found;
    }
    if (types.Find(thing.type)->Field(thing.member)) {
        for (const auto& component : named) {
            void* owner = MostDerived(component);
            const FieldInfo* field = component->Info().Field(thing.member, &owner);
            for (Ref<Object> held : ObjectsIn(*field, owner)) found.push_back(held);
        }
        return found;
    }
    for (const auto& caller : FindAll<Component>(true))
        if (Calls(caller->Info(), MostDerived(caller), named, thing.member)) found.push_back(caller->object);
    return found;
}

std::vector<std::string> ReadValues(const Thing& thing) {
    const FieldInfo* field = types.Find(thing.type)->Field(thing.member);
    if (field && field->isStatic) return {TextOf(*field, nullptr)};
    std::vector<std::string> values;
    for (const auto& component : FindComponents(thing)) {
        void* owner = MostDerived(component);
        if (const FieldInfo* own = component->Info().Field(thing.member, &owner)) values.push_back(TextOf(*own, owner));
    }
    return values;
}

bool SameValue(const std::string& value, const std::string& wanted) {
    double a, b;
    // The tolerance grows with the wanted number: 0.0001 up to 1, but 0.1 for 1000. Text that is
    // no number must match exactly.
    if (ParseNumber(value, a) && ParseNumber(wanted, b)) return std::abs(a - b) <= 1e-4 * std::max(1.0, std::abs(b));
    return value == wanted;
}

int WriteValue(const Thing& thing, const std::string& value, Object* below) {
    auto write = [&](const FieldInfo& field, void* owner) {
        field.Set(owner, Any::Read(ToSceneData(*field.type, value), *field.type));
    };
    const FieldInfo* field = types.Find(thing.type)->Field(thing.member);
    if (!field) throw PlayError(thing.text + " is no field");
    // A static field is written once, without a component, and counts as 1.
    if (field->isStatic) return write(*field, nullptr), 1;
    int count = 0;
    for (const auto& component : FindComponents(thing, below)) {
        void* owner = MostDerived(component);
        const FieldInfo* own = component->Info().Field(thing.member, &owner);
        write(*own, owner);
        count++;
    }
    return count;
}

}  // namespace stage
