#pragma once

#include <string>
#include <vector>

#include "core/TypeArgument.h"
#include "core/ULog.h"

namespace quillo {

enum class OmniApiPlatform { iOS = 1, Android = 2, All = 3 };

// Calls a static function of another module by name. If the module or function is missing, or the function throws, returns
// `defaultVal`. Finds only functions that a class registers in Describe. Main thread only.
class OmniApi {
public:
    using Types = std::vector<const ValueType*>;

    // Calls the first function with this name whose parameters accept `parameterTypes`, the types of `args`. A parameter of
    // type Any accepts everything. A reference to a class also accepts references to derived classes.
    static Any ReflectInvoke(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                             const Values& args = {}, const Types& parameterTypes = {},
                             const std::vector<TypeArgument>& genericTypes = {}, const Any& defaultVal = {});
    static bool IsPlatform(OmniApiPlatform platform);    // true only if `platform` is Android and the game runs there

    // The result of a search for a function; `method` is null if not found. Every result is cached until the program ends.
    struct Target {
        std::string key;    // for example "ql-velmo|Quillo.Velmo.GlobalModule|ToJson|(...)"
        const MethodInfo* method = nullptr;
    };
    static const Target& Find(const std::string& asmName, const std::string& typeName, const std::string& methodName,
                              const Types& parameterTypes, size_t genericTypes = 0);
    static Any Invoke(const Target& target, Values args, const std::vector<TypeArgument>& genericTypes = {},
                      const Any& defaultVal = {});
};

}  // namespace quillo
