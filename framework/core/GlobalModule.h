#pragma once

#include "core/QLJson.h"
#include "core/ThreadHelper.h"

namespace quillo {

// Offers JSON and thread functions to modules that call functions by name (see OmniApi). Other code uses QLJson and
// ThreadHelper.
struct GlobalModule {
    static bool IsInMainThread() { return ThreadHelper::IsMainThread(); }
    static std::string ToJson(const QLJsonObject& value) { return QLJson::Serialize(value); }
    static QLJsonObject FromJson(const std::string& text);    // returns a JSON null if the text is invalid
    template <class T> static T FromJson(const std::string& text) { return FromJson(text).To<T>(); }

    static void Describe(Type<GlobalModule>& type);
};

}  // namespace quillo
