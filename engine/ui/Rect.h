#pragma once

#include "world/Object.h"

namespace engine {

// The rectangle of a UI object within that of its parent. Anchors are fractions of the parent's rectangle. The pivot is a
// fraction of its own size, and the point that the object's position refers to. Lengths are canvas units.
//
// A change here moves the object before the next touch and the next picture. Moving the object itself, as tweens do, also
// moves the rectangle.
class Rect : public Component {
public:
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position{0};                    // of the pivot, from the point between the anchors at the same fraction
    Vec2 size{100, 100};                 // if the anchors differ: added to the distance between them

    void SetOffsets(Vec2 min, Vec2 max);    // sets position and size by the distance of its corners from the anchors

    Vec2 Size() const;                   // actual size, units
    Rectangle Area() const;              // relative to its pivot, units
    Rectangle OnScreen() const;          // pixels
    bool ToLocal(Vec2 screenPoint, Vec2& local) const;    // units from its pivot; false if a finger there cannot hit it

    void PutAt(Vec2 screenPoint);        // moves its pivot there

    void Arrange();                      // matches object and rectangle; the canvas calls it in every frame
    void OnCreated() override { Arrange(); }
    static void Describe(Type<Rect>& type);

private:
    Rectangle Space() const;             // the parent's rectangle, relative to the parent's pivot
    Vec2 placed{0};                      // the position that it gave to its object
    bool isPlaced = false;
};

}  // namespace engine
