#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "base/Value.h"

namespace engine {

// The static function Describe of a class lists the members that scene files and plays (test scripts) may use by name:
//
//     void Doorbell::Describe(Type<Doorbell>& type) {
//         type.Needs("door", &Doorbell::door);          // the scene must set it
//         type.Field("pause", &Doorbell::pause);        // the scene may set it
//         type.Method<&Doorbell::OnClick>("OnClick");
//     }
//
// To register the class, add types.Add<Doorbell>() to types.cpp in its folder. An enum class needs no description if its values
// are 0 to 127 and scenes use the names from the code. For other enumerations, write a free function beside the enumeration:
//
//     inline void Describe(EnumType<Medal>& type) { type.Value("gold", Medal::First); }

// Extra values that a Describe function attaches to a class or a field. Attribute<A>() returns the value of type A, or null.
struct Attributed {
    std::vector<Any> attributes;
    template <class A> const A* Attribute() const {
        for (const Any& attribute : attributes)
            if (auto held = attribute.As<A>()) return held;
        return nullptr;
    }
};

struct FieldInfo : Attributed {
    std::string name;
    const ValueType* type = nullptr;
    bool needed = false;      // the scene must set it
    bool isStatic = false;
    bool isPublic = true;
    bool ignored = false;     // left out of saved records
    bool property = false;    // has no address: `get` and `set` below read and write the value
    std::string names;        // the `kind` given to Names(), such as "sound"; "" if the field does not hold a name
    std::string namesOf;      // the `of` given to Names(): the field that refers to the animator

    std::ptrdiff_t offset = 0;                                // position of the field in its class, bytes
    void* place = nullptr;                                    // address of a static field
    std::function<Any(const void* object)> get;               // for a property; empty: write-only
    std::function<void(void* object, const Any& value)> set;  // for a property; empty: read-only

    // Marks a text field as the name of something, so that the content build refuses names that do not exist:
    //
    //     type.Field("ring", &Phone::ring).Names("sound");
    //     type.Field("call", &Phone::call).Names("trigger", "bell");    // a trigger of the animator in the field "bell"
    //
    // Kinds: "sound" and "scene"; "state", "trigger" and "parameter" of an animator. `of` is the field that refers to the
    // animator; without `of`, the names are those of the animator on the same object.
    FieldInfo& Names(std::string kind, std::string of = "") {
        names = std::move(kind);
        namesOf = std::move(of);
        return *this;
    }

    // Adds an attribute.
    FieldInfo& Mark(Any attribute) { return attributes.push_back(std::move(attribute)), *this; }

    void* At(void* object) const { return isStatic ? place : static_cast<char*>(object) + offset; }
    Any Get(void* object) const;
    void Set(void* object, const Any& value) const;    // a null Any sets a default-constructed value; a wrong type throws
};

struct MethodInfo {
    std::string name;
    bool isStatic = false;
    std::vector<const ValueType*> parameters;
    const ValueType* result = nullptr;    // null: returns nothing
    // Calls the method. `arguments` must have exactly the types in `parameters`. For a null Any, the method receives a
    // default-constructed value.
    std::function<Any(void* object, std::span<const Any> arguments)> call;
};

struct ConstructorInfo {
    std::vector<const ValueType*> parameters;
    std::function<std::shared_ptr<void>(std::span<const Any> arguments)> make;
};

// Describes one class or enumeration. Its attributes don't include those of its base classes.
class TypeInfo : public Attributed {
public:
    struct Base {
        const TypeInfo* info;
        void* (*up)(void* object);    // converts a pointer to this class into a pointer to the base class
    };
    struct EnumValue {
        std::string name;
        int64_t value;
        std::string description;
    };

    std::string name;          // "Doorbell"
    std::string fullName;      // a longer name for look-ups, such as "company.Doorbell", if Describe sets one; else `name`
    std::string module;        // the part of the program that contains the class, such as "game"; "" for the engine
    const std::type_info* id = nullptr;
    bool isAbstract = false;
    int order = 0;             // for components: those of lower order are created and updated first
    std::vector<Base> bases;   // base classes and interfaces
    std::vector<FieldInfo> fields;
    std::vector<MethodInfo> methods;
    std::vector<ConstructorInfo> constructors;
    std::vector<EnumValue> values;             // for enumerations
    std::vector<const TypeInfo*> requires_;    // components that are added along with this one
    // For components: which of the functions OnFixedStep, OnFrame and OnLateFrame the class overrides, as a sum of detail::Hook
    // values (see world/Component.h).
    unsigned hooks = 0;

