/*
 * Checks the console's scrolling list by logging numbered lines and reading back the texts that
 * its items show. Open builds the objects by hand, and the engine log feeds the store, which
 * supplies the list. The tests cover following new lines, dragging, sideways scrolling, filters, a
 * destroyed console and a list with too few items.
 */
#include "console/LogProcessController.h"

#include "bridge/tests/PhoneTest.h"

using namespace console;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A console as its template makes it, without the buttons.
class LogListTest : public PhoneTest {
protected:
    LogListTest() { Open(AutoScrollController::Items); }
    ~LogListTest() override { world.Close(); }

    void Open(int items) {
        Ref<Object> root = Object::Create("console");
        root->SetActive(false);    // until all of it is there
        root->Add<Canvas>();
        Ref<Object> window = Object::Create("list", root.Get());
        window->Add<Rect>()->size = {600, 200};
        for (int i = 0; i < items; i++) {
            Ref<Object> item = Object::Create("item", window.Get());
            item->Add<Rect>();
            for (const char* part : {"底", "Text"}) Object::Create(part, item.Get())->Add<Rect>();
            item->Child("底")->Add<Image>();
            item->Add<AutoItemController>();
            Ref<Text> words = item->Child("Text")->Add<ItemText>();
            words->size = 20;
            words->wraps = false;
        }
        window->Add<ManualScrollController>();
        list = window->Add<AutoScrollController>();
        store = root->Add<AutoAddLogMessage>();
        root->SetActive(true);
    }
    // Numbers that can be divided by 10 become errors, which the test of the filters relies on:
    // Log(8, 11) writes one error, "10".
    static void Log(int from, int to) {
        for (int i = from; i <= to; i++) i % 10 ? engineLog.Info(std::to_string(i)) : engineLog.Error(std::to_string(i));
    }
    // The lines in the list, from the top. Also checks that each item begins where the one above it ends.
    std::vector<std::string> Lines() {
        // An item's text has a first line, which is cut off here together with the line break, and
        // one last character, which pop_back removes. What remains is the logged text.
        std::vector<std::string> lines;
        for (int i = 0; i < list->CurrentShowCount; i++) {
            const Rect& item = *list->item[size_t(i)];
            const std::string text = item.object->Child("Text")->Get<Text>()->text;
            lines.push_back(text.substr(text.find('\n') + 1));
            lines.back().pop_back();
            if (i == 0) continue;
            const Rect& above = *list->item[size_t(i) - 1];
            // Positions are centres and y grows upwards, so the top edge of this item has to meet
            // the bottom edge of the one above.
            EXPECT_NEAR(item.position.y + item.size.y / 2, above.position.y - above.size.y / 2, 0.01f);
        }
        return lines;
    }
    // The flag comes first, as when a finger takes hold of the list. It stays set until
    // RecoveryAutoScroll, so later lines don't move the list.
    void Drag(float up) { list->Get<ManualScrollController>()->IsManualMove = true, list->Get<ManualScrollController>()->ManualMoveItem(up); }

    Ref<AutoScrollController> list;
    Ref<AutoAddLogMessage> store;
};

TEST_F(LogListTest, FollowsTheNewestLineUntilAFingerMovesIt) {
    Log(1, 30);
    EXPECT_THAT(Lines(), ElementsAre("22", "23", "24", "25", "26", "27", "28", "29", "30"));
    EXPECT_NEAR(list->RoomBelow(), 0, 0.01f);

    Drag(-700);    // four lines or so are older
    const auto seen = Lines();
    EXPECT_LT(std::stoi(seen.front()), 20);
    Log(31, 33);
    EXPECT_EQ(Lines(), seen);
    // Far more than the list can move: it must stop at the oldest line, and below at the newest.
    Drag(-10000);
    EXPECT_THAT(Lines(), ElementsAre("1", "2", "3", "4", "5", "6", "7", "8", "9"));
    EXPECT_NEAR(list->RoomAbove(), 0, 0.01f);
    Drag(10000);
    EXPECT_EQ(Lines().back(), "33");
    EXPECT_NEAR(list->RoomBelow(), 0, 0.01f);
    // Even at the bottom, the list doesn't follow while it is in manual mode, so 34 stays out of
    // sight.
    Log(34, 34);
    EXPECT_EQ(Lines().back(), "33");

    list->RecoveryAutoScroll();
    Log(35, 35);
    EXPECT_THAT(Lines(), ElementsAre("27", "28", "29", "30", "31", "32", "33", "34", "35"));
}

