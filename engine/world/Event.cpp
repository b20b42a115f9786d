/*
 * Runs the methods that scene data binds to events, and logs what goes wrong in callbacks.
 * CallAll() makes a temporary SceneCall for each component that has the method, so both ways of
 * calling end in SceneCall::Run(). Run() catches standard exceptions and passes them to
 * ReportFault(), so the caller goes on with its next call.
 */
#include "world/Event.h"

#include <fmt/format.h>

#include "base/Log.h"
#include "world/Object.h"

namespace engine {

void ReportFault(const Thing* where, const char* callback, const std::exception& exception) {
    auto component = dynamic_cast<const Component*>(where);
    // Also taken if `where` is null: the cast then gives null, and the log names only the
    // callback.
    if (!component) return engineLog.Fault(callback, exception);
    const TypeInfo& type = component->Info();
    std::string place = fmt::format("{} of {} on {}", callback, type.name, component->object->name);

    auto missing = dynamic_cast<const NullReferenceException*>(&exception);
    if (missing && missing->reference) {
        // The missing reference is a field of the component if its address lies there.
        auto name = [&](auto& self, const TypeInfo& of, void* object) -> std::string {
            for (const FieldInfo& field : of.fields)
                if (!field.property && field.At(object) == missing->reference) return field.name;
            // A base class can lie at another address within the component, so `up` converts the
            // pointer before the fields of the base are compared.
            for (const TypeInfo::Base& base : of.bases)
                if (std::string found = self(self, *base.info, base.up(object)); !found.empty()) return found;
            return "";
        };
        std::string field = name(name, type, const_cast<void*>(dynamic_cast<const void*>(component)));
        if (!field.empty()) place += ", field " + field;
    }
    engineLog.Fault(place, exception);
}

void SceneCall::Run(const Any& payload) const {
    if (!target) return;
    Component& component = *target;
    try {
        const TypeInfo& type = component.Info();
        void* owner = dynamic_cast<void*>(&component);
        // The payload counts only if scene data gives no arguments: "Ring(3)" passes 3 whatever
        // was raised. A method with no parameter or with several goes to CallByName() with the
        // empty list.
        const MethodInfo* called = arguments.empty() && !payload.IsNull() ? type.Method(method, &owner) : nullptr;
        if (called && called->parameters.size() == 1) called->call(owner, std::span(&payload, 1));
        else CallByName(type, dynamic_cast<void*>(&component), method, arguments);
    } catch (const std::exception& exception) {
        ReportFault(&component, method.c_str(), exception);
    }
}

bool CallAll(const Object& object, const std::string& method, const Data& argument) {
    bool heard = false;
    for (Ref<Component> component : object.GetAll<Component>()) {
        const MethodInfo* called = component ? component->Info().Method(method) : nullptr;    // a call may destroy others
        if (!called) continue;
        // Set before the call, so a method that throws still counts as heard.
        heard = true;
        SceneCall{component, method, called->parameters.empty() ? Data::List() : Data::List{argument}}.Run();
    }
    return heard;
}

void Codec<SceneCall>::Read(const Data& from, SceneCall& to, Linker* linker) {
    Codec<Ref<Component>>::Read(from["target"], to.target, linker);
    to.method = from["method"].Text();
    to.arguments = from["arguments"].Items();
}

void Codec<SceneCall>::Copy(const SceneCall& from, SceneCall& to, Linker* linker) {
    to = from;
    // Replaces the target just copied: if the target was copied along with the event, the new
    // event calls the copy.
    Codec<Ref<Component>>::Copy(from.target, to.target, linker);
}

}  // namespace engine
