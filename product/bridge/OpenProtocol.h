#pragma once

#include <string>

#include "core/QLJsonObject.h"

namespace quillo {

// Reply of the phone's plug-in. Data is JSON, stored as a text.
struct OpenProtocolReturnData {
    int Status = 0;    // 1: the request was successful
    std::string Message, Data;
    static void Describe(Type<OpenProtocolReturnData>& type);
};

// Synchronous requests to the phone's plug-in. A request is named by a path, such as "base/getLanguage". Parameters and answers
// are never logged.
struct OpenProtocol {
    // Returns true if the request was successful, and stores the answer in `data`.
    static bool Invoke(std::string url, const Data& keyValueObject, Data& data);
    static bool Invoke(const std::string& url, const Data& keyValueObject = {});
    static QLJsonObject InvokeDirectly(const std::string& url, const Data& keyValueObject = {});    // the answer, or null
    // Returns the answer as a JSON object. If the answer is a text, parses the text first. Returns null if there is no object.
    static Data InvokeForMembers(const std::string& url);
};

}  // namespace quillo
