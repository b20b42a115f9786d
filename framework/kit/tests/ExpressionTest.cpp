#include <gmock/gmock.h>

#include <cmath>

#include "base/Error.h"
#include "kit/MathematicalExpression.h"

using namespace quillo;

namespace {

TEST(ExpressionTest, EvaluatesExpressions) {
    struct Case { const char* text; float value; };
    MathematicalExpression again(true);
    for (const Case& c : std::initializer_list<Case>{
             {"1 + 2 * 3", 7}, {"(1 + 2) * 3", 9}, {"10 - 4 - 3", 3}, {"7 % 3", 1}, {"-7 % 3", -1}, {"8 / 4 / 2 + .5", 1.5f},
             {"-2 * 3", -6}, {"2 * -3", -6}, {"-(2 * 3)", -6}, {"--3", 3}, {"1 - -2", 3}, {"-x2 - x2", -8},
             {"pow(2, -3)", 0.125f}, {"max(1, 5, 3)", 5}, {"min()", 0}, {"abs(x - 10)", 7}, {"SIN(0)", 0}, {"速度*2", 10}, {"x\u3000+ 4", 7},
             {"round(2.5) + round(3.5)", 6}, {"round(-2.5)", -2}, {"atan2(1, 0)", 1.5707964f}, {"1 / 0", INFINITY}, {"2 3", 3},
             {"max(min(4, 3), (1 + 1) * abs(-1)) - 1", 2}}) {
        EXPECT_EQ(again.Evaluate(c.text, {{"x", 3}, {"x2", 4}, {"速度", 5}}), c.value) << c.text;
    }
}

TEST(ExpressionTest, ReportsErrors) {
    struct Case { const char *text, *message; };
    for (const Case& c : std::initializer_list<Case>{
             {"sqrt(2, 3)", "function \"sqrt\"NumArguments mismatch! expect: 1, actual: 2."},
             {"Foo(1)", "the function \"foo\" is not supported, you can add your custom function by calling \"AddFunction()\" Method."},
             {"1 + $", "Wrong character: \"$\""}, {"(1 + 2", "Mismatched parentheses"}, {"sin(1", "Mismatched parentheses"},
             {"sin(", "Mismatched parentheses"}, {"x + 1", "couldn't evaluate variable: x, please check your varValues"},
             {"sin (0)", "couldn't evaluate variable: sin, please check your varValues"}}) {
        try {
            MathematicalExpression().Evaluate(c.text);
            ADD_FAILURE() << c.text;
        } catch (const engine::ArgumentException& exception) {
            EXPECT_STREQ(exception.what(), c.message);
        }
    }
    for (const char* text : {"", "1 +", "1)", "1, 2", "max(1,)"})
        EXPECT_THROW(MathematicalExpression().Evaluate(text), engine::ArgumentOutOfRangeException) << text;
    EXPECT_THROW(MathematicalExpression().Evaluate("1.2.3"), engine::FormatException);
}

TEST(ExpressionTest, TakesNewFunctions) {
    MathematicalExpression expression;
    expression.AddFunction(" Twice ", 1, [](auto a) { return 2 * a[0]; });
    auto tokens = expression.ShuntingYard("twice(x) + 1");
    EXPECT_EQ(expression.Evaluate(tokens, {{"x", 2}}), 5);
    EXPECT_EQ(expression.Evaluate(tokens, {{"x", 3}}), 7);
    auto thrice = [](auto a) { return 3 * a[0]; };
    EXPECT_THROW(expression.AddFunction("twice", 1, thrice), engine::InvalidOperationException);
    expression.AddFunction("twice", 1, thrice, true);
    EXPECT_EQ(expression.Evaluate("twice(1)"), 3);
}

}  // namespace
