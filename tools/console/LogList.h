#pragma once

#include "console/AutoAddLogMessage.h"
#include "ui/Pointer.h"
#include "ui/Text.h"

namespace console {

// The scrolling list of the log console. It has only nine items, but can show any number of lines: an item that leaves at one
// edge returns at the other with the next line. The list follows the newest line until a finger scrolls it.
class AutoScrollController : public Component {
public:
    static constexpr int Items = 9;

    std::vector<Ref<Rect>> item;         // the items, from the top of the list to the bottom
    int CurrentIndex = -1;               // index of the line in the lowest item; lines that the filter hides don't count
    int CurrentShowCount = 0;            // number of items that show a line

    void AddLog(const AutoLog& entry);   // adds a new line and scrolls to it
    bool AddLogDirect(const AutoLog& entry);    // adds a new line without scrolling; false if no item is free
    bool MoveToBottom();    // moves the top item to the bottom, where it shows the next line; false if no line follows
    bool MoveToTop();    // moves the bottom item to the top, where it shows the previous line; false if no line precedes
    void Move(float up);                 // moves all items up, in canvas units
    float RoomAbove() const;             // space above the first item, canvas units; negative if it is cut off
    float RoomBelow() const;             // space below the last item, canvas units; negative if it is cut off

    void ReSetRectTransformSize(Vec2 size);    // call when the list has a new size
    void RecoveryAutoScroll();           // fills the list again and follows the newest line
    void ClearData();                    // empties the list
    void SetAllItemDefaultX();           // undoes horizontal scrolling
    float DefaultItemX() const { return Get<Rect>()->size.x / 2; }    // x of an item that is not scrolled sideways

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<AutoScrollController>& type);

private:
    void SetTextForItemChild(int index, const AutoLog& entry, Rect& place);
    void ResetTransformSize(Rect& place, float height);
    void Recycle(const AutoLog& next);
};

// Scrolls the list when a finger drags it. From then on, new lines do not scroll it.
class ManualScrollController : public Component {
public:
    bool IsManualMove = false;                // true: a finger has scrolled the list

    void AddLog(const AutoLog& entry) { Get<AutoScrollController>()->AddLogDirect(entry); }
    void ManualMoveItem(float distance);      // moves the lines up by this distance, in canvas units
    static void Describe(Type<ManualScrollController>& type);
};

// An item of the list, which a finger can drag: up and down to scroll the list, sideways to read a text that is wider than the
// list.
class AutoItemController : public Component {
public:
    void OnItemPointDown(const PointerEvent& event) { _curMPPosition = event.position; }
    void OnItemDrag(const PointerEvent& event);
    static void Describe(Type<AutoItemController>& type);

private:
    Vec2 _curMPPosition{0};    // last position of the finger, pixels
    void SlideItem(float distance);
    void MoveItem(float distance);
};

// The text of an item. Only the part inside the list is drawn.
class ItemText : public Text {
public:
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<ItemText>& type) { type.Base<Text>(); }
};

}  // namespace console
