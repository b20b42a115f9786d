#include "ui/Widgets.h"

#include <fribidi.h>

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "data/Resources.h"
#include "ui/Letters.h"
#include "ui/Painter.h"
#include "ui/Start.h"
#include "view/Renderer.h"
#include "world/World.h"

namespace engine {

void Graphic::Describe(Type<Graphic>& type) {
    type.Field("colour", &Graphic::colour);
    type.Field("raycastTarget", &Graphic::raycastTarget);
    type.Field("material", &Graphic::material);
}

// --- Pictures ---

void Image::Describe(Type<Image>& type) {
    type.Base<Graphic>();
    type.Field("sprite", &Image::sprite);
    type.Field("border", &Image::border);
    type.Field("keepAspect", &Image::keepAspect);
}

void Image::SetNativeSize() {
    if (sprite) Get<Rect>()->size = Vec2(sprite->Width(), sprite->Height());
}

void Image::Draw(Painter& painter, const Rectangle& whole) {
    Rectangle area = whole;
    float radius = material && material->numbers.count("_RoundedRadius") ? material->numbers["_RoundedRadius"] : 0;
    if (!sprite) return painter.Paint(area, {}, colour, nullptr, radius);
    float wide = float(sprite->Width()), high = float(sprite->Height());
    if (keepAspect) {
        float scale = std::min(area.width / wide, area.height / high);
        Vec2 middle = area.Centre();
        area = {middle.x - wide * scale / 2, middle.y - high * scale / 2, wide * scale, high * scale};
    }
    if (border == Vec4(0)) return painter.Paint(area, {0, 0, 1, 1}, colour, sprite, radius);
    float xs[] = {0, border.x, area.width - border.z, area.width}, us[] = {0, border.x / wide, 1 - border.z / wide, 1};
    float ys[] = {0, border.y, area.height - border.w, area.height}, vs[] = {0, border.y / high, 1 - border.w / high, 1};
    for (int j = 0; j < 3; j++)
        for (int i = 0; i < 3; i++)
            painter.Paint({area.x + xs[i], area.y + ys[j], xs[i + 1] - xs[i], ys[j + 1] - ys[j]},
                          {us[i], vs[j], us[i + 1] - us[i], vs[j + 1] - vs[j]}, colour, sprite);
}

void RawImage::Describe(Type<RawImage>& type) {
    type.Base<Graphic>();
    type.Field("texture", &RawImage::texture);
    type.Field("uv", &RawImage::uv);
}

void RawImage::Draw(Painter& painter, const Rectangle& area) { painter.Paint(area, uv, colour, texture); }

// --- Text ---

void Text::Describe(Type<Text>& type) {
    type.Base<Graphic>();
    type.Field("text", &Text::text);
    type.Field("font", &Text::font);
    type.Field("size", &Text::size);
    type.Field("align", &Text::align);
    type.Field("wraps", &Text::wraps);
    type.Field("clips", &Text::clips);
    type.Field("bestFit", &Text::bestFit);
    type.Field("smallest", &Text::smallest);
    type.Field("largest", &Text::largest);
    type.Field("lineSpacing", &Text::lineSpacing);
}

namespace {

struct Letter {
    char32_t letter;
    Colour colour;
    bool bold;
};

// Takes <color=…> and <b> out of a text; what is no tag stays.
std::vector<Letter> ReadTags(const std::string& text, Colour colour, bool bold) {
    std::vector<Letter> letters;
    std::vector<Colour> colours{colour};
    int bolds = bold;
    std::u32string all = FromUtf8(text);
    for (size_t i = 0; i < all.size(); i++) {
        size_t end = all[i] == '<' ? all.find('>', i) : std::u32string::npos;
        if (end != std::u32string::npos) {
            std::string tag;
            for (size_t k = i + 1; k < end; k++) tag += char(all[k]);
            bool known = true;
            if (tag == "b") bolds++;
            else if (tag == "/b") bolds--;
            else if (tag == "/color" && colours.size() > 1) colours.pop_back();
            else if (tag.starts_with("color=")) {
                Colour named = colours.back();
                try {
                    Codec<Colour>::Read(tag.substr(6), named, nullptr);
                } catch (const std::exception&) {
                    known = false;
                }
                if (known) colours.push_back(named);
            } else known = false;
            if (known) {
                i = end;
                continue;
            }
        }
        letters.push_back({all[i], colours.back(), bolds > 0});
    }
    return letters;
}

bool IsWide(char32_t c) { return c >= 0x2E80 && c < 0xFE00; }    // lines may break beside these

struct Line {
    struct Stretch { std::vector<Letters::Glyph> glyphs; Colour colour; float x; };
    std::vector<Stretch> stretches;
    float width = 0;
};

Line Shape(const std::vector<Letter>& letters, size_t from, size_t to, float pixels) {
    Line line;
    std::vector<FriBidiChar> codes;
    for (size_t i = from; i < to; i++) codes.push_back(letters[i].letter);
    if (codes.empty()) return line;
    std::vector<FriBidiLevel> levels(codes.size());
    std::vector<FriBidiCharType> kinds(codes.size());
    std::vector<FriBidiStrIndex> order(codes.size());
    FriBidiParType direction = FRIBIDI_PAR_ON;
    int count = int(codes.size());
    fribidi_get_bidi_types(codes.data(), count, kinds.data());
    if (!fribidi_get_par_embedding_levels_ex(kinds.data(), nullptr, count, &direction, levels.data()))
        std::fill(levels.begin(), levels.end(), FriBidiLevel(0));

    struct Run { size_t from, to; FriBidiLevel level; };
    std::vector<Run> runs;
    for (size_t i = 0; i < codes.size(); i++) {
        const Letter& now = letters[from + i];
        bool same = i && levels[i] == levels[i - 1] && now.bold == letters[from + i - 1].bold && now.colour == letters[from + i - 1].colour;
        if (same) runs.back().to = i + 1;
        else runs.push_back({i, i + 1, levels[i]});
    }
    // Runs as they stand on the line: each stretch of a level or higher is turned round, from the highest down.
    FriBidiLevel highest = *std::max_element(levels.begin(), levels.end());
    for (FriBidiLevel level = highest; level > 0; level--)
        for (size_t i = 0; i < runs.size();) {
            size_t end = i;
            while (end < runs.size() && runs[end].level >= level) end++;
            std::reverse(runs.begin() + int(i), runs.begin() + int(end));
            i = end + 1;
        }
    for (const Run& run : runs) {
        std::u32string text;
        for (size_t i = run.from; i < run.to; i++) text += char32_t(codes[i]);
        auto glyphs = engine::letters.Shape(text, run.level % 2, pixels, letters[from + run.from].bold);
        float width = 0;
        for (const auto& glyph : glyphs) width += glyph.advance;
        line.stretches.push_back({std::move(glyphs), letters[from + run.from].colour, line.width});
        line.width += width;
    }
    return line;
}

std::vector<Line> Break(const std::vector<Letter>& letters, float pixels, float width) {
    std::vector<Line> lines;
    size_t start = 0;
    while (start <= letters.size()) {
        size_t end = start;
        while (end < letters.size() && letters[end].letter != '\n') end++;
        // The widest piece that fits, cut at a space or beside a wide letter.
        while (true) {
            Line line = Shape(letters, start, end, pixels);
            if (width <= 0 || line.width <= width || end - start < 2) {
                lines.push_back(std::move(line));
                break;
            }
            size_t low = start + 1, high = end;
            while (low < high) {
                size_t middle = (low + high + 1) / 2;
                if (Shape(letters, start, middle, pixels).width <= width) low = middle;
                else high = middle - 1;
            }
            size_t cut = low;
            while (cut > start + 1 && letters[cut].letter != ' ' && !IsWide(letters[cut].letter) && !IsWide(letters[cut - 1].letter)) cut--;
            if (cut <= start + 1) cut = low;
            lines.push_back(Shape(letters, start, cut, pixels));
            start = cut;
            while (start < end && letters[start].letter == ' ') start++;
        }
        start = end + 1;
        if (end == letters.size()) break;
    }
    return lines;
}

float WidthOf(const std::vector<Line>& lines) {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    return width;
}

}  // namespace

Vec2 Text::PreferredSize() const {
    constexpr float Fine = 2;    // measured at twice the size, since letters are placed on whole pixels
    auto lines = Break(ReadTags(text, colour, false), size * Fine, wraps && Get<Rect>() ? Get<Rect>()->Size().x * Fine : 0);
    return {WidthOf(lines) / Fine, float(lines.size()) * size * 1.2f * lineSpacing};
}

void Text::Draw(Painter& painter, const Rectangle& area) {
    if (text.empty()) return;
    bool bold = font.find("Bold") != std::string::npos;
    std::vector<Letter> letters = ReadTags(text, colour, bold);
    float units = bestFit ? largest : size;
    std::vector<Line> lines;
    for (;; units -= 1) {
        float pixels = std::max(units * painter.scale, 1.0f);
        lines = Break(letters, pixels, wraps ? area.width * painter.scale : 0);
        bool fits = float(lines.size()) * units * 1.2f * lineSpacing <= area.height + 0.5f && WidthOf(lines) <= area.width * painter.scale + 0.5f;
        if (!bestFit || fits || units <= smallest) break;
    }
    float pixels = std::max(units * painter.scale, 1.0f), unit = 1 / painter.scale;
    float high = units * 1.2f * lineSpacing, total = high * float(lines.size());
    int across = int(align) % 3, down = int(align) / 3;
    float top = down == 0 ? area.y + area.height : down == 1 ? area.y + (area.height + total) / 2 : area.y + total;
    std::shared_ptr<Texture> sheet = engine::letters.Sheet();
    for (const Line& line : lines) {
        float left = across == 0 ? area.x : across == 1 ? area.x + (area.width - line.width * unit) / 2 : area.x + area.width - line.width * unit;
        float base = top - (high + (engine::letters.Ascent(pixels) - engine::letters.Descent(pixels)) * unit) / 2;
        for (const auto& stretch : line.stretches)
            for (const auto& glyph : stretch.glyphs) {
                const auto& picture = engine::letters.Find(glyph, pixels);
                if (picture.size.x <= 0) continue;
                painter.Paint({left + (stretch.x + glyph.x + picture.offset.x) * unit, base + (glyph.y + picture.offset.y) * unit,
                               picture.size.x * unit, picture.size.y * unit}, picture.uv, stretch.colour, sheet);
            }
        top -= high;
    }
    engine::letters.Sheet();
}

// --- All canvases ---

namespace {

void Paint(const Object& at, Painter& painter, float alpha) {
    if (!at.IsActive()) return;
    if (Ref<CanvasGroup> group = at.Get<CanvasGroup>()) alpha *= group->alpha;
    if (Ref<Rect> rect = at.Get<Rect>())
        for (Ref<Graphic> graphic : at.GetAll<Graphic>())
            if (graphic->IsActive()) {
                painter.place = at.Matrix();
                painter.alpha = alpha;
                graphic->Draw(painter, rect->Area());
            }
    for (const auto& child : at.Children()) Paint(*child, painter, alpha);
}

}  // namespace

void StartUI() {
    world.At(Moment::Input, SendPointerEvents);
    renderer.overlay = [](Camera* camera) {
        for (Ref<Canvas> canvas : Canvas::All()) {
            if (canvas->camera.Get() != camera) continue;
            canvas->Arrange();
            Painter painter;
            painter.scale = canvas->Scale();
            Paint(*canvas->object, painter, 1);
            painter.Draw(canvas->ToClip());
        }
    };
}

}  // namespace engine
