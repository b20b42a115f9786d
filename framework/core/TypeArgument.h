#pragma once

#include "base/Type.h"

namespace quillo {

using namespace engine;

// A type that is passed as an argument. Modules call functions of other modules by name (see OmniApi), and such functions can't
// be templates. Instead of T Get<T>(key), a class therefore registers Any Get(TypeArgument, key).
struct TypeArgument {
    const ValueType* value = nullptr;
    const TypeInfo* info = nullptr;    // null if the type is no class

    template <class T> static TypeArgument Of() {
        if constexpr (std::is_class_v<T>) return {&ValueOf<T>(), &InfoOf<T>()};
        else return {&ValueOf<T>()};
    }
};

}  // namespace quillo
