/*
 * Looks up types, fields and methods by name at run time, and uses them to read, write, copy and
 * call objects whose class the caller does not know. TypeList finds a TypeInfo by name or id; from
 * there, searches go through the type itself and then its bases. An object's address has to move
 * along with such a search, because a base part may lie elsewhere in the object: `up` does this
 * step. ReadFields, WriteFields and CopyFields leave the handling of each value to the functions
 * of the field's type.
 */
#include "base/Type.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <mutex>

#include "base/Log.h"
#include "base/Text.h"

namespace engine {

TypeList types;

std::string ShortName(const std::type_info& id) {
    int status = 0;
    char* readable = abi::__cxa_demangle(id.name(), nullptr, nullptr, &status);
    std::string name = status == 0 ? readable : id.name();
    // The demangled name comes from malloc. It is null after a failure, which free accepts.
    std::free(readable);
    size_t arguments = name.find('<');
    // Searches backwards from the first "<", so that "::" within template arguments does not
    // count: engine::OrderedMap<engine::Colour> becomes OrderedMap<engine::Colour>.
    size_t start = name.rfind("::", arguments);
    return start == std::string::npos ? name : name.substr(start + 2);
}

// The mutex is recursive because describing one type can lead to another on the same thread.
// `begun` is set before the call, so a type that refers back to itself returns here instead of
// recursing forever; `done` follows only when the description is complete.
void detail::Once::Run(void (*describe)()) {
    static std::recursive_mutex describing;    // shared by all types, because they refer to each other
    std::lock_guard guard(describing);
    if (std::exchange(begun, true)) return;
    describe();
    done = true;
}

void detail::ReadNames(TypeInfo& info, std::string_view written, int64_t first) {
    // Keeps the list from "= <" on and drops the two characters that close it.
    written = written.substr(written.find("= <"));
    written.remove_suffix(2);
    bool found = false;
    for (int64_t number = first; const std::string& value : Split(written, ',')) {
        // With `first` 0, a third entry engine::LogType::Warning gives the name Warning and the
        // number 2. A number without a name is written as a cast, whose ")" gives it away; it is
        // skipped but still counted, so later names keep their numbers.
        std::string name = value.substr(value.rfind(':') + 1);
        if (name.find(')') == name.npos) info.values.push_back({name, number, ""}), found = true;
        number++;
    }
    if (!found) engineLog.Fault(fmt::format("none of the values of {} from {} on has a name in the code", info.name, first));
}

Any FieldInfo::Get(void* object) const {
    if (property) return get ? get(object) : Any();
    // A type that cannot be made or copied gives an empty Any, as does a property without a
    // getter.
    if (!type->make || !type->copy) return Any();
    auto value = type->make();
    type->copy(At(object), value.get(), nullptr);
    return Any(value, *type);
}

void FieldInfo::Set(void* object, const Any& value) const {
    if (property) {
        if (!set) throw ArgumentException(name + " can only be read");
        return set(object, value);
    }
    // Null resets the field to a newly made value, if its type can make one.
    if (value.IsNull() && type->make) return type->copy(type->make().get(), At(object), nullptr);
    // The types must match exactly: a value of a derived type is refused too.
    if (value.IsNull() || *value.Type()->id != *type->id)
        throw InvalidCastException(fmt::format("{} is a {}, not \"{}\"", name, type->name, value.Text()));
    type->copy(value.Held(), At(object), nullptr);
}

bool TypeInfo::Is(const std::type_info& other) const {
    if (*id == other) return true;
    for (const Base& base : bases)
        if (base.info->Is(other)) return true;
    return false;
}

// Returns the address of the part of the object that has the type `to`, or null if there is none.
// A null object also gives null, even if the type fits, so Is() must answer that question.
void* TypeInfo::Cast(void* object, const std::type_info& to) const {
    if (*id == to) return object;
    for (const Base& base : bases)
        if (void* cast = base.info->Cast(object ? base.up(object) : nullptr, to)) return cast;
    return nullptr;
}

namespace {

template <class Member>
const Member* FindMember(const TypeInfo& type, const std::vector<Member> TypeInfo::*list, std::string_view name,
                         void** owner) {
    // A type's own members come before inherited ones, so a member hides one of the same name in a
    // base. Bases are searched in order, each to its full depth.
    for (const Member& member : type.*list)
        if (member.name == name) return &member;
    for (const TypeInfo::Base& base : type.bases) {
        void* up = owner && *owner ? base.up(*owner) : nullptr;
        if (const Member* found = FindMember(*base.info, list, name, &up)) {
            // On entry `*owner` is the object, on success the base part that declares the member.
            // It stays unchanged if nothing is found, and `owner` may be null if only the member
            // matters.
            if (owner) *owner = up;
            return found;
        }
    }
    return nullptr;
}

}  // namespace

const FieldInfo* TypeInfo::Field(std::string_view name, void** owner) const {
    return FindMember(*this, &TypeInfo::fields, name, owner);
}

const MethodInfo* TypeInfo::Method(std::string_view name, void** owner) const {
    return FindMember(*this, &TypeInfo::methods, name, owner);
}

// If several names share a value, the first in the list wins; a value without a name becomes its
// digits.
std::string TypeInfo::NameOf(int64_t value) const {
    for (const EnumValue& known : values)
        if (known.value == value) return known.name;
    return std::to_string(value);
}

bool TypeInfo::ValueNamed(std::string_view name, int64_t& value) const {
    for (const EnumValue& known : values)
        if (known.name == name) return value = known.value, true;
    return false;
}

Any CallByName(const TypeInfo& type, void* object, std::string_view name, std::span<const Data> arguments) {
    void* owner = object;
    // The name alone selects the method, so overloads are not told apart: the number of arguments
    // is checked against the first match.
    const MethodInfo* method = type.Method(name, &owner);
    if (!method) throw NullReferenceException(fmt::format("{} has no method {}", type.name, name));
    if (method->parameters.size() != arguments.size())
        throw ArgumentException(fmt::format("{}.{} takes {} arguments, not {}", type.name, name,
                                            method->parameters.size(), arguments.size()));
    std::vector<Any> values;
    // Each argument is converted to the type of its parameter before the call.
    for (size_t i = 0; i < arguments.size(); i++) values.push_back(Any::Read(arguments[i], *method->parameters[i]));
    return method->call(owner, values);
}

void TypeList::Add(TypeInfo& info) {
    // Adding a type again has no effect. The list keeps the pointer, so `info` must outlive it.
    if (!byId.emplace(*info.id, &info).second) return;
    info.module = module;
    all.push_back(&info);
    // The first type keeps the short name; a second one can still be found by its full name.
    if (!byName.emplace(info.name, &info).second) engineLog.Fault("two types are called " + info.name);
    byName.emplace(info.fullName, &info);
}

const TypeInfo* TypeList::Find(std::string_view name) const {
    auto found = byName.find(std::string(name));
    return found == byName.end() ? nullptr : found->second;
}

const TypeInfo* TypeList::Find(const std::type_info& id) const {
    auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}

// Sets only the fields that the data names; the others keep their values. An exception leaves the
// fields before it already set.
void ReadFields(const TypeInfo& type, const Data& from, void* to, Linker* linker) {
    for (const auto& [name, value] : from.Members()) {
        // Starts anew for each member, because Field() moves it to the base that declares the
        // field.
        void* owner = to;
        const FieldInfo* field = type.Field(name, &owner);
        if (!field || field->isStatic) throw FormatException(fmt::format("{} has no field {}", type.name, name));
        if (!field->type->read) throw FormatException(fmt::format("{}.{} cannot be set from data", type.name, name));
        if (field->property) {
            // A property has no address to read into, so the value is read into a temporary one
            // and handed to the setter.
            auto held = field->type->make();
            field->type->read(value, held.get(), linker);
            field->Set(owner, Any(held, *field->type));
        } else {
            field->type->read(value, field->At(owner), linker);
        }
    }
}

Data WriteFields(const TypeInfo& type, const void* from) {
    Data::Map map;
    for (const TypeInfo::Base& base : type.bases) {
        Data inherited = WriteFields(*base.info, base.up(const_cast<void*>(from)));
        // Inherited fields come first and in the same flat map, where ReadFields finds them again
        // by searching the bases.
        std::ranges::move(inherited.Members(), std::back_inserter(map));
    }
    for (const FieldInfo& field : type.fields)
        if (!field.isStatic && !field.property && !field.ignored && field.type->write)
            map.emplace_back(field.name, field.type->write(field.At(const_cast<void*>(from))));
    return map;
}

// Both addresses must belong to objects of `type`, as they take the same steps to each base.
// Unlike WriteFields, this includes fields marked as ignored.
void CopyFields(const TypeInfo& type, const void* from, void* to, Linker* linker) {
    for (const TypeInfo::Base& base : type.bases)
        CopyFields(*base.info, base.up(const_cast<void*>(from)), base.up(to), linker);
    for (const FieldInfo& field : type.fields)
        if (!field.isStatic && !field.property && field.type->copy)
            field.type->copy(field.At(const_cast<void*>(from)), field.At(to), linker);
}

}  // namespace engine
