#pragma once

#include "ui/Canvas.h"
#include "ui/Pointer.h"
#include "view/Material.h"

namespace engine {

// What a canvas draws. Fingers meet it unless told otherwise.
class Graphic : public Component {
public:
    Colour colour;
    bool raycastTarget = true;
    std::shared_ptr<Material> material;
    virtual void Draw(class Painter& painter, const Rectangle& area) = 0;
    static void Describe(Type<Graphic>& type);
};

// Its material's number "_RoundedRadius" rounds the corners; units.
class Image : public Graphic {
public:
    std::shared_ptr<Texture> sprite;     // null: a plain area
    Vec4 border{0};                      // left, bottom, right, top in pixels that keep their size; 0: all stretches
    bool keepAspect = false;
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

// A line or a paragraph in Chinese, Latin or Arabic letters. <color=#rrggbb>…</color> and <b>…</b> are understood.
class Text : public Graphic {
public:
    std::string text;
    std::string font;                    // "": the house's own, which has all scripts
    float size = 32;
    enum class Align { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre,
                       LowerRight } align = Align::MiddleCentre;
    bool wraps = true, clips = false, bestFit = false;
    float smallest = 10, largest = 40;   // of the best fit
    float lineSpacing = 1;

    Vec2 PreferredSize() const;          // units
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<Text>& type);
};

// Tapped by a finger: clicks when it is let go on the button. Presses itself in a little.
class Button : public Component, public PointerListener {
public:
    bool interactable = true;
    Event<> click;
    bool IsInteractable() const;         // and no group above shuts it

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    static void Describe(Type<Button>& type);

private:
    bool pressed = false;
};

inline void Describe(EnumType<Text::Align>& type) {
    const char* names[] = {"UpperLeft", "UpperCentre", "UpperRight", "MiddleLeft", "MiddleCentre", "MiddleRight", "LowerLeft",
                           "LowerCentre", "LowerRight"};
    for (int i = 0; i < 9; i++) type.Value(names[i], Text::Align(i));
}

}  // namespace engine
