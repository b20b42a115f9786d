/*
 * Breaks Arabic text into lines and writes them to the label. SetText only stores the text;
 * OnFrame compares text, style and size with the cached values and splits again after a change.
 */
#include "windows/QuibArabianTextSupport.h"

#include "base/Text.h"
#include "core/BasicEntry.h"

namespace quillo {

void QuibArabianTextSupport::Describe(Type<QuibArabianTextSupport>& type) {
    type.Field("autoTextFix", &QuibArabianTextSupport::autoTextFix);
    type.Field("fixedStr", &QuibArabianTextSupport::fixedStr);
    type.Property("text", &QuibArabianTextSupport::GetText, &QuibArabianTextSupport::SetText);
}

void QuibArabianTextSupport::SetText(const std::string& text) { fixedStr = autoTextFix ? InDisplayOrder(text) : text; }

void QuibArabianTextSupport::OnCreated() {
    if (BasicEntryInternalExt::GetLanguage() != "ar") return Destroy(*this);
    label = Get<Text>();
    // Multiples of 3 are the left column; adding 2 gives the right one in the same row, as
    // UpperLeft to UpperRight.
    if (int align = int(label->align); align % 3 == 0) label->align = TextStyle::Align(align + 2);
    label->wraps = label->clips = label->bestFit = false;
    OnFrame();
}

void QuibArabianTextSupport::OnFrame() {
    Vec2 space = label->Get<Rect>()->Size();
    const TextStyle& settings = *label;
    if (fixedStr == cachedStr && settings == cachedSettings && space == cachedSpace) return;
    // Must come before the split, which measures with the cached style and size.
    cachedStr = fixedStr, cachedSettings = settings, cachedSpace = space;
    SplitStringToMultiLine(fixedStr);
}

// The sentence begins at the string's end, so the first line takes the last words.
void QuibArabianTextSupport::SplitStringToMultiLine(const std::string& s) {
    if (s.empty()) return;
    float room = cachedSpace.x;
    auto width = [&](const std::string& text) { return TextLayout(text, cachedSettings, cachedSpace).unbroken; };
    label->text = s;
    std::vector<std::string> words = Split(s, ' ');
    if (words.size() == 1 || width(s) <= room) return;

    std::vector<std::string> lines;
    // Starts at word 1 because the whole text is known to be too wide. With room for two words, "A
    // B C D" gives "C D", then "A B". A line keeps at least one word, however wide.
    for (size_t end = words.size(), start = 1; end > 0; end = start, start = 0) {
        auto candidate = [&] { return Join({words.begin() + ptrdiff_t(start), words.begin() + ptrdiff_t(end)}, " "); };
        while (start < end - 1 && width(candidate()) >= room) start++;
        lines.push_back(candidate());
    }
    label->text = Join(lines, "\n");
}

}  // namespace quillo
