/*
 * Computes the value of an expression in three passes. Tokenize cuts the text into tokens and
 * counts the arguments of each call, ShuntingYard reorders the tokens so that operators follow
 * their operands, and Evaluate runs them on a stack of numbers. The constructor fills the tables
 * of operators and functions that these passes look up by name. The public overloads wrap private
 * ones that write to lists passed in, which lets Evaluate reuse its buffers when caching is on.
 */
#include "kit/MathematicalExpression.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "base/Text.h"
#include "base/Type.h"

namespace quillo {

using namespace engine;
using Arguments = std::span<const float>;

MathematicalExpression::MathematicalExpression(bool doCache) {
    // Operators of the same precedence are applied from left to right. The sign in "-x" isn't in
    // this table; PrecedenceOf ranks it above all of these.
    for (const Operator& known : {Operator{"+", 2, [](float left, float right) { return left + right; }},
                                  {"-", 2, [](float left, float right) { return left - right; }},
                                  {"*", 3, [](float left, float right) { return left * right; }},
                                  {"/", 3, [](float left, float right) { return left / right; }},
                                  {"%", 3, [](float left, float right) { return std::fmod(left, right); }}})
        _operators[known.Name] = known;
    // CountArguments compares each call with the number given here, so the evaluators can index
    // their arguments without a test. Those with -1 also accept a call like "min()" and must
    // handle an empty span.
    for (const Function& known : {Function{"abs", 1, [](Arguments a) { return std::abs(a[0]); }},
                                  {"pow", 2, [](Arguments a) { return std::pow(a[0], a[1]); }},
                                  {"min", -1, [](Arguments a) { return a.empty() ? 0 : std::ranges::min(a); }},
                                  {"max", -1, [](Arguments a) { return a.empty() ? 0 : std::ranges::max(a); }},
                                  {"floor", 1, [](Arguments a) { return std::floor(a[0]); }},
                                  {"ceil", 1, [](Arguments a) { return std::ceil(a[0]); }},
                                  {"round", 1, [](Arguments a) { return std::nearbyint(a[0]); }},    // halves to the even neighbour
                                  {"sin", 1, [](Arguments a) { return std::sin(a[0]); }},
                                  {"asin", 1, [](Arguments a) { return std::asin(a[0]); }},
                                  {"cos", 1, [](Arguments a) { return std::cos(a[0]); }},
                                  {"acos", 1, [](Arguments a) { return std::acos(a[0]); }},
                                  {"tan", 1, [](Arguments a) { return std::tan(a[0]); }},
                                  {"atan", 1, [](Arguments a) { return std::atan(a[0]); }},
                                  {"atan2", 2, [](Arguments a) { return std::atan2(a[0], a[1]); }},
                                  {"sqrt", 1, [](Arguments a) { return std::sqrt(a[0]); }}})
        _functions[known.Name] = known;
    if (doCache) cache.emplace();
}

void MathematicalExpression::AddFunction(const std::string& name, int numArguments, Evaluator evaluator, bool force) {
    // Tokenize looks functions up in lower case, so the key must be in lower case too.
    std::string key = Lower(Trim(name));
    if (!force && _functions.contains(key))
        throw InvalidOperationException(fmt::format("function \"{}\" is already exists, to replace it, you must specify "
                                                    "argument \"force\" equals \"true\"", key));
    // Parsed tokens hold the function's name, not its evaluator. Replacing a function therefore
    // also affects expressions parsed earlier, which keep the number of arguments counted then.
    _functions[key] = {key, numArguments, std::move(evaluator)};
}

float MathematicalExpression::Evaluate(std::string_view expression, const Variables& varValues) {
    // With caching, the lists belong to the object. Calls on the same object must not overlap
    // then, neither from two threads nor from a function that evaluates another expression with
    // it.
    Lists own, &lists = cache ? *cache : own;
    Tokenize(expression, lists.tokens);
    ShuntingYard(lists.tokens, lists.output, lists.stack);
    return Evaluate(lists.output, varValues, lists.values);
}

// Uses its own stack instead of the cache, so it changes nothing in the object.
float MathematicalExpression::Evaluate(const Tokens& rpnTokens, const Variables& varValues) const {
    std::vector<float> values;
    return Evaluate(rpnTokens, varValues, values);
}

MathematicalExpression::Tokens MathematicalExpression::Tokenize(std::string_view expression) const {
    Tokens tokens;
    Tokenize(expression, tokens);
    return tokens;
}

MathematicalExpression::Tokens MathematicalExpression::ShuntingYard(const Tokens& tokens) const {
    Tokens output, stack;
    ShuntingYard(tokens, output, stack);
    return output;
}

// --- Into tokens ---

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
// In UTF-8, each byte of a character beyond ASCII has the top bit set, so a name in Chinese, for
// example, stays in one piece.
bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c & 0x80; }    // of any script

}  // namespace

