#pragma once

#include <map>

#include "core/AppInitializer.h"

namespace quillo {

// Permits messages from the phone to call one static method of a class. Add it in the class's `Describe` function, with
// type.Attribute().
struct HandleNativeMessageAttribute {
    std::string method;         // name of the method
    std::string MessageName;    // has no effect
};

struct NativeMessageHandlerConsts {
    // Name of the object that receives the phone's messages.
    static constexpr const char* GAME_OBJECT_NAME = "NativePluginEventHandler";
};

// Calls the static method that a message from the phone names. The method's class must be in typesDict, and have a
// HandleNativeMessageAttribute for the method.
class NativeMessageHandler : public Component {
public:
    std::map<std::string, const TypeInfo*> typesDict;    // classes by name; empty unless the game adds some
    // Without data, the method is called without an argument. Unknown classes and methods are ignored.
    void InvokeMessageHandler(const std::string& typeName, const std::string& methodName, const Any& data = {});
};

class NativeMesasgeHandlerInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<NativeMesasgeHandlerInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
