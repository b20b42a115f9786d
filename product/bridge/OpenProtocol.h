#pragma once

#include <string>

#include "core/Singletons.h"

namespace quillo {

// Requests to the plug-in by path, "base/getLanguage", answered at once. Neither what they carry nor the answers are
// written to the log.
struct OpenProtocol {
    static bool Invoke(std::string url, const Data& keyValueObject, Data& data);
    static bool Invoke(const std::string& url, const Data& keyValueObject = {});
    static Data InvokeDirectly(const std::string& url, const Data& keyValueObject = {});
};

}  // namespace quillo