std::string MathematicalExpression::Token::ToString() const {
    return fmt::format("{}: {}", InfoOf<TokenType>().NameOf(int(Type)), Value);
}

// Classifies a token by its first character. None means white space, which separates tokens but
// isn't stored.
MathematicalExpression::TokenType MathematicalExpression::TypeOf(char c) const {
    std::string_view sign(&c, 1);
    if (Trim(sign).empty()) return TokenType::None;
    if (IsLetter(c)) return TokenType::Variable;
    if (IsDigit(c) || c == '.') return TokenType::Number;
    if (c == '(' || c == ')') return TokenType::Parenthesis;
    if (c == ',') return TokenType::Comma;
    if (_operators.contains(sign)) return TokenType::Operator;
    throw ArgumentException(fmt::format("Wrong character: \"{}\"", c));
}

void MathematicalExpression::Tokenize(std::string_view expression, Tokens& tokens) const {
    constexpr std::string_view wideSpace = "\u3000";    // from Chinese keyboards
    // Must come before the loop: the bytes of a wide space have the top bit set and would pass for
    // letters of a name. The second call finds none left and goes on below.
    if (expression.find(wideSpace) != expression.npos)
        return Tokenize(Replace(std::string(expression), wideSpace, " "), tokens);
    tokens.clear();
    for (size_t at = 0, end; at < expression.size(); at = end) {
        TokenType type = TypeOf(expression[at]);
        // Names go on over letters and digits, so "x2" is one variable. Numbers go on over digits
        // and points. Everything else is one character long, so "((" gives two tokens.
        auto goesOn = [&](char c) {
            return type == TokenType::Variable ? IsLetter(c) || IsDigit(c) : type == TokenType::Number && TypeOf(c) == type;
        };
        for (end = at + 1; end < expression.size() && goesOn(expression[end]);) end++;
        if (type == TokenType::None) continue;

        std::string value(expression.substr(at, end - at));
        // A name is a function only if the parenthesis follows directly. Variables keep their
        // case, because their values are looked up by the exact name.
        if (type == TokenType::Variable && expression.substr(end).starts_with('(')) {
            type = TokenType::Function;
            value = Lower(value);
        }
        const Token* last = tokens.empty() ? nullptr : &tokens.back();
        // A minus subtracts only if a value ends right before it. In "3 - -2", the first one
        // follows a number and is an operator; the second follows that operator and is a sign.
        bool afterValue = last && (last->Type == TokenType::Number || last->Type == TokenType::Variable || last->Value == ")");
        if (value == "-" && !afterValue) type = TokenType::NegativeSign;
        tokens.push_back({type, std::move(value)});
    }
    // Needs the complete list, because counting runs ahead to the closing parenthesis of each
    // call.
    for (size_t i = 0; i < tokens.size(); i++)
        if (tokens[i].Type == TokenType::Function) CountArguments(tokens, i);
}

// Counts the commas on the call's own level. In "max(1, min(2, 3))", the comma after 1 is at depth
// 1 and counts for max, while the one after 2 is at depth 2 and doesn't. One comma makes two
// arguments. The token after the function must be its opening parenthesis, which Tokenize ensures.
void MathematicalExpression::CountArguments(Tokens& tokens, size_t function) const {
    Token& token = tokens[function];
    auto known = _functions.find(token.Value);
    if (known == _functions.end())
        throw ArgumentException(fmt::format("the function \"{}\" is not supported, you can add your custom function by "
                                            "calling \"AddFunction()\" Method.", token.Value));
    size_t at = function + 2;    // behind the parenthesis
    // Tells "min()" from "min(1)": neither has a comma, but the first has no argument.
    bool any = at < tokens.size() && tokens[at].Value != ")";
    int commas = 0;
    for (int depth = 1; depth > 0; at++) {
        // The tokens ran out before the parenthesis was closed.
        if (at == tokens.size()) throw ArgumentException("Mismatched parentheses");
        depth += (tokens[at].Value == "(") - (tokens[at].Value == ")");
        commas += tokens[at].Type == TokenType::Comma && depth == 1;
    }
    token.NumArguments = any ? commas + 1 : 0;
    int expected = known->second.NumArguments;
    if (expected >= 0 && expected != token.NumArguments)
        throw ArgumentException(fmt::format("function \"{}\"NumArguments mismatch! expect: {}, actual: {}.", token.Value,
                                            expected, token.NumArguments));
}

// --- Into the order of evaluation ---

