/*
 * Tests the alert, the window animation and the Arabic text component on a simulated phone. Time
 * passes only through world.Frame, so each test steps the frames it needs and then looks at the
 * scale, the buttons or the label. The Arabic tests set phone.language before they add the
 * component, which reads it when it is created.
 */
#include <set>

#include "bridge/tests/PhoneTest.h"
#include "core/BasicEntry.h"
#include "ui/Button.h"
#include "ui/Rect.h"
#include "windows/AlertView.h"
#include "windows/ProductBasicWindow.h"
#include "windows/QuibArabianTextSupport.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

class WindowsTest : public PhoneTest {
protected:
    // The phone and the world outlive a test, so the language is set back and the objects are
    // removed for the next one.
    ~WindowsTest() override {
        phone.language = "zh";
        world.Close();
    }
    static float WidthOf(const std::string& text, const TextStyle& style) { return TextLayout(text, style, {0, 0}).unbroken; }
    // Compares what is seen and not the order in which the letters are stored; places are cut to
    // whole units.
    static std::set<std::pair<int, uint32_t>> Shapes(const TextLayout& layout) {    // each with its place
        std::set<std::pair<int, uint32_t>> shapes;
        for (const TextLayout::Letter& letter : layout.letters) shapes.emplace(int(letter.at.x), letter.glyph.number);
        return shapes;
    }
    // Starts with the alignment and the bestFit that the component must change, and with a width
    // that leaves long texts on one line.
    static Ref<Text> Write(const std::string& text) {
        Ref<Object> object = Object::Create("text");
        object->Add<Rect>()->size = {10000, 100};
        Ref<Text> label = object->Add<Text>();
        label->text = text;
        label->align = TextStyle::Align::UpperLeft;
        label->bestFit = true;
        return label;
    }
};

TEST_F(WindowsTest, ContentScalesAlsoWhenClosedEarly) {
    Ref<Object> panel = Object::Create("window");
    panel->SetActive(false);
    Ref<ProductBasicWindow> window = panel->Add<ProductBasicWindow>();
    window->windowContent = Object::Create("content", panel.Get());
    window->windowContent->SetLocalScale(Vec3(0));
    auto size = [&] { return window->windowContent->LocalScale().x; };
    auto run = [](float seconds) {
        for (float t = 0; t < seconds; t += 0.01f) world.Frame(0.01f);
    };
    window->Open();
    // 0.2 of 0.35 seconds leaves the content between half and full size; the next 0.2 complete it.
    run(0.2f);
    EXPECT_GT(size(), 0.5f);
    EXPECT_LT(size(), 1);
    run(0.2f);
    EXPECT_EQ(size(), 1);
    window->Close();
    run(0.3f);
    EXPECT_FALSE(panel->IsActive());
    // Closes after 0.1 seconds, while the content still grows. The size reaches 0 only if closing
    // stops the opening animation.
    window->Open();
    run(0.1f);
    window->Close();
    run(0.3f);
    EXPECT_EQ(size(), 0);
    EXPECT_FALSE(panel->IsActive());
}

TEST_F(WindowsTest, AnAlertTellsWhichButtonWasPressed) {
    std::vector<int> pressed;
    for (size_t button : {0, 1}) {
        AlertView::ShowAlert("分享", "没有网络", "确定", "取消", [&](int index) { pressed.push_back(index); });
        // Gives the alert a frame to appear before its buttons are searched. They are found in the
        // order of their indexes, OK first.
        world.Frame(0.02f);
        FindAll<Button>()[button]->click.Raise();
        world.Frame(0.02f);
    }
    EXPECT_THAT(pressed, ElementsAre(0, 1));
    // Without a cancel text there is a single button, and pressing it without a callback must do
    // no harm.
    AlertView::ShowAlert("", "没有网络", "确定");
    world.Frame(0.02f);
    ASSERT_EQ(FindAll<Button>().size(), 1u);
    Find<Button>()->click.Raise();
}

TEST_F(WindowsTest, ArabicLineBreaksBeginAtTheFirstWord) {
    phone.language = "ar";
    Ref<Text> label = Write("");
    auto support = label->object->Add<QuibArabianTextSupport>();
    EXPECT_EQ(label->align, TextStyle::Align::UpperRight);
    EXPECT_FALSE(label->wraps || label->bestFit);

    // As it stands on the screen: the sentence begins with D.
    support->autoTextFix = false;
    const std::string sentence = "AAA BBB CCC DDD";
    struct Case {
        std::string text;
        float room;
        const char* shown;
    };
    // The extra 1 is needed because a line exactly as wide as the room is broken again, while the
    // whole text may fill the room exactly.
    float two = WidthOf("CCC DDD", *label) + 1, all = WidthOf(sentence, *label);
    // The order matters: the last case sets an empty text, which must leave "AAABBB" from the case
    // before.
    for (const Case& c : {Case{sentence, all, "AAA BBB CCC DDD"}, Case{sentence, two, "CCC DDD\nAAA BBB"},
                          Case{sentence, 1, "DDD\nCCC\nBBB\nAAA"}, Case{"AAABBB", 1, "AAABBB"}, Case{"", 1, "AAABBB"}}) {
        support->SetText(c.text);
        label->Get<Rect>()->size.x = c.room;
        world.Frame(0.02f);
        EXPECT_EQ(label->text, c.shown);
    }
}

// Plain and already converted texts look the same as when the engine shapes them.
TEST_F(WindowsTest, ArabicLettersAreShapedOnce) {
    phone.language = "ar";
    const std::string plain = "انظر يمينًا ويسارًا قبل أن تعبر الشارع";
    Ref<Text> own = Write(plain), label = Write("");
    // Gives the reference the settings that the component applies to its label, so that the places
    // of the letters can be compared.
    own->bestFit = false;
    own->align = TextStyle::Align::UpperRight;
    auto support = label->object->Add<QuibArabianTextSupport>();
    // The second text is already in display order, and SetText converts it once more; that must
    // not change it.
    for (const std::string& text : {plain, InDisplayOrder(plain)}) {
        support->SetText(text);
        world.Frame(0.02f);
        EXPECT_EQ(Shapes(label->Layout()), Shapes(own->Layout()));
    }
}

TEST_F(WindowsTest, OtherLanguagesAreLeftAlone) {
    phone.language = "en";
    Ref<Text> label = Write("Look left and right");
    auto support = label->object->Add<QuibArabianTextSupport>();
    world.Frame(0.02f);
    // The component destroyed itself when it was created, so the reference is empty after the
    // frame.
    EXPECT_FALSE(support);
    EXPECT_EQ(label->text, "Look left and right");
    EXPECT_EQ(label->align, TextStyle::Align::UpperLeft);
}

}  // namespace
