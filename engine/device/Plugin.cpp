#include "device/Plugin.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "data/Json.h"
#include "device/Phone.h"
#include "world/Scene.h"

namespace engine {

Plugin plugin;

namespace {

bool Fits(const MethodInfo& method, const std::vector<Any>& arguments) {
    if (method.parameters.size() != arguments.size()) return false;
    for (size_t i = 0; i < arguments.size(); i++) {
        const ValueType& wanted = *method.parameters[i];
        bool plain = wanted.kind == ValueKind::Bool || wanted.kind == ValueKind::Integer || wanted.kind == ValueKind::Number;
        if (arguments[i].IsNull() ? plain : *arguments[i].Type()->id != *wanted.id) return false;
    }
    return true;
}

}  // namespace

Any NativeClass::Invoke(std::string_view method, const std::vector<Any>& arguments) const {
    if (!type) throw NativeException(fmt::format("{} was called on a missing class", method));
    std::string call(method);
    auto limit = shownArguments->find(call);
    size_t shown = limit == shownArguments->end() ? arguments.size() : std::min(limit->second, arguments.size());
    for (size_t i = 0; i < shown; i++) call += " " + arguments[i].Text();
    if (shown < arguments.size()) call += " ...";
    plugin.Note(std::move(call));

    for (const MethodInfo& known : type->methods) {
        if (known.name != method || !Fits(known, arguments)) continue;
        std::vector<Any> given = arguments;
        for (size_t i = 0; i < given.size(); i++)
            if (given[i].IsNull()) given[i] = Any(known.parameters[i]->make(), *known.parameters[i]);
        try {
            auto answer = phone.answers.find(known.name);
            if (!known.result || answer == phone.answers.end()) return known.call(peer, given);
            bool asText = known.result->kind == ValueKind::Text && !answer->second.IsText();
            return Any::Read(asText ? WriteJson(answer->second) : answer->second, *known.result);
        } catch (const std::exception& exception) {
            throw NativeException(fmt::format("{}.{} failed: {}", name, method, exception.what()));
        }
    }
    std::string types;
    for (const Any& argument : arguments)
        types += (types.empty() ? "" : ", ") + (argument.IsNull() ? "null" : argument.Type()->name);
    throw NativeException(fmt::format("{} has no method {}({})", name, method, types));
}

Any NativeClass::Field(std::string_view field) const {
    void* owner = peer;
    const FieldInfo* known = type ? type->Field(field, &owner) : nullptr;
    if (!known) throw NativeException(fmt::format("{} has no field {}", name, field));
    return known->Get(owner);
}

NativeClass Plugin::Find(const std::string& className) const {
    NativeClass found;
    found.name = className;
    auto known = classes.find(className);
    bool isMakers = !className.starts_with("android.");    // Android's own classes exist without the plug-in
    if ((isMakers && !phone.hasPlugin) || known == classes.end()) return found;
    found.type = known->second.type;
    found.peer = known->second.object.get();
    found.shownArguments = &known->second.shownArguments;
    return found;
}

void Plugin::Note(std::string call) {
    constexpr size_t Kept = 500;
    if (calls.size() == 2 * Kept) calls.erase(calls.begin(), calls.begin() + Kept);
    if (onCall) onCall(call);
    calls.push_back(std::move(call));
}

void Plugin::Send(std::string object, std::string method, Data argument) {
    messages.push_back({std::move(object), std::move(method), std::move(argument)});
}

void Plugin::Deliver() {
    for (size_t left = actions.size(); left; left--) {
        auto action = std::move(actions.front());
        actions.pop_front();
        try {
            action();
        } catch (const std::exception& exception) {
            engineLog.Fault("on the native side", exception);
        }
    }
    for (const Message& message : std::exchange(messages, {})) {
        Ref<Object> object = engine::Find(message.object);
        if (!object) {
            engineLog.Warning(fmt::format("no object receives the native message {}.{}", message.object, message.method));
            continue;
        }
        if (!CallAll(*object, message.method, message.argument))
            engineLog.Fault(fmt::format("{} has no method for the native message {}", message.object, message.method));
    }
}

}  // namespace engine
