#pragma once

#include "base/Type.h"

namespace quillo {

using namespace engine;

// A type parameter of a generic function that other modules call by name, see OmniApi. The function takes its TypeArguments
// first. Values of such a type are passed as Any.
struct TypeArgument {
    const ValueType* value = nullptr;
    const TypeInfo* info = nullptr;    // for classes only

    template <class T> static TypeArgument Of() {
        if constexpr (std::is_class_v<T>) return {&ValueOf<T>(), &InfoOf<T>()};
        else return {&ValueOf<T>()};
    }
};

}  // namespace quillo