namespace {

// Views the top of a stack, lowest entry first, and throws if there are too few entries, as for
// the operator in "2 +". The span points into the vector, so it must not be used after the vector
// changes.
template <class T>
std::span<T> Last(std::vector<T>& stack, size_t count = 1) {
    if (stack.size() < count) throw ArgumentOutOfRangeException("the expression lacks a value or a parenthesis");
    return std::span(stack).last(count);
}

}  // namespace

// Parentheses and functions get 0, less than any operator, so operators never move them off the
// stack. The sign gets 4, so "-2 * 3" negates the 2 before multiplying.
int MathematicalExpression::PrecedenceOf(const Token& token) const {
    if (token.Type == TokenType::NegativeSign) return 4;
    return token.Type == TokenType::Operator ? _operators.at(token.Value).Precedence : 0;
}

// `output` and `stack` must be other lists than `tokens`, as both are cleared first.
void MathematicalExpression::ShuntingYard(const Tokens& tokens, Tokens& output, Tokens& stack) const {
    output.clear();
    stack.clear();
    auto move = [&] {
        output.push_back(std::move(stack.back()));
        stack.pop_back();
    };
    for (const Token& token : tokens) {
        switch (token.Type) {
            case TokenType::Number:
            case TokenType::Variable: output.push_back(token); break;
            case TokenType::Operator:
                // Operators on the stack that bind at least as tightly go first. In "8 - 3 - 2",
                // the second minus moves the first one out, giving "8 3 - 2 -", which is 3. For a
                // right-associative operator, the limit is one higher, so an equal one stays on
                // the stack.
                for (int own = PrecedenceOf(token) + _operators.at(token.Value).RightAssociative;
                     !stack.empty() && PrecedenceOf(stack.back()) >= own;)
                    move();
                [[fallthrough]];
            // Functions and signs come before their operand, so they wait on the stack without
            // moving anything out. "2 * -3" becomes 2, 3, sign, *.
            case TokenType::Function:
            case TokenType::NegativeSign: stack.push_back(token); break;
            case TokenType::Parenthesis:
            case TokenType::Comma:
                // A comma or closing parenthesis completes what stands before it: operators move
                // out down to the opening parenthesis. If there is none, Last throws.
                if (token.Value == "(") {
                    stack.push_back(token);
                    break;
                }
                while (Last(stack)[0].Value != "(") move();
                // The opening parenthesis stays for the arguments still to come.
                if (token.Type == TokenType::Comma) break;
                stack.pop_back();
                // The function lies directly below its parenthesis and now follows its arguments:
                // "max(1, 2)" becomes "1 2 max".
                if (!stack.empty() && stack.back().Type == TokenType::Function) move();
                break;
            default: throw ArgumentException("Wrong token: " + token.ToString());
        }
    }
    // A parenthesis still on the stack here was never closed, as in "(1 + 2".
    for (; !stack.empty(); move())
        if (stack.back().Type == TokenType::Parenthesis) throw ArgumentException("Mismatched parentheses");
}

// --- Into a number ---

float MathematicalExpression::Evaluate(const Tokens& rpnTokens, const Variables& varValues, std::vector<float>& values) const {
    values.clear();
    // Replaces the top `count` values by one result. For "10 4 -", the evaluator gets 10 and 4 in
    // this order, both are dropped and 6 is pushed. The result must be computed before resizing,
    // since the arguments are a view of `values`. With count 0, it only pushes.
    auto apply = [&](const auto& evaluator, size_t count) {
        float result = evaluator(Last(values, count));
        values.resize(values.size() - count);
        values.push_back(result);
    };
    for (const Token& token : rpnTokens) {
        if (token.Type == TokenType::Number) {
            double number = 0;
            if (!ParseNumber(token.Value, number)) throw FormatException("not a number: " + token.Value);
            values.push_back(float(number));
        } else if (token.Type == TokenType::Variable) {
            auto known = varValues.find(token.Value);
            if (known == varValues.end())
                throw ArgumentException("couldn't evaluate variable: " + token.Value + ", please check your varValues");
            values.push_back(known->second);
        } else if (token.Type == TokenType::Function) {
            // Takes the count from the token, because the table holds -1 for functions with any
            // number of arguments.
            apply(_functions.at(token.Value).Evalueator, size_t(token.NumArguments));
        } else if (token.Type == TokenType::Operator) {
            apply([&](Arguments a) { return _operators.at(token.Value).Evaluator(a[0], a[1]); }, 2);
        } else if (token.Type == TokenType::NegativeSign) {
            // Changes the top value in place, so the stack keeps its size.
            Last(values)[0] *= -1;
        }
    }
    // Also throws for an empty expression, which leaves no value.
    return Last(values)[0];
}

}  // namespace quillo
