#pragma once

#include "world/Object.h"

namespace engine {

// The place of a UI thing within the rectangle of its parent. Anchors are shares of that; the pivot is a share of its
// own size and is the point that the object's position means. Lengths are canvas units.
//
// What is set here moves the object before the next touch is felt and the next picture drawn; whoever moves the object
// itself, as tweens do, moves the rectangle with it.
class Rect : public Component {
public:
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position{0};                    // of the pivot from its point between the anchors
    Vec2 size{100, 100};                 // where the anchors are apart: what it is larger than the space between them

    void SetOffsets(Vec2 min, Vec2 max);    // place and size, by how far its corners lie from the anchors'

    Vec2 Size() const;                   // in effect, units
    Rectangle Area() const;              // from its own pivot, units
    Rectangle OnScreen() const;          // pixels
    bool ToLocal(Vec2 screenPoint, Vec2& local) const;    // units from its pivot; false where the finger passes it by

    void PutAt(Vec2 screenPoint);        // its pivot comes to lie there

    void Arrange();                      // brings object and rectangle in line; its canvas does so in every frame
    void OnCreated() override { Arrange(); }
    static void Describe(Type<Rect>& type);

private:
    Rectangle Space() const;             // what the anchors are shares of, from the parent's pivot
    Vec2 placed{0};                      // where it has put its object
    bool isPlaced = false;
};

}  // namespace engine