TEST_F(LogListTest, ATallListIsFilledFromTheTop) {
    list->ReSetRectTransformSize({600, 2000});
    Log(1, 12);
    // Nine of the twelve lines are shown although there is room for more: the number of items
    // limits them, not the height.
    EXPECT_THAT(Lines(), ElementsAre("4", "5", "6", "7", "8", "9", "10", "11", "12"));
    EXPECT_GT(list->RoomBelow(), 0);
}

TEST_F(LogListTest, ALongLineScrollsSideways) {
    engineLog.Info("short");
    engineLog.Info(std::string(100, 'w'));
    // Presses a line, drags it by `delta` and returns how far it is from its normal x. The canvas
    // scale turns `delta` into the units of pointer positions.
    auto slide = [this](int line, Vec2 delta) {
        const Rect& item = *list->item[size_t(line)];
        PointerEvent event;
        item.Get<AutoItemController>()->OnItemPointDown(event);
        event.position = delta * item.object->GetAbove<Canvas>()->Scale();
        item.Get<AutoItemController>()->OnItemDrag(event);
        return item.position.x - list->DefaultItemX();
    };
    // The part of the long text that doesn't fit into the window's width of 600. The line may be
    // dragged this far and 20 further.
    const float hidden = list->item[1]->object->Child("Text")->Get<Rect>()->size.x - 600;
    EXPECT_EQ(slide(0, {-50, 0}), 0);
    EXPECT_NEAR(slide(1, {-50, 3}), -50, 0.01f);
    EXPECT_NEAR(slide(1, {-9999, 3}), -hidden - 20, 0.01f);
    // A vertical movement of 7 leaves the line shifted, but one of 9 puts it back to its normal
    // place.
    EXPECT_LT(slide(1, {0, 7}), 0);
    EXPECT_EQ(slide(1, {0, 9}), 0);
}

TEST_F(LogListTest, FiltersLinesByKind) {
    Log(8, 11);
    store->AddLog("sent", "", AutoLog::Umeng);
    engineLog.Write({"thrown", "", LogType::Exception});
    struct Case {
        console::LogStyle style;
        std::vector<std::string> lines;
    };
    // An exception is not shown under Error, only under None, which shows all kinds.
    for (const Case& each : {Case{LogStyle::Error, {"10"}}, Case{LogStyle::Umeng, {"sent"}},
                             Case{LogStyle::None, {"8", "9", "10", "11", "sent", "thrown"}}}) {
        store->LogStyle = each.style;
        list->RecoveryAutoScroll();
        EXPECT_EQ(Lines(), each.lines);
    }
    // With the filter still set, new lines are filtered as they arrive: of 19, 20 and 21 only the
    // error 20 is added.
    store->LogStyle = LogStyle::Error;
    list->RecoveryAutoScroll();
    Log(19, 21);
    EXPECT_THAT(Lines(), ElementsAre("10", "20"));
}

TEST_F(LogListTest, ADestroyedConsoleReceivesNoLines) {
    store->object->Destroy();
    world.Frame(0.02f);
    Log(1, 2);
    EXPECT_FALSE(AutoAddLogMessage::Instance);
    Open(AutoScrollController::Items);
    Log(3, 4);
    EXPECT_THAT(Lines(), ElementsAre("3", "4"));
}

TEST_F(LogListTest, ReportsTooFewItems) {
    // Listens only now, after the fixture has opened its complete list, so the count belongs to
    // the short list below.
    int errors = 0, listener = engineLog.Listen([&](const LogLine& line) { errors += line.type == LogType::Error; });
    Open(AutoScrollController::Items - 1);
    engineLog.Info("a line");
    list->RecoveryAutoScroll();
    // Reported once, not again for each new line or restart of the scrolling.
    EXPECT_EQ(errors, 1);
    EXPECT_THAT(Lines(), IsEmpty());
    // The listener refers to the local variable `errors`, so it must be gone before the test
    // returns.
    engineLog.StopListening(listener);
}

}  // namespace
