#pragma once

#include "parts/Singleton.h"
#include "ui/Pointer.h"

namespace police {

enum class FruitType { 葡萄, 黑葡萄, 西瓜, 橘子, 香蕉 };    // grapes, dark grapes, melons, oranges, bananas

// The kind of fruit in a crate, or the kind that belongs in a place on the truck.
class Tag : public Component {
public:
    FruitType m_type{};
    static void Describe(Type<Tag>& type) { type.Needs("m_type", &Tag::m_type); }
};

// A crate of fruit that the child drags. Released over an empty place for its fruit, it drops in; elsewhere, it hops back.
class DragBlock : public Component, public PointerListener {
public:
    Ref<Object> reference;                   // the crate's upper edge, which stays below the ad banner
    std::function<void()> m_action;          // called when the crate has dropped into its place

    void OnInitial(std::function<void()> action) { m_action = std::move(action); }
    void OnCreated() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDragStart(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;

private:
    void TakeUp();
    Ref<Object> PlaceBelow() const;
    void DropInto(const Object& place);
    void HopBack();

    Vec3 m_orignScale{1}, m_originPosition{0}, m_originRoate{0};
    bool isCanClick = true;                  // true while the crate lies where it began
    bool isOverClick = false;                // true: the crate was lifted in this drag
    float dragTime = 0;
    int finger = -1;                         // ID of the finger that holds the crate; -1: none
    float cameraDistance = 0;                // metres from the camera to the crate when the drag began
};

}  // namespace police
