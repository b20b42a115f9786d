#pragma once

#include <map>

#include "core/AppInitializer.h"

namespace quillo {

// A class attribute: native messages may call the static method of this name.
struct HandleNativeMessageAttribute {
    std::string method;
    std::string MessageName;
};

struct NativeMessageHandlerConsts {
    static constexpr const char* GAME_OBJECT_NAME = "NativePluginEventHandler";    // receives the phone's messages
};

// Calls static methods of the classes in typesDict.
class NativeMessageHandler : public Component {
public:
    std::map<std::string, const TypeInfo*> typesDict;
    // Without data the method gets no argument. Unknown classes and methods are ignored.
    void InvokeMessageHandler(const std::string& typeName, const std::string& methodName, const Any& data = {});
};

class NativeMesasgeHandlerInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<NativeMesasgeHandlerInitializer>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace quillo
