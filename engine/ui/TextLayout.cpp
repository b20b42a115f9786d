#include "ui/TextLayout.h"

#include <fribidi.h>
#include <linebreak.h>

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "base/Value.h"

namespace engine {

namespace {

constexpr float LineHeight = 1.2f;    // fractions of the font size
constexpr float Middle = 0.36f;       // of Chinese characters and capitals, above the baseline

// A text without its tags, and the colour and weight of each letter.
struct Words {
    std::u32string text;
    std::vector<int> colour;
    std::vector<bool> bold;
};

class TagReader {
public:
    TagReader(bool bold, std::vector<Colour>& colours) : colours(colours), bold(bold) {}

    Words Read(std::string_view text) {
        std::u32string all = FromUtf8(text);
        Words words;
        for (size_t i = 0; i < all.size(); i++) {
            size_t end = all[i] == U'<' ? all.find(U'>', i) : std::u32string::npos;
            if (end != std::u32string::npos && Take(ToUtf8(all.substr(i + 1, end - i - 1)))) {
                i = end;
            } else if (all[i] != U'\r') {
                words.text += all[i];
                words.colour.push_back(open.empty() ? -1 : open.back());
                words.bold.push_back(bold || bolds > 0);
            }
        }
        return words;
    }

private:
    bool Take(const std::string& tag) {
        if (tag == "b") {
            bolds++;
            return true;
        }
        if (tag == "/b" && bolds > 0) {
            bolds--;
            return true;
        }
        if (tag == "/color" && !open.empty()) {
            open.pop_back();
            return true;
        }
        if (!tag.starts_with("color=")) return false;
        Colour colour;
        try {
            Codec<Colour>::Read(tag.substr(6), colour, nullptr);
        } catch (const std::exception&) {
            return false;
        }
        open.push_back(int(colours.size()));
        colours.push_back(colour);
        return true;
    }

    std::vector<Colour>& colours;
    std::vector<int> open;
    bool bold;
    int bolds = 0;
};

// The text between two line feeds. It is shaped only once, since another font size only scales it.
class Paragraph {
public:
    struct Line {
        const Paragraph* paragraph;
        size_t from, to;
        float width;      // font sizes
        bool cutsWord;    // at its end, because the word is longer than a line
    };

    Paragraph(const Words& words, size_t from, size_t to) : text(words.text.substr(from, to - from)), first(from) {
        if (text.empty()) return;
        Shape(words);
        breaks.resize(text.size());
        bool chinese = std::any_of(text.begin(), text.end(), [](char32_t c) { return c >= 0x2E80 && c < 0xA000; });
        set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), chinese ? "zh" : "", breaks.data());
        auto isKorean = [](char32_t c) { return c >= 0xAC00 && c < 0xD7A4; };
        for (size_t i = 1; i < text.size(); i++)
            if (isKorean(text[i - 1]) && isKorean(text[i])) breaks[i - 1] = LINEBREAK_NOBREAK;    // only at spaces
    }

    // Returns the lines for a width in font sizes; 0 or less: one line.
    std::vector<Line> Break(float width) const {
        std::vector<Line> lines;
        size_t start = 0;
        do {
            size_t end = start, good = start;
            for (float pen = 0; end < text.size(); end++) {
                pen += advance[end];
                if (width > 0 && pen > width + 1e-3f && text[end] != U' ' && end > start && advance[end] > 0) break;
                if (breaks[end] == LINEBREAK_ALLOWBREAK) good = end + 1;
            }
            const bool cutsWord = end < text.size() && good == start;
            if (end < text.size() && !cutsWord) end = good;
            size_t last = end;
            while (last > start && text[last - 1] == U' ') last--;
            lines.push_back({this, start, last, WidthOf(start, last), cutsWord});
            start = end;
        } while (start < text.size());
        return lines;
    }

    // Adds the letters of a line in screen order, from the pen position on.
    void Place(const Line& line, Vec2 pen, float size, const Words& words, std::vector<TextLayout::Letter>& placed) const {
        std::vector<const Run*> order;
        FriBidiLevel highest = 0;
        for (const Run& run : runs)
            if (run.from < line.to && run.to > line.from) order.push_back(&run), highest = std::max(highest, run.level);
        for (FriBidiLevel level = highest; level > 0; level--)    // reverses each group of this level or higher
            for (auto run = order.begin(); run != order.end();) {
                auto end = std::find_if(run, order.end(), [&](const Run* r) { return r->level < level; });
                std::reverse(run, end);
                run = end == order.end() ? end : end + 1;
            }
        for (const Run* run : order)
            for (const Letters::Glyph& glyph : run->glyphs) {
                if (glyph.letter < line.from || glyph.letter >= line.to) continue;
                placed.push_back({glyph, pen + glyph.offset * size, words.colour[first + glyph.letter]});
                pen.x += glyph.advance * size;
            }
    }

private:
    struct Run {    // of one direction and weight
        size_t from, to;
        FriBidiLevel level;
        std::vector<Letters::Glyph> glyphs;
    };

