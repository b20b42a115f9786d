#pragma once

#include "base/Type.h"

namespace quillo {

using namespace engine;

// Stands first among the parameters of a module's generic function, once for each of its type parameters. Values of such a
// type are then passed as they are, in an Any.
struct TypeArgument {
    const ValueType* value = nullptr;
    const TypeInfo* info = nullptr;    // of a class

    template <class T> static TypeArgument Of() {
        if constexpr (std::is_class_v<T>) return {&ValueOf<T>(), &InfoOf<T>()};
        else return {&ValueOf<T>()};
    }
};

}  // namespace quillo
