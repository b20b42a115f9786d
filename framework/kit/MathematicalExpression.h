#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace quillo {

// Works out texts like "2 * max(x, 3) % 5", in single precision and with angles in radians:
//
//     MathematicalExpression().Evaluate("2 * abs(x - 10)", {{"x", 3}});    // 14
//
// What is worked out again and again is better taken apart once: Evaluate(ShuntingYard(text), values).
class MathematicalExpression {
public:
    enum class TokenType { Number, Variable, Function, Parenthesis, Operator, NegativeSign, Comma, None };
    struct Token {
        TokenType Type;
        std::string Value;       // as written; a function in small letters
        int NumArguments = 0;    // that a function is called with
        std::string ToString() const;
    };
    using Tokens = std::vector<Token>;
    using Variables = std::map<std::string, float>;
    using Evaluator = std::function<float(std::span<const float> arguments)>;
    struct Operator {
        std::string Name;                 // one sign
        int Precedence;                   // the higher ones go first
        std::function<float(float left, float right)> Evaluator;
        bool RightAssociative = false;    // a ? b ? c is a ? (b ? c)
    };
    struct Function {
        std::string Name;                 // in small letters
        int NumArguments;                 // -1: any
        Evaluator Evalueator;
    };

    explicit MathematicalExpression(bool doCache = false);    // true: uses its memory again from text to text

    // The letter case of a function's name doesn't matter. -1 arguments: any number of them.
    void AddFunction(const std::string& name, int numArguments, Evaluator evaluator, bool force = false);

    float Evaluate(std::string_view expression, const Variables& varValues = {});
    float Evaluate(const Tokens& rpnTokens, const Variables& varValues = {}) const;

    Tokens Tokenize(std::string_view expression) const;
    Tokens ShuntingYard(const Tokens& tokens) const;    // each operator and function behind what it works on
    Tokens ShuntingYard(std::string_view expression) const { return ShuntingYard(Tokenize(expression)); }

private:
    struct Lists {
        Tokens tokens, output, stack;
        std::vector<float> values;
    };
    TokenType TypeOf(char c) const;
    int PrecedenceOf(const Token& token) const;
    void CountArguments(Tokens& tokens, size_t function) const;

    // The three steps, in lists that are there already.
    void Tokenize(std::string_view expression, Tokens& tokens) const;
    void ShuntingYard(const Tokens& tokens, Tokens& output, Tokens& stack) const;
    float Evaluate(const Tokens& rpnTokens, const Variables& varValues, std::vector<float>& values) const;

    std::map<std::string, Operator, std::less<>> _operators;
    std::map<std::string, Function> _functions;
    std::optional<Lists> cache;
};

}  // namespace quillo
