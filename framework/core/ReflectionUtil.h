#pragma once

#include <string>
#include <vector>

#include "core/ExecutionOrder.h"
#include "core/ULog.h"
#include "world/Object.h"

namespace quillo {

// Finds the program's classes by base class or name. An assembly is a module of the program, such as "game". The engine's
// module has the name "". `exceptionAsmExps` are regular expressions: modules with a matching name are skipped.
struct ReflectionUtil {
    using Names = std::vector<std::string>;
    inline static const Names CommonAsmExceptions = {"^$"};    // the engine's module

    static Names GetAssemblies(const Names& exceptionAsmExps = {}) { return Without(exceptionAsmExps, AllAssemblies()); }
    static std::vector<const TypeInfo*> GetTypes(const Names& assemblyNames);
    static std::vector<const TypeInfo*> GetTypes(const std::string& assemblyName) { return GetTypes(Names{assemblyName}); }

    static std::vector<const TypeInfo*> FindTypes(const Names& assemblyNames, const Names& fullQualifiedNames);
    static std::vector<const TypeInfo*> FindTypes(const std::string& assemblyName, const Names& fullQualifiedNames) {
        return FindTypes(Names{assemblyName}, fullQualifiedNames);
    }
    static const TypeInfo* FindType(const Names& assemblyNames, const std::string& fullQualifiedName);
    static const TypeInfo* FindType(const std::string& assemblyName, const std::string& fullQualifiedName) {
        return FindType(Names{assemblyName}, fullQualifiedName);
    }
    static std::vector<const TypeInfo*> SearchTypes(const Names& fullQualifiedNames, const Names& exceptionAsmExps = {});
    static const TypeInfo* SearchType(const std::string& fullQualifiedName, const Names& exceptionAsmExps = {});
    static bool IsNumber(const ValueType& t) { return t.kind == ValueKind::Integer || t.kind == ValueKind::Number; }

    // Returns true if a parameter or field of type `wanted` accepts a value of type `given`. The types must be equal, but a
    // reference to a base class also accepts a derived class, and an Any accepts everything.
    static bool Takes(const ValueType& wanted, const ValueType& given);
    // Converts a value for a parameter or field of type `wanted`. Returns the value unchanged if that is impossible.
    static Any As(const Any& given, const ValueType& wanted);
    static Any Call(const MethodInfo& method, void* object, Values args);

    // FindSubTypes... return the subclasses of T, including abstract ones. FindSubClasses... return a new instance of each
    // subclass that can be created.
    template <class T> static std::vector<const TypeInfo*> FindSubTypesInAllAssemblies() {
        return FindSubTypesInAssemblies<T>(AllAssemblies(), CommonAsmExceptions);
    }
    template <class T> static std::vector<const TypeInfo*> FindSubTypesInTypeAssembly() {    // in T's own module
        return FindSubTypesInAssemblies<T>({InfoOf<T>().module});
    }
    template <class T>
    static std::vector<const TypeInfo*> FindSubTypesInAssemblies(const Names& asms, const Names& exceptionAsmExps = {}) {
        std::vector<const TypeInfo*> found;
        for (const TypeInfo* type : GetTypes(Without(exceptionAsmExps, asms)))
            if (*type->id != typeid(T) && type->Is<T>() && !IsInterface(*type)) found.push_back(type);
        return found;
    }
    template <class T> static std::vector<Found<T>> FindSubClassesInAllAssemblies() {
        return FindSubClassesInAssemblies<T>(AllAssemblies(), CommonAsmExceptions);
    }
    template <class T> static std::vector<Found<T>> FindSubClassesInTypeAssembly() {
        return FindSubClassesInAssemblies<T>({InfoOf<T>().module});
    }
    template <class T>
    static std::vector<Found<T>> FindSubClassesInAssemblies(const Names& asms, const Names& exceptionAsmExps = {}) {
        std::vector<Found<T>> found;
        for (const TypeInfo* type : FindSubTypesInAssemblies<T>(asms, exceptionAsmExps)) {
            if (type->isAbstract) continue;
            if (auto instance = Create<T>(*type)) found.push_back({instance, type});
        }
        return found;
    }
    // Creates an object of a subclass of T. Uses Default only if the program has no other subclass. Returns null on failure.
    template <class T, class Default> static std::shared_ptr<T> CreateChosen() {
        auto found = FindSubTypesInAllAssemblies<T>();
        if (found.size() > 1)
            for (const TypeInfo* type : found)
                if (*type->id != typeid(Default)) return Create<T>(*type);
        return std::make_shared<Default>();
    }
    template <class T> static std::shared_ptr<T> Create(const TypeInfo& type) {
        try {
            if (!type.create) throw engine::InvalidOperationException(type.fullName + " has no constructor without arguments");
            void* object = type.create();
            return std::shared_ptr<T>(type.Cast<T>(object), [&type, object](T*) { type.destroy(object); });
        } catch (const std::exception& exception) {
            ULog::Exception(exception);
            return nullptr;
        }
    }

private:
    static Names AllAssemblies();
    static Names Without(const Names& exceptionAsmExps, Names assemblyNames);
    // Returns true for an abstract class that has no fields and a name like IThing.
    static bool IsInterface(const TypeInfo& type) { return type.isAbstract && type.fields.empty() && type.name[0] == 'I' &&
                                                           type.name.size() > 1 && std::isupper(type.name[1]); }
};

// Accesses the members of the object `target` by name, including private members. If `target` is null, accesses the static
// members of the class. If a member is missing, returns null, 0 or "", or throws if `throwExceptionIfNull` is true.
class ReflectionExtensionsObject {
public:
    using Types = std::vector<const ValueType*>;    // types of the arguments; null for a null argument
    using Name = const std::string&;
    ReflectionExtensionsObject(const TypeInfo& type, void* target = nullptr) : type(&type), target(target) {}