    void Shape(const Words& words) {
        std::vector<FriBidiLevel> levels(text.size());
        std::vector<FriBidiCharType> kinds(text.size());
        std::vector<FriBidiChar> codes(text.begin(), text.end());
        FriBidiParType direction = FRIBIDI_PAR_ON;
        fribidi_get_bidi_types(codes.data(), int(codes.size()), kinds.data());
        if (IsInDisplayOrder(text) ||
            !fribidi_get_par_embedding_levels_ex(kinds.data(), nullptr, int(codes.size()), &direction, levels.data()))
            std::fill(levels.begin(), levels.end(), FriBidiLevel(0));
        for (size_t i = 0; i < text.size(); i++) {
            if (!i || levels[i] != levels[i - 1] || words.bold[first + i] != words.bold[first + i - 1])
                runs.push_back({i, i, levels[i], {}});
            runs.back().to = i + 1;
        }
        advance.resize(text.size());
        for (Run& run : runs) {
            run.glyphs = engine::letters.Shape(text, run.from, run.to, run.level % 2, words.bold[first + run.from]);
            for (const Letters::Glyph& glyph : run.glyphs) advance[glyph.letter] += glyph.advance;
        }
    }

    float WidthOf(size_t from, size_t to) const {
        float width = 0;
        for (size_t i = from; i < to; i++) width += advance[i];
        return width;
    }

    std::u32string text;
    size_t first;                    // where it begins in the whole text
    std::vector<Run> runs;
    std::vector<float> advance;      // of each letter; 0 for those that are part of the one before
    std::vector<char> breaks;        // after each letter
};

std::vector<Paragraph> ParagraphsOf(const Words& words) {
    std::vector<Paragraph> paragraphs;
    for (size_t start = 0; start <= words.text.size();) {
        size_t end = std::min(words.text.find(U'\n', start), words.text.size());
        paragraphs.emplace_back(words, start, end);
        start = end + 1;
    }
    return paragraphs;
}

std::vector<Paragraph::Line> LinesOf(const std::vector<Paragraph>& paragraphs, float width) {
    std::vector<Paragraph::Line> all;
    for (const Paragraph& paragraph : paragraphs)
        for (const Paragraph::Line& line : paragraph.Break(width)) all.push_back(line);
    return all;
}

// Returns the size of all lines together, in font sizes.
Vec2 ExtentOf(const std::vector<Paragraph::Line>& lines, const TextStyle& style) {
    return {std::ranges::max(lines, {}, &Paragraph::Line::width).width, LineHeight * style.lineSpacing * float(lines.size())};
}

// Returns the largest font size at which the text fits without cut words, or the smallest of the style.
float BestSize(const std::vector<Paragraph>& paragraphs, const TextStyle& style, Vec2 space) {
    auto fits = [&](float size) {
        const std::vector<Paragraph::Line> lines = LinesOf(paragraphs, style.wraps ? space.x / size : 0);
        const Vec2 extent = ExtentOf(lines, style) * size;
        return extent.x <= space.x + 0.01f && extent.y <= space.y + 0.01f &&
               std::ranges::none_of(lines, &Paragraph::Line::cutsWord);
    };
    int low = 0, high = int(style.largest - style.smallest);    // above the smallest
    while (low < high) {
        int middle = (low + high + 1) / 2;
        if (fits(style.smallest + float(middle))) low = middle;
        else high = middle - 1;
    }
    return style.smallest + float(low);
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vec2 space) {
    const Words words = TagReader(style.font.find("Bold") != std::string::npos, colours).Read(text);
    const std::vector<Paragraph> paragraphs = ParagraphsOf(words);
    size = style.bestFit ? BestSize(paragraphs, style, space) : style.size;
    std::vector<Paragraph::Line> all = LinesOf(paragraphs, style.wraps ? space.x / size : 0);
    extent = ExtentOf(all, style) * size;
    unbroken = ExtentOf(LinesOf(paragraphs, 0), style).x * size;

    float high = size * LineHeight * style.lineSpacing;
    if (size_t room = size_t(std::max(space.y / high + 0.01f, 1.0f)); style.clips && all.size() > room) all.resize(room);
    lines = int(all.size());
    int across = int(style.align) % 3, down = int(style.align) / 3;
    float taken = high * float(lines), top = down == 0 ? space.y : down == 1 ? (space.y + taken) / 2 : taken;
    for (const Paragraph::Line& line : all) {
        float left = float(across) / 2 * (space.x - line.width * size);
        line.paragraph->Place(line, {left, top - high / 2 - Middle * size}, size, words, letters);
        top -= high;
    }
}

}  // namespace engine
