#pragma once

#include "ui/Canvas.h"
#include "view/Material.h"

namespace engine {

class Painter;

// What a canvas draws, in the rectangle of its object. Fingers meet it unless told otherwise. A material with the shader
// "Grayscale/UI/Default" takes the colours away.
class Graphic : public Component {
public:
    Colour colour;                       // multiplies
    bool raycastTarget = true;
    std::shared_ptr<Material> material;
    virtual void Draw(Painter& painter, const Rectangle& area) = 0;
    static void Describe(Type<Graphic>& type);
};

// A picture or a plain area. Its material's number "_RoundedRadius" rounds the corners, units; "_FillAmount" stands in for
// `fill`.
class Image : public Graphic {
public:
    std::shared_ptr<Texture> sprite;     // null: a plain area
    Vec4 border{0};                      // left, bottom, right, top in the picture's pixels: keep their size; 0: all stretches
    float pixelsPerUnit = 1;             // of the picture, for its border and its native size
    bool keepAspect = false;
    float fill = 1;                      // share of its height that is shown, from below; of pictures without a border
    void SetNativeSize();
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<Image>& type);
};

class RawImage : public Graphic {        // any texture, a camera's too
public:
    std::shared_ptr<Texture> texture;
    Rectangle uv{0, 0, 1, 1};
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<RawImage>& type);
};

}  // namespace engine
