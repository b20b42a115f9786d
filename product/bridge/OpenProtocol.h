#pragma once

#include <string>

#include "core/QLJsonObject.h"

namespace quillo {

// What the plug-in replies. Its data is JSON within the JSON.
struct OpenProtocolReturnData {
    int Status = 0;    // 1: done
    std::string Message, Data;
    static void Describe(Type<OpenProtocolReturnData>& type);
};

// Requests to the plug-in by path, "base/getLanguage", answered at once. Neither what they carry nor the answers are
// written to the log.
struct OpenProtocol {
    static bool Invoke(std::string url, const Data& keyValueObject, Data& data);
    static bool Invoke(const std::string& url, const Data& keyValueObject = {});
    static QLJsonObject InvokeDirectly(const std::string& url, const Data& keyValueObject = {});
    // An answer that has members, perhaps as a text within a text. Nothing when it has none.
    static Data InvokeForMembers(const std::string& url);
};

}  // namespace quillo
