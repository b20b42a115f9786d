#include "ui/Text.h"

#include "ui/Painter.h"

namespace engine {

void Text::Describe(Type<Text>& type) {
    type.Base<Graphic>();
    type.Field("text", &Text::text);
    type.Field<std::string>("font", &Text::font);
    type.Field<float>("size", &Text::size);
    type.Field<Align>("align", &Text::align);
    type.Field<bool>("wraps", &Text::wraps);
    type.Field<bool>("clips", &Text::clips);
    type.Field<bool>("bestFit", &Text::bestFit);
    type.Field<float>("smallest", &Text::smallest);
    type.Field<float>("largest", &Text::largest);
    type.Field<float>("lineSpacing", &Text::lineSpacing);
}

const TextLayout& Text::Layout() const {
    Ref<Rect> rect = Get<Rect>();
    Vec2 now = rect ? rect->Size() : Vec2(0);
    if (now != space || text != laidOut || static_cast<const TextStyle&>(*this) != style) {
        space = now, laidOut = text, style = *this;
        layout = TextLayout(text, style, space);
    }
    return layout;
}

Vec2 Text::PreferredSize() const { return {Layout().unbroken, Layout().extent.y}; }

void Text::Draw(Painter& painter, const Rectangle& area) {
    if (clips) painter.clip = area;
    Paint(painter, Layout(), {area.x, area.y}, colour);
    painter.clip.reset();
}

void Text::Paint(Painter& painter, const TextLayout& now, Vec2 corner, Colour colour) {
    for (const TextLayout::Letter& letter : now.letters) {
        const Letters::Picture& picture = letters.Find(letter.glyph, now.size * painter.scale);
        if (!picture.sheet) continue;
        Colour tint = colour;
        if (letter.colour >= 0) {
            tint = now.colours[size_t(letter.colour)];
            tint.a *= colour.a;    // fades with the rest
        }
        Vec2 at = corner + letter.at + Vec2(picture.area.x, picture.area.y) * now.size;
        painter.Paint({at.x, at.y, picture.area.width * now.size, picture.area.height * now.size}, picture.uv, tint, picture.sheet);
    }
}

}  // namespace engine
