#pragma once

#include "parts/Singleton.h"
#include "ui/Text.h"

namespace police {

// Breaks the Arabic text in `text` into lines of at most subLength letters when its scene opens.
class FixArText : public Component {
public:
    Ref<Text> text;
    bool isUsingSB = true;                // false: leaves the text as it is
    int subLength = 15;
    void OnFirstFrame() override;
    std::string ArLanguage(const std::string& textStr) const;
    std::string subStr(const std::string& str) const;    // returns `str` with line breaks at spaces; cuts long words
    static void Describe(Type<FixArText>& type);
};

}  // namespace police