    void* (*create)() = nullptr;               // creates an object; null if the class is abstract or has no default constructor
    void (*destroy)(void* object) = nullptr;

    bool Is(const std::type_info& other) const;    // true if `other` is this class or one of its bases
    // Converts a pointer to an object of this class into a pointer to its base `to`. Returns null unless Is(to).
    void* Cast(void* object, const std::type_info& to) const;
    template <class T> bool Is() const { return Is(typeid(T)); }
    template <class T> T* Cast(void* object) const { return static_cast<T*>(Cast(object, typeid(T))); }

    // Find a member in this class, then in its bases; null if not found. To use the member on an object, pass the object's
    // address in `*owner`. The function adjusts this address if the member belongs to a base class, which may begin elsewhere
    // in the object. Then pass `*owner` to FieldInfo::Get or MethodInfo::call.
    const FieldInfo* Field(std::string_view name, void** owner = nullptr) const;
    const MethodInfo* Method(std::string_view name, void** owner = nullptr) const;

    // For enumerations. NameOf returns the number as text if the value has no name. ValueNamed returns false for an unknown
    // name.
    std::string NameOf(int64_t value) const;
    bool ValueNamed(std::string_view name, int64_t& value) const;
};

// Calls a method with arguments read from data, for scenes, plays and native messages. Throws if the method does not exist or
// the arguments do not fit.
Any CallByName(const TypeInfo& type, void* object, std::string_view method, std::span<const Data> arguments = {});

template <class T> struct Type;

// All registered types, in the order in which they were added.
class TypeList {
public:
    // Sets the module of all types that are added after this call.
    void Module(std::string name) { module = std::move(name); }
    template <class T> void Add();

    const std::vector<const TypeInfo*>& All() const { return all; }
    const TypeInfo* Find(std::string_view name) const;    // by short or full name; null if not found
    const TypeInfo* Find(const std::type_info& id) const;

private:
    void Add(TypeInfo& info);

    std::string module;
    std::vector<const TypeInfo*> all;
    std::unordered_map<std::string, const TypeInfo*> byName;
    std::unordered_map<std::type_index, const TypeInfo*> byId;
};

extern TypeList types;

namespace detail {

template <class T, class Member> std::ptrdiff_t OffsetOf(Member T::*member) {
    static_assert(sizeof member == sizeof(std::ptrdiff_t));
    return std::bit_cast<std::ptrdiff_t>(member);
}

template <class Function> struct Signature;
template <class R, class... A> struct Signature<R (*)(A...)> {
    static std::vector<const ValueType*> Parameters() { return {&ValueOf<std::decay_t<A>>()...}; }
    static const ValueType* Result() {
        if constexpr (std::is_void_v<R>) return nullptr;
        else return &ValueOf<std::decay_t<R>>();
    }
    template <class Call> static Any Apply(Call call, std::span<const Any> arguments) {
        if (arguments.size() != sizeof...(A)) throw ArgumentException("wrong number of arguments");
        return Apply(call, arguments, std::index_sequence_for<A...>());
    }
    template <class Call, size_t... I>
    static Any Apply(Call call, std::span<const Any> arguments, std::index_sequence<I...>) {
        if constexpr (std::is_void_v<R>) return call(arguments[I].template OrEmpty<std::decay_t<A>>()...), Any();
        else return Any(std::decay_t<R>(call(arguments[I].template OrEmpty<std::decay_t<A>>()...)));
    }
};
template <class R, class C, class... A> struct Signature<R (C::*)(A...)> : Signature<R (*)(A...)> { using Class = C; };
template <class R, class C, class... A> struct Signature<R (C::*)(A...) const> : Signature<R (*)(A...)> { using Class = C; };

}  // namespace detail

// A Describe function receives a Type<T> and adds the members of T to it. Members of a base class belong in the base's own
// Describe.
template <class T> struct Type {
    TypeInfo& info;

    void FullName(std::string name) { info.fullName = std::move(name); }
    void Order(int order) { info.order = order; }
    template <class B> void Base() {
        static_assert(std::is_base_of_v<B, T>);
        info.bases.push_back({&InfoOf<B>(), [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); }});
    }
    template <class C> void Requires() { info.requires_.push_back(&InfoOf<C>()); }
    template <class A> void Attribute(A attribute) { info.attributes.push_back(Any(std::move(attribute))); }

