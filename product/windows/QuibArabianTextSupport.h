#pragma once

#include <string>

#include "ui/Text.h"

namespace quillo {

using namespace engine;

// Beside a text, in the Arabic app: sets it from the right, and breaks it into lines itself. It holds its letters in the
// order in which they stand on the screen, where the text's own breaking would begin at the wrong end. In other languages
// it goes at once and leaves the text alone.
class QuibArabianTextSupport : public Component {
public:
    bool autoTextFix = true;    // takes plain texts, and puts their letters in order
    std::string fixedStr;       // in order already; "" leaves what the text shows

    const std::string& GetText() const { return fixedStr; }
    void SetText(const std::string& text);    // shown from the next frame on

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<QuibArabianTextSupport>& type);

private:
    void SplitStringToMultiLine(const std::string& s);

    Ref<Text> label;
    std::string cachedStr;      // what the lines were last made for: the text, its style and its space
    TextStyle cachedSettings;
    Vec2 cachedSpace{-1};
};

}  // namespace quillo
