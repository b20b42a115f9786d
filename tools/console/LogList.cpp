/*
 * Shows the filtered log in a few recycled items and scrolls it. In the list's coordinates y grows
 * upwards, 0 is the top edge and -size.y the bottom edge; an item's position is its centre. New
 * lines come through AddLog, which scrolls to them, or, after a drag, through AddLogDirect, which
 * only fills free items. A drag runs from OnItemDrag to ManualMoveItem, which fetches other lines
 * with MoveToTop and MoveToBottom. The vector must stay sorted from top to bottom, and
 * CurrentIndex must match the last shown item.
 */
#include "console/LogList.h"

#include <fmt/format.h>

#include <algorithm>

#include "ui/Graphic.h"
#include "ui/Painter.h"

namespace console {
namespace {

float Top(const Rect& item) { return item.position.y + item.size.y / 2; }
float Bottom(const Rect& item) { return item.position.y - item.size.y / 2; }
// Uses the item's height, so the size must be set before. A border of -40 and a height of 30 give
// y = -55.
void PutBelow(Rect& item, float border) { item.position.y = border - item.size.y / 2; }

// The list's indexes count in this filtered copy, not in all stored lines.
AutoAddLogMessage::Logs Shown(const Component& list) { return list.object->GetAbove<AutoAddLogMessage>()->GetAllLogs(); }

}  // namespace

// --- The list ---

void AutoScrollController::Describe(Type<AutoScrollController>& type) {
    type.Order(-1);    // ready before AutoAddLogMessage receives its first line
    type.Field("CurrentIndex", &AutoScrollController::CurrentIndex);
    type.Field("CurrentShowCount", &AutoScrollController::CurrentShowCount);
}

void AutoScrollController::OnCreated() {
    // The vector then stays empty, which makes AddLog return at once.
    if (object->ChildCount() < Items) return engineLog.Error("the console's list has too few items: nothing is shown");
    for (const auto& child : object->Children()) item.push_back(child->Get<Rect>());
    ClearData();
}

void AutoScrollController::SetTextForItemChild(int index, const AutoLog& entry, Rect& place) {
    Ref<Text> words = place.object->Child("Text")->Get<Text>();
    words->colour = entry.color;
    words->text = fmt::format("No.{}  {}", index + 1, entry.ToString());
    constexpr float margin = 10;
    Ref<Rect> size = words->Get<Rect>();
    // The preferred size depends on the text, so the text is set first. Its height then becomes
    // the height of the item.
    size->size = words->PreferredSize();
    size->position = {margin + size->size.x / 2, -size->size.y / 2};
    ResetTransformSize(place, size->size.y);
    place.object->Child("底")->Get<Image>()->colour.a = index % 2 ? 0.06f : 0;
}

void AutoScrollController::ResetTransformSize(Rect& place, float height) {
    place.size = {Get<Rect>()->size.x, height};
    place.position.x = DefaultItemX();
}

bool AutoScrollController::AddLogDirect(const AutoLog& entry) {
    if (CurrentShowCount >= int(item.size())) return false;
    Rect& place = *item[size_t(CurrentShowCount)];
    SetTextForItemChild(++CurrentIndex, entry, place);
    PutBelow(place, CurrentShowCount ? Bottom(*item[size_t(CurrentShowCount) - 1]) : 0);
    place.object->SetActive(true);
    CurrentShowCount++;
    return true;
}

// Needs all items in use. The top item takes the next line and moves below the last one; the
// rotation then makes it the last entry of the vector.
void AutoScrollController::Recycle(const AutoLog& next) {
    Rect& place = *item.front();
    SetTextForItemChild(++CurrentIndex, next, place);
    PutBelow(place, Bottom(*item.back()));
    std::ranges::rotate(item, item.begin() + 1);
}

void AutoScrollController::AddLog(const AutoLog& entry) {
    if (item.empty()) return;
    if (!AddLogDirect(entry)) Recycle(entry);
    // If the list is 100 high and the new line ends at -130, RoomBelow is -30 and all items move
    // up by 30. If the line fits, nothing moves.
    Move(std::max(-RoomBelow(), 0.0f));
}

bool AutoScrollController::MoveToBottom() {
    const auto logs = Shown(*this);
    if (CurrentIndex + 1 >= int(logs.size())) return false;
    Recycle(*logs[size_t(CurrentIndex) + 1]);
    return true;
}

bool AutoScrollController::MoveToTop() {
    const int before = CurrentIndex - int(item.size());
    if (before < 0) return false;
    Rect& place = *item.back();
    SetTextForItemChild(before, *Shown(*this).at(size_t(before)), place);
    // The border lies one item height above the first item, so the lower edge of this item meets
    // the first one's top.
    PutBelow(place, Top(*item.front()) + place.size.y);
    std::ranges::rotate(item, item.end() - 1);
    CurrentIndex--;
    return true;
}

void AutoScrollController::Move(float up) {
    for (const auto& each : item) each->position.y += up;
}

float AutoScrollController::RoomAbove() const { return -Top(*item.front()); }
float AutoScrollController::RoomBelow() const { return Get<Rect>()->size.y + Bottom(*item[size_t(CurrentShowCount) - 1]); }

void AutoScrollController::ReSetRectTransformSize(Vec2 size) {
    Ref<Rect> window = Get<Rect>();
    window->size = size;
    window->position = Vec2(-size.x, size.y) / 2.0f;    // in the corner on the right
    RecoveryAutoScroll();
}

// Adds only the last lines: more than there are items could not be seen.
void AutoScrollController::RecoveryAutoScroll() {
    ClearData();
    const auto logs = Shown(*this);
    const size_t first = logs.size() - std::min(logs.size(), item.size());
    // AddLog raises the index before it uses it: with 12 lines and 9 items, first is 3, the index
    // starts at 2 and ends at 11.
    CurrentIndex = int(first) - 1;
    for (size_t i = first; i < logs.size(); i++) AddLog(*logs[i]);
}

void AutoScrollController::ClearData() {
    Get<ManualScrollController>()->IsManualMove = false;
    CurrentShowCount = 0;
    CurrentIndex = -1;
    for (const auto& each : item) each->object->SetActive(false);
}

void AutoScrollController::SetAllItemDefaultX() {
    for (const auto& each : item) each->position.x = DefaultItemX();
}

// Clips the touchable background of the items to the list, so that touches beside the list reach the game.
void AutoScrollController::OnLateFrame() {
    const Vec2 window = Get<Rect>()->size;
    for (const auto& each : item) {
        // In a list 100 high, an item from 10 to -30 gets a background from 0 to -30. For an item
        // wholly outside, top - bottom is negative and the height becomes 0.
        const float top = std::min(Top(*each), 0.0f), bottom = std::max(Bottom(*each), -window.y);
        Ref<Rect> ground = each->object->Child("底")->Get<Rect>();
        ground->position = Vec2(DefaultItemX(), (top + bottom) / 2) - each->position;
        ground->size = {window.x, std::max(top - bottom, 0.0f)};
    }
}

// --- By hand ---

void ManualScrollController::Describe(Type<ManualScrollController>& type) {
    type.Field("IsManualMove", &ManualScrollController::IsManualMove);
}

void ManualScrollController::ManualMoveItem(float distance) {
    AutoScrollController& list = *Get<AutoScrollController>();
    list.Move(distance);
    if (distance > 0) {
        while (list.RoomBelow() > 0 && list.MoveToBottom()) {}
        // Takes back at most this drag. If a short log leaves 40 free and is dragged up by 5,
        // RoomBelow is 45, and the clamp to 5 returns it to its old place instead of pulling it
        // down to the edge.
        list.Move(-std::clamp(list.RoomBelow(), 0.0f, distance));    // the last line stays at the edge
    } else {
        while (list.RoomAbove() > 0 && list.MoveToTop()) {}
        list.Move(std::clamp(list.RoomAbove(), 0.0f, -distance));
    }
}

void AutoItemController::Describe(Type<AutoItemController>& type) {
    type.Method<&AutoItemController::OnItemPointDown>("OnItemPointDown");
    type.Method<&AutoItemController::OnItemDrag>("OnItemDrag");
}

void AutoItemController::OnItemDrag(const PointerEvent& event) {
    // Each event counts from the one before it. OnItemPointDown sets the start, so that a new drag
    // does not jump from where the last one ended.
    const Vec2 from = std::exchange(_curMPPosition, event.position);
    const Vec2 delta = (event.position - from) / object->GetAbove<Canvas>()->Scale();
    if (std::abs(delta.x) > std::abs(delta.y)) SlideItem(delta.x);
    else MoveItem(delta.y);
}

void AutoItemController::SlideItem(float distance) {
    constexpr float margin = 20;
    Ref<Rect> item = Get<Rect>();
    const float rest = object->GetAbove<AutoScrollController>()->DefaultItemX();
    // For a text 400 wide in an item 300 wide, 120 are hidden, so x can go from 150 down to 30. A
    // text of 250 gives a negative number, hence 0, and the item cannot slide.
    const float hidden = std::max(object->Child("Text")->Get<Rect>()->size.x - item->size.x + margin, 0.0f);
    item->position.x = std::clamp(item->position.x + distance, rest - hidden, rest);
}

void AutoItemController::MoveItem(float distance) {
    constexpr float quick = 8;
    // A slow vertical drag keeps the sideways position, so a wide text can still be read while the
    // list moves a little.
    if (std::abs(distance) > quick) object->GetAbove<AutoScrollController>()->SetAllItemDefaultX();
    Ref<ManualScrollController> list = object->GetAbove<ManualScrollController>();
    list->IsManualMove = true;
    list->ManualMoveItem(distance);
}

void ItemText::Draw(Painter& painter, const Rectangle& area) {
    Ref<Rect> window = object->GetAbove<AutoScrollController>()->Get<Rect>();
    const Rectangle inside = window->Area();
    const Vec3 corner = object->ToLocal(window->object->ToWorld({inside.x, inside.y, 0}));
    // The clip area is in the text's own coordinates and moves with the item, so it is worked out
    // at each draw. Width and height are taken over unchanged, which requires that the text has
    // the same scale as the list.
    painter.clip = {corner.x, corner.y, inside.width, inside.height};
    Text::Draw(painter, area);
}

}  // namespace console
