#include "core/ReflectionUtil.h"

#include <regex>

#include "data/Asset.h"

namespace quillo {
namespace {

bool Contains(const ReflectionUtil::Names& names, const std::string& name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

}  // namespace

ReflectionUtil::Names ReflectionUtil::AllAssemblies() {
    Names modules;
    for (const TypeInfo* type : types.All())
        if (!Contains(modules, type->module)) modules.push_back(type->module);
    return modules;
}

ReflectionUtil::Names ReflectionUtil::Without(const Names& exceptionAsmExps, Names assemblyNames) {
    for (const std::string& expression : exceptionAsmExps)
        std::erase_if(assemblyNames, [exception = std::regex(expression)](const std::string& name) {
            return std::regex_search(name, exception);
        });
    return assemblyNames;
}

std::vector<const TypeInfo*> ReflectionUtil::GetTypes(const Names& assemblyNames) {
    std::vector<const TypeInfo*> found;
    for (const std::string& module : assemblyNames)
        for (const TypeInfo* type : types.All())
            if (type->module == module) found.push_back(type);
    return found;
}

std::vector<const TypeInfo*> ReflectionUtil::FindTypes(const Names& assemblyNames, const Names& fullQualifiedNames) {
    auto found = GetTypes(assemblyNames);
    std::erase_if(found, [&](const TypeInfo* type) { return !Contains(fullQualifiedNames, type->fullName); });
    return found;
}

const TypeInfo* ReflectionUtil::FindType(const Names& assemblyNames, const std::string& fullQualifiedName) {
    auto found = FindTypes(assemblyNames, {fullQualifiedName});
    return found.empty() ? nullptr : found.front();
}

std::vector<const TypeInfo*> ReflectionUtil::SearchTypes(const Names& fullQualifiedNames, const Names& exceptionAsmExps) {
    return FindTypes(GetAssemblies(exceptionAsmExps), fullQualifiedNames);
}

const TypeInfo* ReflectionUtil::SearchType(const std::string& fullQualifiedName, const Names& exceptionAsmExps) {
    return FindType(GetAssemblies(exceptionAsmExps), fullQualifiedName);
}

bool ReflectionUtil::Takes(const ValueType& wanted, const ValueType& given) {
    if (*wanted.id == typeid(Any) || *wanted.id == *given.id) return true;
    if (given.kind != wanted.kind || (given.kind != ValueKind::Reference && given.kind != ValueKind::Asset)) return false;
    const std::type_info& base = *wanted.info()->id;
    return base == typeid(Thing) || base == typeid(Asset) || given.info()->Is(base);
}

Any ReflectionUtil::Call(const MethodInfo& method, void* object, Values args) {
    for (size_t i = 0; i < std::min(args.size(), method.parameters.size()); i++) args[i] = As(args[i], *method.parameters[i]);
    return method.call(object, args);
}

Any ReflectionUtil::As(const Any& given, const ValueType& wanted) {
    const ValueType* type = given.Type();
    if (*wanted.id == typeid(Any)) return {std::make_shared<Any>(given), ValueOf<Any>()};
    if (!type || type == &wanted || type->kind != wanted.kind) return given;
    if (wanted.kind != ValueKind::Reference && wanted.kind != ValueKind::Asset) return given;
    auto reference = wanted.make();
    if (wanted.kind == ValueKind::Asset)
        return wanted.fromAsset(type->toAsset(given.Held()), reference.get()) ? Any(reference, wanted) : given;
    struct : WorldLinker {
        Thing* thing = nullptr;
        Thing* CopyOf(Thing* original) override { return thing = original; }
        Thing* Find(const Data&) override { return thing; }
    } things;
    type->copy(given.Held(), type->make().get(), &things);
    try {
        wanted.read(true, reference.get(), &things);
    } catch (const FormatException&) {
        return given;
    }
    return Any(reference, wanted);
}

// --- Members ---

using Types = ReflectionExtensions::Types;

const MethodInfo* ReflectionExtensions::GetMethod(const TypeInfo& t, const std::string& methodName, const Types& types,
                                                  BindingAttr bindingAttr, void** object) {
    auto takes = [](const ValueType* wanted, const ValueType* given) { return given && ReflectionUtil::Takes(*wanted, *given); };
    const MethodInfo* fitting = nullptr;
    std::vector<const MethodInfo*> named;
    for (const MethodInfo& method : t.methods) {
        if (method.name != methodName || !(GetBindingAttr(method.isStatic) & bindingAttr)) continue;
        if (method.parameters == types) return &method;
        if (!fitting && std::ranges::equal(method.parameters, types, takes)) fitting = &method;
        named.push_back(&method);
    }
    if (fitting) return fitting;
    if (named.size() > 1) throw ArgumentException("several methods fit: " + t.fullName + "." + methodName + "; give the parameter types");
    if (!named.empty()) return named.front();
    for (const TypeInfo::Base& base : t.bases) {
        void* owner = object ? base.up(*object) : nullptr;
        if (const MethodInfo* found = GetMethod(*base.info, methodName, types, bindingAttr, &owner)) {
            if (object) *object = owner;
            return found;
        }
    }
    return nullptr;
}

const FieldInfo* ReflectionExtensions::GetField(const TypeInfo& t, const std::string& name, BindingAttr bindingAttr,
                                                void** object) {
    const FieldInfo* found = t.Field(name, object);
    return found && !found->property && GetBindingAttr(found->isStatic) & bindingAttr ? found : nullptr;
}

const FieldInfo* ReflectionExtensions::GetProperty(const TypeInfo& t, const std::string& propName, BindingAttr bindingAttr,
                                                   void** object) {
    const FieldInfo* found = t.Field(propName, object);
    return found && found->property && GetBindingAttr(found->isStatic) & bindingAttr ? found : nullptr;
}

Any ReflectionExtensionsObject::Call(Name methodName, const Types& types, bool needed, const Values& args) const {
    void* owner = target;
    auto whose = ReflectionExtensions::GetBindingAttr(!target);
    auto method = ReflectionExtensions::GetMethod(*type, methodName, types, whose, &owner);
    if (method) return ReflectionUtil::Call(*method, owner, args);
    if (needed) throw NullReferenceException(type->fullName + " has no method " + methodName);
    return {};
}

const FieldInfo* ReflectionExtensionsObject::Member(Name name, bool property, bool needed, void*& owner) const {
    owner = target;
    const FieldInfo* member = nullptr;
    if (!property) {
        member = ReflectionExtensions::GetField(*type, name, ReflectionExtensions::GetBindingAttr(!target), &owner);
    } else if (auto own = std::ranges::find(type->fields, name, &FieldInfo::name); own != type->fields.end() && own->property) {
        member = &*own;
    }
    if (!member && needed) throw NullReferenceException(type->fullName + " has no " + name);
    return member;
}

Any ReflectionExtensionsObject::Get(Name name, bool property, bool needed) const {
    void* owner;
    const FieldInfo* member = Member(name, property, needed, owner);
    return member ? member->Get(owner) : Any();
}

void ReflectionExtensionsObject::Set(Name name, const Any& value, bool property, bool needed) const {
    void* owner;
    const FieldInfo* member = Member(name, property, needed, owner);
    if (member) member->Set(owner, ReflectionUtil::As(value, *member->type));
}

std::shared_ptr<void> ReflectionExtensions::Construct(const TypeInfo& type, bool needed, const Types& paramTypes,
                                                      const Values& paramValues) {
    if (paramTypes.empty() != paramValues.empty()) return Construct(type, needed, {}, {});    // a single list is not used
    for (const ConstructorInfo& constructor : type.constructors)
        if (constructor.parameters == paramTypes) return constructor.make(paramValues);
    if (paramTypes.empty() && type.create) return {type.create(), type.destroy};
    if (needed) throw NullReferenceException(type.fullName + " has no such constructor");
    return nullptr;
}

}  // namespace quillo
