#pragma once

#include <string>
#include <vector>

#include "core/ExecutionOrder.h"
#include "core/ULog.h"
#include "world/Object.h"

namespace quillo {

// Finds the program's classes by what they are or by name. A module is one of the program's code modules, named as the
// type list names it; the engine's own classes belong to none.
struct ReflectionUtil {
    using Names = std::vector<std::string>;

    static Names GetAssemblies(const Names& exceptionAsmExps = {});    // those that match none of the expressions
    static std::vector<const TypeInfo*> GetTypes(const Names& assemblyNames);

    static std::vector<const TypeInfo*> FindTypes(const Names& assemblyNames, const Names& fullQualifiedNames);
    static const TypeInfo* FindType(const Names& assemblyNames, const std::string& fullQualifiedName);
    static const TypeInfo* FindType(const std::string& assemblyName, const std::string& fullQualifiedName) {
        return FindType(Names{assemblyName}, fullQualifiedName);
    }
    static std::vector<const TypeInfo*> SearchTypes(const Names& fullQualifiedNames, const Names& exceptionAsmExps = {});
    static const TypeInfo* SearchType(const std::string& fullQualifiedName, const Names& exceptionAsmExps = {});
    static bool IsNumber(const ValueType& t) { return t.kind == ValueKind::Integer || t.kind == ValueKind::Number; }

    // The classes that are a T, abstract ones too; or a new instance of each that can be made.
    template <class T> static std::vector<const TypeInfo*> FindSubTypesInAllAssemblies() {
        return FindSubTypesInAssemblies<T>(GetAssemblies());
    }
    template <class T> static std::vector<const TypeInfo*> FindSubTypesInAssemblies(const Names& assemblyNames) {
        std::vector<const TypeInfo*> found;
        for (const TypeInfo* type : GetTypes(assemblyNames))
            if (*type->id != typeid(T) && type->Is<T>() && !IsInterface(*type)) found.push_back(type);
        return found;
    }
    template <class T> static std::vector<Found<T>> FindSubClassesInAllAssemblies() {
        return FindSubClassesInAssemblies<T>(GetAssemblies());
    }
    template <class T> static std::vector<Found<T>> FindSubClassesInAssemblies(const Names& assemblyNames) {
        std::vector<Found<T>> found;
        for (const TypeInfo* type : FindSubTypesInAssemblies<T>(assemblyNames)) {
            if (type->isAbstract) continue;
            if (auto instance = Create<T>(*type)) found.push_back({instance, type});
        }
        return found;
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
    // An interface has nothing but what others implement.
    static bool IsInterface(const TypeInfo& type) { return type.isAbstract && type.fields.empty() && type.name[0] == 'I' &&
                                                           type.name.size() > 1 && std::isupper(type.name[1]); }
};

// Reaches the members of an object, or the static ones of a class, by name.
class ReflectionExtensionsObject {
public:
    ReflectionExtensionsObject(const TypeInfo& type, void* target = nullptr) : type(&type), target(target) {}

    // The method is chosen by the arguments' exact types, else by its name alone; two of that name are an error. A missing
    // one gives null, or an error if asked to.
    Any Invoke(const std::string& methodName, const Values& args = {}) const { return InvokeEx(methodName, false, args); }
    Any InvokeEx(const std::string& methodName, bool throwExceptionIfNull, const Values& args = {}) const;
    template <class T> T Invoke(const std::string& methodName, const Values& args = {}) const {
        Any result = Invoke(methodName, args);
        return result.IsNull() ? T{} : result.To<T>();
    }

    Any GetFieldValue(const std::string& name, bool throwExceptionIfNull = false) const { return Get(name, false, throwExceptionIfNull); }
    void SetFieldValue(const std::string& name, const Any& value, bool throwExceptionIfNull = false) const {
        Set(name, value, false, throwExceptionIfNull);
    }
    Any GetPropertyValue(const std::string& name, bool throwExceptionIfNull = false) const { return Get(name, true, throwExceptionIfNull); }
    void SetPropertyValue(const std::string& name, const Any& value, bool throwExceptionIfNull = false) const {
        Set(name, value, true, throwExceptionIfNull);
    }
    template <class T> T GetFieldValue(const std::string& name, bool throwExceptionIfNull = false) const {
        Any value = GetFieldValue(name, throwExceptionIfNull);
        return value.IsNull() ? T{} : value.To<T>();
    }

    const TypeInfo* type;
    void* target;    // null: the class itself

private:
    const FieldInfo* Member(const std::string& name, bool property, bool needed, void*& owner) const;
    Any Get(const std::string& name, bool property, bool needed) const;
    void Set(const std::string& name, const Any& value, bool property, bool needed) const;
};

struct ReflectionExtensions {
    template <class T> static ReflectionExtensionsObject Reflection(T& o) {
        if constexpr (std::derived_from<T, Component>) return {o.Info(), dynamic_cast<void*>(&o)};
        else return {InfoOf<T>(), &o};
    }
    static ReflectionExtensionsObject Reflection(const TypeInfo& type) { return {type}; }
    // Null when there is no constructor with exactly these parameters.
    static std::shared_ptr<void> InvokeConstructor(const TypeInfo& type, const Values& paramValues = {},
                                                   bool throwExceptionIfNull = false);
};

}  // namespace quillo
