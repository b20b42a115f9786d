#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace quillo {

// Evaluates expressions like "2 * max(x, 3) % 5" in single precision, with angles in radians:
//
//     MathematicalExpression().Evaluate("2 * abs(x - 10)", {{"x", 3}});    // 14
//
// Throws if the expression is invalid, or if a variable has no value. To evaluate an expression repeatedly, parse it only once:
// Evaluate(ShuntingYard(text), values).
class MathematicalExpression {
public:
    enum class TokenType { Number, Variable, Function, Parenthesis, Operator, NegativeSign, Comma, None };
    struct Token {
        TokenType Type;
        std::string Value;       // as written; functions in lower case
        int NumArguments = 0;    // for functions: number of arguments in this call
        std::string ToString() const;
    };
    using Tokens = std::vector<Token>;
    using Variables = std::map<std::string, float>;
    using Evaluator = std::function<float(std::span<const float> arguments)>;
    struct Operator {
        std::string Name;                 // one character
        int Precedence;                   // operators with a higher precedence are applied first
        std::function<float(float left, float right)> Evaluator;
        bool RightAssociative = false;    // true: a ^ b ^ c means a ^ (b ^ c)
    };
    struct Function {
        std::string Name;                 // in lower case
        int NumArguments;                 // -1: any number of arguments
        Evaluator Evalueator;
    };

    explicit MathematicalExpression(bool doCache = false);    // true: keeps buffers between calls, for speed

    // Adds a function; its name is not case-sensitive. With `numArguments` -1, the function takes any number of arguments.
    // Throws if the name exists, unless `force` is true.
    void AddFunction(const std::string& name, int numArguments, Evaluator evaluator, bool force = false);

    float Evaluate(std::string_view expression, const Variables& varValues = {});
    float Evaluate(const Tokens& rpnTokens, const Variables& varValues = {}) const;

    Tokens Tokenize(std::string_view expression) const;
    Tokens ShuntingYard(const Tokens& tokens) const;    // converts to reverse Polish notation: "1 + 2" to "1 2 +"
    Tokens ShuntingYard(std::string_view expression) const { return ShuntingYard(Tokenize(expression)); }

private:
    struct Lists {
        Tokens tokens, output, stack;
        std::vector<float> values;
    };
    TokenType TypeOf(char c) const;
    int PrecedenceOf(const Token& token) const;
    void CountArguments(Tokens& tokens, size_t function) const;

    // The three steps of Evaluate. Each writes to lists that the caller passes.
    void Tokenize(std::string_view expression, Tokens& tokens) const;
    void ShuntingYard(const Tokens& tokens, Tokens& output, Tokens& stack) const;
    float Evaluate(const Tokens& rpnTokens, const Variables& varValues, std::vector<float>& values) const;

    std::map<std::string, Operator, std::less<>> _operators;
    std::map<std::string, Function> _functions;
    std::optional<Lists> cache;
};

}  // namespace quillo