    // Call a method by name. If several methods have this name, `types` selects one: the method with exactly these parameter
    // types, or else the first method that accepts arguments of these types. If none accepts them, the call throws. Without
    // `types`, the types of `args` count.
    template <class T = Any> T Invoke(Name methodName, const Values& args = {}) const {
        return InvokeEx<T>(methodName, false, args);
    }
    template <class T = Any> T Invoke(Name methodName, const Types& types, const Values& args) const {
        return InvokeEx<T>(methodName, types, false, args);
    }
    template <class T = Any> T InvokeEx(Name methodName, bool throwExceptionIfNull, const Values& args = {}) const {
        Types types;
        for (const Any& arg : args) types.push_back(arg.Type());
        return InvokeEx<T>(methodName, types, throwExceptionIfNull, args);
    }
    template <class T = Any>
    T InvokeEx(Name methodName, const Types& types, bool throwExceptionIfNull, const Values& args) const {
        return Taken<T>(Call(methodName, types, throwExceptionIfNull, args), throwExceptionIfNull);
    }

    template <class T = Any> T GetFieldValue(Name name, bool throwExceptionIfNull = false) const {
        return Taken<T>(Get(name, false, throwExceptionIfNull), throwExceptionIfNull);
    }
    void SetFieldValue(Name name, const Any& value, bool throwExceptionIfNull = false) const {
        Set(name, value, false, throwExceptionIfNull);
    }
    // For members that the class registers with Type::Property. Inherited properties are not found.
    template <class T = Any> T GetPropertyValue(Name name, bool throwExceptionIfNull = false) const {
        return Taken<T>(Get(name, true, throwExceptionIfNull), throwExceptionIfNull);
    }
    void SetPropertyValue(Name name, const Any& value, bool throwExceptionIfNull = false) const {
        Set(name, value, true, throwExceptionIfNull);
    }

    const TypeInfo* type;
    void* target;    // null for static members

private:
    template <class T> static T Taken(const Any& value, bool throwExceptionIfNull) {
        if constexpr (std::same_as<T, Any>) {
            return value;
        } else {
            T taken = ReflectionUtil::As(value, ValueOf<T>()).template OrEmpty<T>();
            bool isNull = value.IsNull();
            if constexpr (std::is_class_v<T> && std::constructible_from<bool, const T&>) isNull = !taken;
            if (isNull && throwExceptionIfNull) throw NullReferenceException("the value is missing: " + ValueOf<T>().name);
            return taken;
        }
    }
    Any Call(Name methodName, const Types& types, bool needed, const Values& args) const;
    const FieldInfo* Member(Name name, bool property, bool needed, void*& owner) const;
    Any Get(Name name, bool property, bool needed) const;
    void Set(Name name, const Any& value, bool property, bool needed) const;
};

struct ReflectionExtensions {
    using Types = ReflectionExtensionsObject::Types;
    enum BindingAttr { Instance = 1, Static = 2, Both = 3 };    // which members to search: non-static, static or both

    template <class T> static ReflectionExtensionsObject Reflection(T& o) {
        if constexpr (std::derived_from<T, Component>) return {o.Info(), dynamic_cast<void*>(&o)};
        else return {InfoOf<T>(), &o};
    }
    static ReflectionExtensionsObject Reflection(const TypeInfo& type) { return {type}; }

    static BindingAttr GetBindingAttr(bool isStatic) { return isStatic ? Static : Instance; }
    // Return the member, which may be inherited; null if not found. To use the member of an object, pass the object's address
    // in `*object`. For an inherited member, the function changes `*object` to the address of the base class's part.
    static const MethodInfo* GetMethod(const TypeInfo& t, const std::string& methodName, const Types& types,
                                       BindingAttr bindingAttr, void** object = nullptr);
    static const FieldInfo* GetField(const TypeInfo& t, const std::string& name, BindingAttr bindingAttr,
                                     void** object = nullptr);
    static const FieldInfo* GetProperty(const TypeInfo& t, const std::string& propName, BindingAttr bindingAttr,
                                        void** object = nullptr);

    // Creates an object with the constructor that has exactly these parameter types. If the class has none, returns null, or
    // throws if `throwExceptionIfNull` is true.
    template <class T = void>
    static std::shared_ptr<T> InvokeConstructor(const TypeInfo& type, const Types& paramTypes = {},
                                                const Values& paramValues = {}) {
        return InvokeConstructor<T>(type, false, paramTypes, paramValues);
    }
    template <class T = void>
    static std::shared_ptr<T> InvokeConstructor(const TypeInfo& type, bool throwExceptionIfNull, const Types& paramTypes = {},
                                                const Values& paramValues = {}) {
        std::shared_ptr<void> made = Construct(type, throwExceptionIfNull, paramTypes, paramValues);
        if constexpr (std::is_void_v<T>) {
            return made;
        } else {
            T* object = made ? type.Cast<T>(made.get()) : nullptr;
            if (made && !object) throw InvalidCastException(type.fullName + " is not a " + ShortName(typeid(T)));
            return {made, object};
        }
    }

private:
    static std::shared_ptr<void> Construct(const TypeInfo& type, bool needed, const Types& paramTypes, const Values& paramValues);
};

}  // namespace quillo
