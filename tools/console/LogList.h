#pragma once

#include "console/AutoAddLogMessage.h"
#include "ui/Pointer.h"
#include "ui/Text.h"

namespace console {

// The window onto the console's lines. However many there are, nine items show them: whichever leaves it at one border comes in
// at the other with another line. It follows the newest line until a finger moves it.
class AutoScrollController : public Component {
public:
    static constexpr int Items = 9;

    std::vector<Ref<Rect>> item;         // from the top
    int CurrentIndex = -1;               // which of the shown lines the lowest item in use has
    int CurrentShowCount = 0;            // items in use

    void AddLog(const AutoLog& entry);   // the newest: comes into view
    bool AddLogDirect(const AutoLog& entry);    // wherever it falls; false when no item is free
    bool MoveToBottom();                 // the uppermost item goes below the others, with the next line; false at the end
    bool MoveToTop();                    // the lowest one goes above them, with the line before; false at the start
    void Move(float up);                 // all items, units
    float RoomAbove() const;             // units from the upper border to the first item; below 0 that one is cut off
    float RoomBelow() const;

    void ReSetRectTransformSize(Vec2 size);
    void RecoveryAutoScroll();           // all lines anew, and after the newest again
    void ClearData();
    void SetAllItemDefaultX();           // lines that were slid to the side come back
    float DefaultItemX() const { return Get<Rect>()->size.x / 2; }

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<AutoScrollController>& type);

private:
    void SetTextForItemChild(int index, const AutoLog& entry, Rect& place);
    void ResetTransformSize(Rect& place, float height);
    void Recycle(const AutoLog& next);
};

// Moves the list by hand. From then on it stays where it is, whatever comes.
class ManualScrollController : public Component {
public:
    bool IsManualMove = false;

    void AddLog(const AutoLog& entry) { Get<AutoScrollController>()->AddLogDirect(entry); }
    void ManualMoveItem(float distance);      // units, upwards
    static void Describe(Type<ManualScrollController>& type);
};

// A line under the finger: pulls the list up and down, and itself to the side when it is longer than the list is wide.
class AutoItemController : public Component {
public:
    void OnItemPointDown(const PointerEvent& event) { _curMPPosition = event.position; }
    void OnItemDrag(const PointerEvent& event);
    static void Describe(Type<AutoItemController>& type);

private:
    Vec2 _curMPPosition{0};    // where the finger was, pixels
    void SlideItem(float distance);
    void MoveItem(float distance);
};

// The words of a line, cut off at the border of the list.
class ItemText : public Text {
public:
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<ItemText>& type) { type.Base<Text>(); }
};

}  // namespace console
