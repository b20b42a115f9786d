#pragma once

#include "world/Object.h"

namespace engine {

// The rectangle of a UI object within that of its parent. The anchors are two points of the parent's rectangle, in fractions
// of its size. The pivot is the point of this rectangle where the object's position lies, in fractions of its own size.
// Lengths are canvas units.
//
// Changed fields take effect before the next touch and the next picture. Moving the object itself, as tweens do, also moves the
// rectangle.
class Rect : public Component {
public:
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    // Offset of the pivot from a point between the two anchors. This point is at anchorMin if `pivot` is 0, at anchorMax if it
    // is 1, and halfway if it is 0.5.
    Vec2 position{0};
    // Width and height. If the anchors differ, the size of the area between them is added.
    Vec2 size{100, 100};

    // Sets position and size. `min`: from anchorMin to the lower left corner; `max`: from anchorMax to the upper right one.
    void SetOffsets(Vec2 min, Vec2 max);

    Vec2 Size() const;                   // actual size, units
    Rectangle Area() const;              // relative to the pivot, units
    Rectangle OnScreen() const;          // the rectangle's area on the screen, pixels
    // Converts a point of the screen to units from the pivot. Returns false if the rectangle is scaled to 0 or seen edge-on.
    bool ToLocal(Vec2 screenPoint, Vec2& local) const;

    void PutAt(Vec2 screenPoint);        // moves the pivot to this point of the screen, in pixels

    // Applies changed fields to the object, and movements of the object to `position`. The canvas calls it each frame.
    void Arrange();
    void OnCreated() override { Arrange(); }
    static void Describe(Type<Rect>& type);

private:
    Rectangle Space() const;             // the parent's rectangle, relative to the parent's pivot
    Vec2 placed{0};                      // the position that the last Arrange gave to the object
    bool isPlaced = false;
};

}  // namespace engine
