/*
 * Registers the functions under the names by which modules call them, and keeps errors from
 * parsing inside FromJson, so that a caller sees only the empty value.
 */
#include "core/GlobalModule.h"

#include "core/TypeArgument.h"

namespace quillo {

void GlobalModule::Describe(Type<GlobalModule>& type) {
    type.FullName("Quillo.Velmo.GlobalModule");
    type.Method<&GlobalModule::IsInMainThread>("IsInMainThread");
    type.Method<&GlobalModule::ToJson>("ToJson");
    type.Method("ToJson", [](Any value) { return ToJson(value); });
    type.Method<static_cast<QLJsonObject (*)(const std::string&)>(&GlobalModule::FromJson)>("FromJson");
    // The target type arrives as a value, because a caller by name can't supply a template
    // argument.
    type.Method("FromJson", [](TypeArgument t, std::string text) { return FromJson(text).To(*t.value); });
}

QLJsonObject GlobalModule::FromJson(const std::string& text) {
    try {
        return QLJson::Deserialize(text);
    } catch (const std::exception&) {
        return {};
    }
}

}  // namespace quillo
