/*
 * Turns a class name and a method name from the phone into a reflected call, and sets up the
 * object that hosts the handler.
 */
#include "shell/NativeMessageHandler.h"

#include <algorithm>

#include "core/ReflectionUtil.h"
#include "world/Scene.h"

namespace quillo {

void NativeMessageHandler::InvokeMessageHandler(const std::string& typeName, const std::string& methodName, const Any& data) {
    auto type = typesDict.find(typeName);
    if (type == typesDict.end()) return;
    // A class opens its methods one by one: an attribute for "Refresh" lets that name through and
    // still blocks "Reset" in the same class.
    bool open = std::ranges::any_of(type->second->attributes, [&](const Any& attribute) {
        auto handles = attribute.As<HandleNativeMessageAttribute>();
        return handles && handles->method == methodName;
    });
    if (!open) return;
    try {
        ReflectionExtensions::Reflection(*type->second).Invoke(methodName, data.IsNull() ? Values{} : Values{data});
    } catch (const std::exception& exception) {
        ULog::Exception(exception);
    }
}

void NativeMesasgeHandlerInitializer::Initialize() {
    // QLProductIntializerInternal looks for the same name, so whichever runs first creates the
    // object and the other reuses it.
    Ref<Object> messages = Find(NativeMessageHandlerConsts::GAME_OBJECT_NAME);
    if (!messages) {
        messages = Object::Create(NativeMessageHandlerConsts::GAME_OBJECT_NAME);
        messages->KeepAcrossScenes();
    }
    messages->Add<NativeMessageHandler>();
}

}  // namespace quillo
