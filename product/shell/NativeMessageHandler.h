#pragma once

#include <map>

#include "core/AppInitializer.h"

namespace quillo {

// An attribute for classes. It allows messages from the phone to call the static method of this name.
struct HandleNativeMessageAttribute {
    std::string method;
    std::string MessageName;
};

struct NativeMessageHandlerConsts {
    // Name of the object that receives the phone's messages.
    static constexpr const char* GAME_OBJECT_NAME = "NativePluginEventHandler";
};

// Calls the static method that a message from the phone names. Its class must be in typesDict, and have the attribute above.
class NativeMessageHandler : public Component {
public:
    std::map<std::string, const TypeInfo*> typesDict;
    // Without data, the method is called without an argument. Unknown classes and methods are ignored.
    void InvokeMessageHandler(const std::string& typeName, const std::string& methodName, const Any& data = {});
};

class NativeMesasgeHandlerInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<NativeMesasgeHandlerInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
