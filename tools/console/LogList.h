#pragma once

#include "console/AutoAddLogMessage.h"
#include "ui/Pointer.h"
#include "ui/Text.h"

namespace console {

// The scrolling list of the console. It shows any number of lines in nine items: an item that leaves at one edge returns at the
// other with the next line. The list follows the newest line until a finger scrolls it.
class AutoScrollController : public Component {
public:
    static constexpr int Items = 9;

    std::vector<Ref<Rect>> item;         // from the top
    int CurrentIndex = -1;               // index of the lowest item's line, among those that pass the filter
    int CurrentShowCount = 0;            // items in use

    void AddLog(const AutoLog& entry);   // a new line; scrolls to it
    bool AddLogDirect(const AutoLog& entry);    // without scrolling; false if no item is free
    bool MoveToBottom();                 // moves the top item to the bottom, with the next line; false at the end
    bool MoveToTop();                    // moves the bottom item to the top, with the previous line; false at the start
    void Move(float up);                 // moves all items, canvas units
    float RoomAbove() const;             // space above the first item, canvas units; negative if it is cut off
    float RoomBelow() const;             // the same below the last item

    void ReSetRectTransformSize(Vec2 size);
    void RecoveryAutoScroll();           // fills the list again and follows the newest line
    void ClearData();
    void SetAllItemDefaultX();           // undoes horizontal scrolling
    float DefaultItemX() const { return Get<Rect>()->size.x / 2; }

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(Type<AutoScrollController>& type);

private:
    void SetTextForItemChild(int index, const AutoLog& entry, Rect& place);
    void ResetTransformSize(Rect& place, float height);
    void Recycle(const AutoLog& next);
};

// Scrolls the list by hand. From then on, new lines do not scroll it.
class ManualScrollController : public Component {
public:
    bool IsManualMove = false;

    void AddLog(const AutoLog& entry) { Get<AutoScrollController>()->AddLogDirect(entry); }
    void ManualMoveItem(float distance);      // units, upwards
    static void Describe(Type<ManualScrollController>& type);
};

// A line that a finger can drag: up and down to scroll the list, sideways to read a text that is wider than the list.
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

// The text of a line, clipped to the list.
class ItemText : public Text {
public:
    void Draw(Painter& painter, const Rectangle& area) override;
    static void Describe(Type<ItemText>& type) { type.Base<Text>(); }
};

}  // namespace console
