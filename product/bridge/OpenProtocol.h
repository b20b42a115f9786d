#pragma once

#include <string>

#include "core/QLJsonObject.h"

namespace quillo {

// The plug-in's reply. Data is JSON, stored as a text.
struct OpenProtocolReturnData {
    int Status = 0;    // 1: done
    std::string Message, Data;
    static void Describe(Type<OpenProtocolReturnData>& type);
};

// Synchronous requests to the plug-in by path, such as "base/getLanguage". Parameters and answers are never logged.
struct OpenProtocol {
    static bool Invoke(std::string url, const Data& keyValueObject, Data& data);
    static bool Invoke(const std::string& url, const Data& keyValueObject = {});
    static QLJsonObject InvokeDirectly(const std::string& url, const Data& keyValueObject = {});
    // Returns the answer as a JSON object, also if it was sent as a text. Null if it is no object.
    static Data InvokeForMembers(const std::string& url);
};

}  // namespace quillo
