#pragma once

#include "parts/Singleton.h"
#include "ui/Text.h"

namespace police {

// When the scene opens, breaks the Arabic text of the UI element `text` into lines of at most subLength characters.
class FixArText : public Component {
public:
    Ref<Text> text;
    bool isUsingSB = true;                // false: leaves the text as it is
    int subLength = 15;
    void OnFirstFrame() override;
    std::string ArLanguage(const std::string& textStr) const;    // like subStr(), but returns textStr if isUsingSB is false
    std::string subStr(const std::string& str) const;         // adds line breaks at spaces; splits words longer than a line
    static void Describe(Type<FixArText>& type);
};

}  // namespace police
