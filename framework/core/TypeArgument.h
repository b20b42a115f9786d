#pragma once

#include "base/Type.h"

namespace quillo {

using namespace engine;

// A type that is passed as an argument. Functions that OmniApi calls by name can't be templates: instead of Get<T>(key), a
// class registers Get(TypeArgument, key). Values of type T are then passed as Any.
struct TypeArgument {
    const ValueType* value = nullptr;
    const TypeInfo* info = nullptr;    // null if the type is no class

    template <class T> static TypeArgument Of() {
        if constexpr (std::is_class_v<T>) return {&ValueOf<T>(), &InfoOf<T>()};
        else return {&ValueOf<T>()};
    }
};

}  // namespace quillo
