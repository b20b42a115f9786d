#pragma once

#include "ui/Canvas.h"
#include "view/Material.h"

namespace engine {

class Painter;

// Base of everything that a canvas draws. A graphic fills the Rect of its object. Objects behind it get no touches, unless
// `raycastTarget` is false. A material with the shader "Grayscale/UI/Default" shows it without colours.
class Graphic : public Component {
public:
    Colour colour;                       // multiplied with the picture
    bool raycastTarget = true;
    std::shared_ptr<Material> material;
    // Called in each frame. `area` is the object's Rect, in canvas units relative to the object.
    virtual void Draw(Painter& painter, const Rectangle& area) = 0;
    static void Describe(Type<Graphic>& type);
};

// A picture, or an area in one colour. Its material may have two numbers: "_RoundedRadius", the corner radius in canvas units,
// and "_FillAmount", which replaces `fill`.
class Image : public Graphic {
public:
    std::shared_ptr<Texture> sprite;     // null: an area in one colour
    // Border that keeps its width when the picture is stretched: left, bottom, right, top, in pixels of the picture.
    Vec4 border{0};
    float pixelsPerUnit = 1;             // pixels of the picture per canvas unit, for `border` and SetNativeSize
    bool keepAspect = false;             // true: the picture is not distorted, and may leave a part of the Rect empty
    float fill = 1;                      // visible fraction of the picture's height, from the bottom; ignored with a border
    void SetNativeSize();                // gives the Rect the size of the picture
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<Image>& type);
};

class RawImage : public Graphic {        // shows any texture, also one that a camera draws into
public:
    std::shared_ptr<Texture> texture;
    Rectangle uv{0, 0, 1, 1};            // the visible part, in fractions of the texture
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<RawImage>& type);
};

}  // namespace engine
