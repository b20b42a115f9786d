#pragma once

#include <string>

#include "ui/Text.h"

namespace quillo {

using namespace engine;

// Component beside a Text, for Arabic: aligns the Text to the right and breaks its lines. The Text holds Arabic letters in
// display order, from left to right, so it would itself break lines at the wrong end. In other languages this component
// destroys itself.
class QuibArabianTextSupport : public Component {
public:
    bool autoTextFix = true;    // true: SetText converts from reading order to display order
    std::string fixedStr;       // the text in display order; "" leaves the Text as it is

    const std::string& GetText() const { return fixedStr; }
    void SetText(const std::string& text);    // the text is shown from the next frame on

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<QuibArabianTextSupport>& type);

private:
    void SplitStringToMultiLine(const std::string& s);

    Ref<Text> label;
    // Values for which the lines were last broken. When the Text has other values, its lines are broken again.
    std::string cachedStr;
    TextStyle cachedSettings;
    Vec2 cachedSpace{-1};
};

}  // namespace quillo