    template <class F> FieldInfo& Field(std::string name, F T::*member) {
        FieldInfo& field = info.fields.emplace_back();
        field.name = std::move(name);
        field.type = &ValueOf<F>();
        field.offset = detail::OffsetOf(member);
        return field;
    }
    template <class F> FieldInfo& Needs(std::string name, F T::*member) {
        FieldInfo& field = Field(std::move(name), member);
        field.needed = true;
        return field;
    }
    template <class F> FieldInfo& Static(std::string name, F* place) {
        FieldInfo& field = info.fields.emplace_back();
        field.name = std::move(name);
        field.type = &ValueOf<F>();
        field.isStatic = true;
        field.place = place;
        return field;
    }
    // Adds a member that is read by calling `get` and written by calling `set`. Without `set` it is read-only.
    template <class Get, class Set = std::nullptr_t> FieldInfo& Property(std::string name, Get get, Set set = nullptr) {
        using Value = std::decay_t<std::invoke_result_t<Get, T&>>;
        FieldInfo& field = info.fields.emplace_back();
        field.name = std::move(name);
        field.type = &ValueOf<Value>();
        field.property = true;
        field.get = [get](const void* object) {
            return Any(Value(std::invoke(get, *static_cast<T*>(const_cast<void*>(object)))));
        };
        if constexpr (!std::is_null_pointer_v<Set>)
            field.set = [set](void* object, const Any& value) {
                std::invoke(set, *static_cast<T*>(object), value.OrEmpty<Value>());
            };
        return field;
    }
    template <auto method> void Method(std::string name) {
        using S = detail::Signature<decltype(method)>;
        MethodInfo& m = info.methods.emplace_back();
        m.name = std::move(name);
        m.parameters = S::Parameters();
        m.result = S::Result();
        m.isStatic = !std::is_member_function_pointer_v<decltype(method)>;
        m.call = [](void* object, std::span<const Any> arguments) {
            return S::Apply([object](auto&&... a) -> decltype(auto) {
                if constexpr (std::is_member_function_pointer_v<decltype(method)>)
                    return (static_cast<T*>(object)->*method)(std::forward<decltype(a)>(a)...);
                else
                    return (void)object, method(std::forward<decltype(a)>(a)...);
            }, arguments);
        };
    }
    // Adds a static method, given as a lambda or another function object.
    template <class F> void Method(std::string name, F function) {
        using S = detail::Signature<decltype(&F::operator())>;
        auto call = [function](void*, std::span<const Any> arguments) { return S::Apply(function, arguments); };
        info.methods.push_back({std::move(name), true, S::Parameters(), S::Result(), call});
    }
    template <class... A> void Constructor() {
        info.constructors.push_back({{&ValueOf<A>()...}, [](std::span<const Any> arguments) -> std::shared_ptr<void> {
            if (arguments.size() != sizeof...(A)) throw ArgumentException("wrong number of arguments");
            return [&]<size_t... I>(std::index_sequence<I...>) {
                return std::make_shared<T>(arguments[I].template OrEmpty<A>()...);
            }(std::index_sequence_for<A...>());
        }});
    }
};

namespace detail {
// Returns a text from the compiler that lists the values: "... [values = <police::CaseType::Steal, (police::CaseType)1, ...>]".
template <auto... values> constexpr std::string_view Written() { return __PRETTY_FUNCTION__; }
enum class Sample { Named };
static_assert(Written<Sample::Named, Sample(1)>().ends_with("= <engine::detail::Sample::Named, (engine::detail::Sample)1>]"),
              "this compiler formats the values of enumerations differently: adapt ReadNames");
void ReadNames(TypeInfo& info, std::string_view written, int64_t first);
}  // namespace detail

