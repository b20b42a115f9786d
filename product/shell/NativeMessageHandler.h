#pragma once

#include <map>

#include "core/AppInitializer.h"

namespace quillo {

// On a class: its static method of that name may be called by native messages.
struct HandleNativeMessageAttribute {
    std::string method;
    std::string MessageName;
};

struct NativeMessageHandlerConsts {
    static constexpr const char* GAME_OBJECT_NAME = "NativePluginEventHandler";    // to whom the phone speaks
};

// Hands messages to static methods of any class that has been entered here.
class NativeMessageHandler : public Component {
public:
    std::map<std::string, const TypeInfo*> typesDict;
    // Without data the method is called without arguments. A class or method that is not there is passed over.
    void InvokeMessageHandler(const std::string& typeName, const std::string& methodName, const Any& data = {});
};

class NativeMesasgeHandlerInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<NativeMesasgeHandlerInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
