#pragma once

#include <utility>

namespace quillo {

// Two to four constant values.
template <class... T> struct Tuple;

template <class TA, class TB> struct Tuple<TA, TB> {
    Tuple(TA a, TB b) : A(std::move(a)), B(std::move(b)) {}
    const TA A;
    const TB B;
};
template <class TA, class TB, class TC> struct Tuple<TA, TB, TC> : Tuple<TA, TB> {
    Tuple(TA a, TB b, TC c) : Tuple<TA, TB>(std::move(a), std::move(b)), C(std::move(c)) {}
    const TC C;
};
template <class TA, class TB, class TC, class TD> struct Tuple<TA, TB, TC, TD> : Tuple<TA, TB, TC> {
    Tuple(TA a, TB b, TC c, TD d) : Tuple<TA, TB, TC>(std::move(a), std::move(b), std::move(c)), D(std::move(d)) {}
    const TD D;
};

template <class... T> Tuple(T...) -> Tuple<T...>;

}  // namespace quillo
