#pragma once

#include <string>

#include "ui/Text.h"

namespace quillo {

using namespace engine;

// For a Text in the Arabic app: aligns it to the right and breaks its lines. Its letters are in display order, so the Text's
// own line breaking would begin at the wrong end. In other languages this component destroys itself.
class QuibArabianTextSupport : public Component {
public:
    bool autoTextFix = true;    // converts plain texts to display order
    std::string fixedStr;       // in display order; "" leaves the Text as it is

    const std::string& GetText() const { return fixedStr; }
    void SetText(const std::string& text);    // shown from the next frame on

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<QuibArabianTextSupport>& type);

private:
    void SplitStringToMultiLine(const std::string& s);

    Ref<Text> label;
    std::string cachedStr;      // text, style and space of the last line breaking
    TextStyle cachedSettings;
    Vec2 cachedSpace{-1};
};

}  // namespace quillo
