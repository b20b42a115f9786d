/*
 * Replaces the formulas in parsed data by their results. Values::Fill walks through lists and maps
 * and hands each text with a $ to Sum, which reads it from left to right: Added calls Multiplied,
 * which calls One, so products bind tighter than sums. Together does the arithmetic for numbers
 * and lists. Errors are thrown with the file and line of the text.
 */
#include "models/Values.h"

#include <algorithm>
#include <cctype>

#include "base/Text.h"
#include "source/Yaml.h"

namespace content {
namespace {

// Reads sums and products from left to right.
class Sum {
public:
    Sum(const std::string& text, const Values& values, const std::string& file, int line)
        : text(text), values(values), file(file), line(line) {}

    Data Whole() {
        Data result = Added();
        // Text left over after a complete formula is an error and isn't dropped.
        if (Next()) Fail("cannot read \"" + text.substr(place) + "\"");
        return result;
    }

private:
    [[noreturn]] void Fail(const std::string& what) const { throw SourceError(file, line, what + " in " + text); }

    // Skips spaces and returns the next character without taking it, or '\0' at the end. `place`
    // then stands on that character, so callers can read text[place++] directly.
    char Next() {
        while (place < text.size() && text[place] == ' ') place++;
        return place < text.size() ? text[place] : '\0';
    }
    // `++place` is above 0 and so counts as true; it runs only if the character matches.
    bool Take(char c) { return Next() == c && ++place; }

    Data Added() {
        Data left = Multiplied();
        while (Next() == '+' || Next() == '-') {
            char sign = text[place++];
            // Joining with `left` at once makes 10 - 4 - 3 equal 3, not 9.
            left = Together(left, Multiplied(), sign);
        }
        return left;
    }
    Data Multiplied() {
        Data left = One();
        while (Next() == '*' || Next() == '/') {
            char sign = text[place++];
            left = Together(left, One(), sign);
        }
        return left;
    }
    Data One() {
        // A minus belongs to the next single value and is calculated as 0 minus it, which also
        // negates each item of a list.
        if (Take('-')) return Together(0.0, One(), '-');
        if (Take('(')) {
            Data inner = Added();
            if (!Take(')')) Fail("a ) is missing");
            return inner;
        }
        if (Take('[')) {
            Data list = Data::List();
            do list.Add(Added()); while (Take(','));
            if (!Take(']')) Fail("a ] is missing");
            return list;
        }
        if (Take('$')) return Named();
        // The calls of Take have already skipped spaces. A number may start with a point, but has
        // no exponent: 1e3 stops after the 1.
        size_t start = place;
        while (place < text.size() && (std::isdigit(text[place]) || text[place] == '.')) place++;
        double number;
        if (ParseNumber(text.substr(start, place - start), number)) return number;
        std::string word = Word();
        if ((word == "min" || word == "max") && Take('(')) {
            // More than two values are joined in pairs, with '<' and '>' as the signs for min and
            // max: min(4, 2, 3) goes from 4 to 2 and stays 2.
            Data result = Added();
            while (Take(',')) result = Together(result, Added(), word == "min" ? '<' : '>');
            if (!Take(')')) Fail("a ) is missing");
            return result;
        }
        Fail(word.empty() ? "a value is missing" : "a parameter begins with $: " + word);
    }

    std::string Word() {
        size_t start = place;
        while (place < text.size() && (std::isalnum(text[place]) || text[place] == '_')) place++;
        return text.substr(start, place - start);
    }
    Data Named() {
        std::string name = Word();
        if (!values.Has(name)) Fail("there is no parameter $" + name);
        Data value = values[name];
        while (place < text.size() && text[place] == '.') {
            place++;
            std::string member = Word();
            size_t axis = std::string("xyz").find(member);
            // The length check is needed because find() also accepts "" and "xy". The member is
            // copied first, since it lies inside the `value` that is being overwritten.
            value = value.IsList() && member.size() == 1 && axis != std::string::npos ? Data(value[axis])
                                                                                      : Data(value[member]);
        }
        return value;
    }

    // A number paired with a list is used for each item: 2*[.07, .06] gives [.14, .12]. Lists
    // inside lists are handled by the recursion.
    Data Together(const Data& a, const Data& b, char sign) const {
        if (a.IsList() || b.IsList()) {
            if (a.IsList() && b.IsList() && a.Size() != b.Size()) Fail("these lists have different lengths");
            Data list = Data::List();
            for (size_t i = 0; i < std::max(a.Items().size(), b.Items().size()); i++)
                list.Add(Together(a.IsList() ? a[i] : a, b.IsList() ? b[i] : b, sign));
            return list;
        }
        if (!a.IsNumber() || !b.IsNumber()) Fail("only numbers can be calculated");
        double x = a.Number(), y = b.Number();
        switch (sign) {
            case '+': return x + y;
            case '-': return x - y;
            case '*': return x * y;
            case '<': return std::min(x, y);
            case '>': return std::max(x, y);
        }
        // Only '/' is left here, as the other signs have returned.
        if (y == 0) Fail("division by 0");
        return x / y;
    }

    const std::string& text;
    const Values& values;
    const std::string& file;
    int line;
    size_t place = 0;
};

}  // namespace

Data Values::Fill(const Data& said, const std::string& file, std::string_view later) const {
    Data filled = said;
    // Texts without a $ stay as they are, so names aren't read as formulas.
    if (said.IsText() && said.Text().find('$') != std::string::npos)
        filled = Sum(said.Text(), *this, file, said.line).Whole();
    if (said.IsList())
        for (Data& item : filled.Items()) item = Fill(item, file);
    if (said.IsMap())
        for (auto& [name, value] : filled.Members())
            if (name != later) value = Fill(value, file);
    // A calculated value doesn't come from the source, so it takes over the line for later error
    // messages.
    filled.line = said.line;
    return filled;
}

}  // namespace content