template <class E> struct EnumType {
    TypeInfo& info;
    void Value(std::string name, E value, std::string description = "") {
        info.values.push_back({std::move(name), int64_t(value), std::move(description)});
    }
    // Adds the names that the values from `first` to `first` + 127 have in the code.
    template <int first> void NamesFrom() {
        [this]<int... i>(std::integer_sequence<int, i...>) {
            detail::ReadNames(info, detail::Written<E(first + i)...>(), first);
        }(std::make_integer_sequence<int, 128>());
    }
};

template <class T> concept DescribesItself = requires(Type<T>& type) { T::Describe(type); };
template <class T> concept DescribedEnum = std::is_enum_v<T> && requires(EnumType<T>& type) { Describe(type); };

namespace detail {
// Describes a type at its first use. Other threads wait until the description is complete. The describing thread may already
// use the type, because a class may refer to itself.
class Once {
public:
    void Do(void (*describe)()) { if (!done) Run(describe); }
private:
    void Run(void (*describe)());
    std::atomic<bool> done = false;
    bool begun = false;
};
}  // namespace detail

template <class T>
TypeInfo& MutableInfoOf() {
    static TypeInfo info = [] {
        TypeInfo i;
        i.name = i.fullName = ShortName(typeid(T));
        i.id = &typeid(T);
        return i;
    }();
    static detail::Once described;
    described.Do([] {
        if constexpr (std::is_enum_v<T>) {
            EnumType<T> type{info};
            if constexpr (DescribedEnum<T>) Describe(type);
            else if constexpr (!std::is_convertible_v<T, int>) type.template NamesFrom<0>();    // an "enum class"
        } else {
            info.isAbstract = std::is_abstract_v<T>;
            if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) {
                info.create = []() -> void* { return new T(); };
                info.destroy = [](void* object) { delete static_cast<T*>(object); };
            }
            if constexpr (DescribesItself<T>) {
                Type<T> type{info};
                T::Describe(type);
            }
            if constexpr (requires { Complete(info, static_cast<T*>(nullptr)); })
                Complete(info, static_cast<T*>(nullptr));
        }
    });
    return info;
}

template <class T> const TypeInfo& InfoOf() { return MutableInfoOf<T>(); }

template <class T> void TypeList::Add() { Add(MutableInfoOf<T>()); }

// Data stores the value of an enumeration as its name.
template <class E> requires std::is_enum_v<E> struct Codec<E> {
    static constexpr ValueKind kind = ValueKind::Enumeration;
    static std::string Name() { return ShortName(typeid(E)); }
    static const TypeInfo& Info() { return InfoOf<E>(); }
    static void Read(const Data& from, E& to, Linker*) {
        int64_t value = from.Integer();
        if (!from.IsInteger() && !Info().ValueNamed(from.Text(), value)) detail::WrongKind(from, ("a " + Name()).c_str());
        to = E(value);
    }
    static Data Write(E from) { return Info().NameOf(int64_t(from)); }
};

// Data stores a record (an object of a described class) as a map from field names to values. Reading keeps the old value of
// fields that the map does not contain.
void ReadFields(const TypeInfo& type, const Data& from, void* to, Linker* linker = nullptr);
Data WriteFields(const TypeInfo& type, const void* from);
void CopyFields(const TypeInfo& type, const void* from, void* to, Linker* linker = nullptr);

template <DescribesItself T> struct Codec<T> {
    static constexpr ValueKind kind = ValueKind::Record;
    static std::string Name() { return ShortName(typeid(T)); }    // Info().name would recurse if T refers to itself
    static const TypeInfo& Info() { return InfoOf<T>(); }
    static void Read(const Data& from, T& to, Linker* linker) { ReadFields(Info(), from, &to, linker); }
    static Data Write(const T& from) { return WriteFields(Info(), &from); }
    static void Copy(const T& from, T& to, Linker* linker) { CopyFields(Info(), &from, &to, linker); }
};

}  // namespace engine
