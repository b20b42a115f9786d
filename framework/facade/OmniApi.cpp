/*
 * Finds registered static functions by name and calls them, with a default value for every
 * failure. ReflectInvoke joins the two halves: Find looks up a cached Target or runs Search once,
 * and Invoke puts the type arguments in front and makes the call. The cache is a plain static map
 * without a lock.
 */
#include "facade/OmniApi.h"

#include <algorithm>
#include <map>

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "core/ReflectionUtil.h"

namespace quillo {
namespace {

// Builds the readable type part of a key. Classes appear with their full name, other types with
// their short name, a null type as "Null" and an empty list as "()".
std::string KeyOf(const OmniApi::Types& types) {
    if (types.empty()) return "()";
    std::vector<std::string> names;
    for (const ValueType* type : types) {
        bool refers = type && (type->kind == ValueKind::Reference || type->kind == ValueKind::Asset);
        names.push_back(!type ? "Null" : refers ? type->info()->fullName : type->name);
    }
    return Join(names, ",");
}

// Counts the TypeArguments at the front, stopping at the first other parameter: Get(TypeArgument,
// text) gives 1, Get(text) gives 0.
size_t GenericTypes(const MethodInfo& method) {
    auto isOne = [](const ValueType* type) { return *type->id == typeid(TypeArgument); };
    return size_t(std::ranges::find_if_not(method.parameters, isOne) - method.parameters.begin());
}

const MethodInfo* Search(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                         const OmniApi::Types& wanted, size_t genericTypes) {
    auto type = std::ranges::find_if(types.All(), [&](const TypeInfo* type) {
        return type->module == asmName && type->fullName == typeName;
    });
    if (type == types.All().end()) return nullptr;
    auto takes = [&](const ValueType* has, const ValueType* given) {
        // An argument without a known type fits only a parameter of exactly type Any.
        return given ? ReflectionUtil::Takes(*has, *given) : *has->id == typeid(Any);
    };
    for (const MethodInfo& method : (*type)->methods) {
        size_t generic = GenericTypes(method);
        // Registration order decides between several matches. The four-iterator form of std::equal
        // also rejects lists of different length.
        if (method.isStatic && method.name == methodName && generic == genericTypes &&
            std::equal(method.parameters.begin() + std::ptrdiff_t(generic), method.parameters.end(), wanted.begin(),
                       wanted.end(), takes))
            return &method;
    }
    return nullptr;
}

// Logs only names and types. Values may be secret, or throw when they are converted to text.
void Tell(const char* message, const std::string& what) {
    if (BasicEntry::IsDebugBuild()) engineLog.Info(message + what);
}

}  // namespace

bool OmniApi::IsPlatform(OmniApiPlatform platform) {
    return platform == OmniApiPlatform::Android && BasicEntry::IsAndroidPlatform();
}

const OmniApi::Target& OmniApi::Find(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                                     const Types& parameterTypes, size_t genericTypes) {
    // The types themselves are part of the map key, next to the text. Map nodes don't move, so
    // returned references stay valid as the cache grows.
    static std::map<std::tuple<std::string, size_t, Types>, Target> _methodCache;    // two types may share a short name
    std::string key = Join({asmName, typeName, methodName, KeyOf(parameterTypes)}, "|");
    auto [found, isNew] = _methodCache.try_emplace({key, genericTypes, parameterTypes});
    // A failed search is stored too, so a function registered after the first lookup stays
    // unfound.
    if (isNew) found->second = {key, Search(asmName, typeName, methodName, parameterTypes, genericTypes)};
    return found->second;
}

Any OmniApi::Invoke(const Target& target, Values args, const std::vector<TypeArgument>& genericTypes, const Any& defaultVal) {
    Tell("正在使用OmniApi调用接口：", target.key);
    const char* message = "终端接口不存在，返回默认值:";
    if (target.method) {
        try {
            // Type arguments go first because the search expects them as the leading parameters.
            args.insert(args.begin(), genericTypes.begin(), genericTypes.end());
            // No object is needed, as Search accepts only static methods.
            Any result = ReflectionUtil::Call(*target.method, nullptr, args);
            Tell("接口调用成功,返回值:", result.IsNull() ? "" : result.Type()->name);
            return result;
        } catch (const std::exception& exception) {
            // The exception ends here: it is logged, and control falls through to the default.
            engineLog.Exception(exception);
            message = "终端接口调用出现异常，返回默认值:";
        }
    }
    Tell(message, defaultVal.IsNull() ? "" : defaultVal.Text());
    return defaultVal;
}

Any OmniApi::ReflectInvoke(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                           const Values& args, const Types& parameterTypes, const std::vector<TypeArgument>& genericTypes,
                           const Any& defaultVal) {
    return Invoke(Find(asmName, typeName, methodName, parameterTypes, genericTypes.size()), args, genericTypes, defaultVal);
}

}  // namespace quillo
