/*
 * Breaks a text into lines of limited length by putting line breaks into it, once, in the first
 * frame. Text that is set later stays as it is.
 */
#include "parts/FixArText.h"

#include "base/Text.h"

namespace police {

void FixArText::Describe(Type<FixArText>& type) {
    type.Needs("text", &FixArText::text);
    type.Field("isUsingSB", &FixArText::isUsingSB);
    type.Field("subLength", &FixArText::subLength);
}

void FixArText::OnFirstFrame() { text->text = ArLanguage(text->text); }

std::string FixArText::ArLanguage(const std::string& textStr) const {
    if (!isUsingSB) return textStr;
    DebugBuild::Log("A阿语真");
    return subStr(textStr);
}

std::string FixArText::subStr(const std::string& str) const {
    // With 0, a text without spaces would lose nothing in each round, and the loop below would not
    // end.
    if (subLength < 1) {
        DebugBuild::LogError(object->name + ": subLength must be at least 1");
        return str;
    }
    // Counts in whole code points, since a cut between UTF-8 bytes could split a letter.
    std::u32string left = FromUtf8(str), lines;
    const size_t longest = size_t(subLength);
    while (left.size() >= longest) {
        size_t space = left.rfind(U' ', longest - 1);
        // Cuts after the last space that fits, or inside the word if there is none. With subLength
        // 6, "abc defgh" becomes "abc " and "defgh", and the five letters left over end the loop.
        size_t line = space == left.npos ? longest : space + 1;
        lines += left.substr(0, line) + U'\n';
        left.erase(0, line);
    }
    return ToUtf8(lines + left + U'\n');
}

}  // namespace police
