#include "core/ReflectionUtil.h"

#include <regex>

namespace quillo {
namespace {

bool Contains(const ReflectionUtil::Names& names, const std::string& name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

bool Matches(const std::vector<const ValueType*>& parameters, const Values& args) {
    return std::equal(parameters.begin(), parameters.end(), args.begin(), args.end(),
                      [](const ValueType* wanted, const Any& given) { return wanted == given.Type(); });
}

}  // namespace

ReflectionUtil::Names ReflectionUtil::GetAssemblies(const Names& exceptionAsmExps) {
    Names modules;
    for (const TypeInfo* type : types.All()) {
        if (type->module.empty() || Contains(modules, type->module)) continue;
        bool excepted = std::any_of(exceptionAsmExps.begin(), exceptionAsmExps.end(), [&](const std::string& expression) {
            return std::regex_search(type->module, std::regex(expression));
        });
        if (!excepted) modules.push_back(type->module);
    }
    return modules;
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

Any ReflectionExtensionsObject::InvokeEx(const std::string& methodName, bool throwExceptionIfNull,
                                         const Values& args) const {
    bool typed = std::none_of(args.begin(), args.end(), [](const Any& arg) { return arg.IsNull(); });
    auto find = [&](auto& self, const TypeInfo& in, void* owner) -> std::pair<const MethodInfo*, void*> {
        const MethodInfo *exact = nullptr, *named = nullptr;
        int count = 0;
        for (const MethodInfo& method : in.methods) {
            if (method.name != methodName || method.isStatic != !target) continue;
            count++;
            named = &method;
            if (typed && Matches(method.parameters, args)) exact = &method;
        }
        if (exact) return {exact, owner};
        if (count > 1) throw engine::ArgumentException("ambiguous: " + in.fullName + "." + methodName);
        if (named) return {named, owner};
        for (const TypeInfo::Base& base : in.bases)
            if (auto found = self(self, *base.info, owner ? base.up(owner) : nullptr); found.first) return found;
        return {nullptr, nullptr};
    };
    auto [method, owner] = find(find, *type, target);
    if (method) return method->call(owner, args);
    if (throwExceptionIfNull) throw engine::NullReferenceException(type->fullName + " has no method " + methodName);
    return {};
}

const FieldInfo* ReflectionExtensionsObject::Member(const std::string& name, bool property, bool needed,
                                                    void*& owner) const {
    owner = target;
    if (property) {    // of this very class
        auto found = std::ranges::find(type->fields, name, &FieldInfo::name);
        if (found != type->fields.end() && found->property) return &*found;
    } else if (const FieldInfo* field = type->Field(name, &owner); field && !field->property && field->isStatic == !target) {
        return field;
    }
    if (needed) throw engine::NullReferenceException(type->fullName + " has no " + name);
    return nullptr;
}

Any ReflectionExtensionsObject::Get(const std::string& name, bool property, bool needed) const {
    void* owner;
    const FieldInfo* member = Member(name, property, needed, owner);
    return member ? member->Get(owner) : Any();
}

void ReflectionExtensionsObject::Set(const std::string& name, const Any& value, bool property, bool needed) const {
    void* owner;
    if (const FieldInfo* member = Member(name, property, needed, owner)) member->Set(owner, value);
}

std::shared_ptr<void> ReflectionExtensions::InvokeConstructor(const TypeInfo& type, const Values& paramValues,
                                                              bool throwExceptionIfNull) {
    for (const ConstructorInfo& constructor : type.constructors)
        if (Matches(constructor.parameters, paramValues)) return constructor.make(paramValues);
    if (paramValues.empty() && type.create) return {type.create(), type.destroy};
    if (throwExceptionIfNull) throw engine::NullReferenceException(type.fullName + " has no such constructor");
    return nullptr;
}

}  // namespace quillo
