#pragma once

#include "world/Object.h"

namespace engine {

// The place of a UI thing within the rectangle of its parent. Anchors are shares of that; the pivot is a share of its
// own size and is the point that the object's position means. Lengths are canvas units.
class Rect : public Component {
public:
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position{0};                    // of the pivot from the anchors' middle
    Vec2 size{100, 100};                 // where the anchors are apart: what it is larger than the space between them

    Vec2 Size() const { return arranged; }    // in effect, canvas units
    Rectangle Area() const;              // from its own pivot, canvas units
    Rectangle OnScreen() const;          // pixels
    bool ToLocal(Vec2 screenPoint, Vec2& local) const;

    static void Describe(Type<Rect>& type);

private:
    friend class Canvas;
    Vec2 arranged{100, 100};
};

}  // namespace engine
