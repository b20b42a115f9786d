#pragma once

#include <algorithm>
#include <concepts>
#include <functional>

#include "core/Tuple.h"
#include "facade/OmniApi.h"

namespace quillo {

// Names a class whose functions OMNI calls, and the module that contains this class.
struct OmniPlace {
    char module[24], type[72];
};
template <size_t N> struct OmniName {
    char text[N];
    consteval OmniName(const char (&literal)[N]) { std::copy_n(literal, N, text); }
};

// Wraps a bool or int parameter to prevent conversions: a bool parameter accepts only bool, an int parameter only integers.
// With a plain bool, a text literal would select the overload for bool, not the one for std::string.
template <class T> struct OmniExact {
    template <std::integral Given> requires(std::same_as<Given, bool> == std::same_as<T, bool>)
    OmniExact(Given value) : value(T(value)) {}
    T value;
};
template <class T> using OmniPassed = std::conditional_t<std::same_as<T, bool> || std::same_as<T, int>, OmniExact<T>, T>;

template <class R> struct OmniNothing {
    static R Value() { return R(); }
};
template <class... T> struct OmniNothing<Tuple<T...>> {
    static Tuple<T...> Value() { return {T()...}; }
};

// Converts a result to the declared type. A null result becomes 0, false or ""; a result of another type throws.
template <class R> R OmniAnswer(const Any& answer) {
    if constexpr (std::same_as<R, Any>) return answer;
    else if constexpr (!std::is_void_v<R>) return answer.IsNull() ? OmniNothing<R>::Value() : answer.template To<R>();
}

Any OmniDefault(std::string_view operation);    // result if a call of the function `operation` fails; usually null

// One overload of an operation. An operation is a function of another module that OMNI can call.
template <OmniPlace place, OmniName name, class Signature> struct OmniForm;
template <OmniPlace place, OmniName name, class R, class... A> struct OmniForm<place, name, R(A...)> {
    R operator()(OmniPassed<A>... arguments) const {
        static const OmniApi::Target& target = Find();
        return OmniAnswer<R>(OmniApi::Invoke(target, {Box(std::move(arguments))...}, {}, OmniDefault(name.text)));
    }
    static const OmniApi::Target& Find() {
        return OmniApi::Find(place.module, place.type, name.text, {&ValueOf<A>()...});
    }

private:
    template <class T> static Any Box(T value) { return value; }
    template <class T> static Any Box(OmniExact<T> exact) { return exact.value; }
};

// All overloads of an operation, callable like one function.
template <OmniPlace place, OmniName name, class... Signatures>
struct OmniOperation : OmniForm<place, name, Signatures>... {
    using OmniForm<place, name, Signatures>::operator()...;
    static void Visit(const std::function<void(const OmniApi::Target&)>& visit) {
        (visit(OmniForm<place, name, Signatures>::Find()), ...);
    }
};

// Calls an operation that is a template, such as Get<T>. `generic` lists its template arguments, here T. Function arguments of
// type T must be wrapped in Any.
template <class R, class... A>
R OmniGeneric(const OmniPlace& place, const char* name, std::vector<TypeArgument> generic, A... arguments) {
    const auto& target = OmniApi::Find(place.module, place.type, name, {&ValueOf<A>()...}, generic.size());
    return OmniAnswer<R>(OmniApi::Invoke(target, {Any(std::move(arguments))...}, generic));
}

}  // namespace quillo
