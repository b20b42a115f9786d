#pragma once

#include <string>
#include <vector>

#include "core/TypeArgument.h"
#include "core/ULog.h"

namespace quillo {

enum class OmniApiPlatform { iOS = 1, Android = 2, All = 3 };

// Calls a static function of another module by nothing but names. A module that is missing or lacks the function never
// breaks the caller, nor does a function that fails: he gets the default. Only functions that a module's classes describe
// are found. Main thread only.
class OmniApi {
public:
    using Types = std::vector<const ValueType*>;

    // `parameterTypes` are those that the caller was compiled against. The first function that takes them is called: one
    // with a parameter of type Any takes anything there, and where a reference to a class is wanted, one to a derived class
    // will do.
    static Any ReflectInvoke(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                             const Values& args = {}, const Types& parameterTypes = {},
                             const std::vector<TypeArgument>& genericTypes = {}, const Any& defaultVal = {});
    static bool IsPlatform(OmniApiPlatform platform);    // Android alone

    // What a call found once it keeps finding: the outcome stays for the whole run, also when there is no such function.
    struct Target {
        std::string key;    // "ql-velmo|Quillo.Velmo.GlobalModule|ToJson|(...)"
        const MethodInfo* method = nullptr;
    };
    static const Target& Find(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                              const Types& parameterTypes, size_t genericTypes = 0);
    static Any Invoke(const Target& target, Values args, const std::vector<TypeArgument>& genericTypes = {},
                      const Any& defaultVal = {});
};

}  // namespace quillo
