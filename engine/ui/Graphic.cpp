#include "ui/Graphic.h"

#include <algorithm>

#include "ui/Painter.h"

namespace engine {

void Graphic::Describe(Type<Graphic>& type) {
    type.Field("colour", &Graphic::colour);
    type.Field("raycastTarget", &Graphic::raycastTarget);
    type.Field("material", &Graphic::material);
}

void Image::Describe(Type<Image>& type) {
    type.Base<Graphic>();
    type.Field("sprite", &Image::sprite);
    type.Field("border", &Image::border);
    type.Field("pixelsPerUnit", &Image::pixelsPerUnit);
    type.Field("keepAspect", &Image::keepAspect);
    type.Field("fill", &Image::fill);
    type.Method<&Image::SetNativeSize>("SetNativeSize");
}

void Image::SetNativeSize() {
    if (sprite) Get<Rect>()->size = Vec2(sprite->Width(), sprite->Height()) / pixelsPerUnit;
}

void Image::Draw(Painter& painter, const Rectangle& whole) {
    Rectangle area = whole;
    auto number = [this](const char* name, float otherwise) {
        if (!material) return otherwise;
        auto known = material->numbers.find(name);
        return known == material->numbers.end() ? otherwise : known->second;
    };
    const float radius = number("_RoundedRadius", 0), shown = number("_FillAmount", fill);
    if (!sprite) return painter.Paint(area, {}, colour, nullptr, radius);
    Vec2 picture(sprite->Width(), sprite->Height());
    if (keepAspect) {
        Vec2 size = picture * std::min(area.width / picture.x, area.height / picture.y), low = area.Centre() - size / 2.0f;
        area = {low.x, low.y, size.x, size.y};
    }
    if (border == Vec4(0)) {
        area.height *= shown;
        return painter.Paint(area, {0, 0, 1, shown}, colour, sprite, radius);
    }

    // Nine parts: the corners keep their size unless there is too little room.
    Vec2 low = Vec2(border.x, border.y) / pixelsPerUnit, high = Vec2(border.z, border.w) / pixelsPerUnit;
    Vec2 room = glm::min(Vec2(area.width, area.height) / glm::max(low + high, Vec2(1e-6f)), Vec2(1));
    low *= std::min(room.x, room.y), high *= std::min(room.x, room.y);
    float xs[] = {0, low.x, area.width - high.x, area.width}, us[] = {0, border.x / picture.x, 1 - border.z / picture.x, 1};
    float ys[] = {0, low.y, area.height - high.y, area.height}, vs[] = {0, border.y / picture.y, 1 - border.w / picture.y, 1};
    for (int j = 0; j < 3; j++)
        for (int i = 0; i < 3; i++)
            if (xs[i + 1] > xs[i] && ys[j + 1] > ys[j])
                painter.Paint({area.x + xs[i], area.y + ys[j], xs[i + 1] - xs[i], ys[j + 1] - ys[j]},
                              {us[i], vs[j], us[i + 1] - us[i], vs[j + 1] - vs[j]}, colour, sprite);
}

void RawImage::Describe(Type<RawImage>& type) {
    type.Base<Graphic>();
    type.Field("texture", &RawImage::texture);
    type.Field("uv", &RawImage::uv);
}

void RawImage::Draw(Painter& painter, const Rectangle& area) { painter.Paint(area, uv, colour, texture); }

}  // namespace engine
