#pragma once

#include "ui/Canvas.h"
#include "view/Material.h"

namespace engine {

class Painter;

// Base of everything that a canvas draws, in the Rect of its object. It blocks touches unless `raycastTarget` is false.
// A material with the shader "Grayscale/UI/Default" makes it grey.
class Graphic : public Component {
public:
    Colour colour;                       // multiplied with the picture
    bool raycastTarget = true;
    std::shared_ptr<Material> material;
    virtual void Draw(Painter& painter, const Rectangle& area) = 0;
    static void Describe(Type<Graphic>& type);
};

// A picture or a plain area. In its material, the number "_RoundedRadius" is the corner radius in units, and "_FillAmount"
// replaces `fill`.
class Image : public Graphic {
public:
    std::shared_ptr<Texture> sprite;     // null: a plain area
    Vec4 border{0};                      // left, bottom, right, top, in the picture's pixels: never stretched; 0: all stretches
    float pixelsPerUnit = 1;             // of the picture, for its border and its native size
    bool keepAspect = false;
    float fill = 1;                      // visible fraction of its height, from below; only for pictures without a border
    void SetNativeSize();
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<Image>& type);
};

class RawImage : public Graphic {        // any texture, also that of a camera
public:
    std::shared_ptr<Texture> texture;
    Rectangle uv{0, 0, 1, 1};
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<RawImage>& type);
};

}  // namespace engine
