#pragma once

#include "base/Type.h"

namespace quillo {

using namespace engine;

// Passes a type, such as the T of Get<T>, to a function that is called by name through OmniApi. TypeArguments come before the
// other arguments. Values of type T are passed as Any.
struct TypeArgument {
    const ValueType* value = nullptr;
    const TypeInfo* info = nullptr;    // null if the type is no class

    template <class T> static TypeArgument Of() {
        if constexpr (std::is_class_v<T>) return {&ValueOf<T>(), &InfoOf<T>()};
        else return {&ValueOf<T>()};
    }
};

}  // namespace quillo
