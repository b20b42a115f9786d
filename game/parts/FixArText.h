#pragma once

#include "parts/Singleton.h"
#include "ui/Text.h"

namespace police {

// Breaks Arabic text into lines of a length that fits its board.
class FixArText : public Component {
public:
    Ref<Text> text;
    bool isUsingSB = true;                // false: leaves the text as it is
    int subLength = 15;                   // maximum letters per line
    void OnFirstFrame() override;
    std::string ArLanguage(const std::string& textStr) const;
    std::string subStr(const std::string& str) const;    // breaks at spaces; a word that is too long is cut
    static void Describe(Type<FixArText>& type);
};

}  // namespace police
