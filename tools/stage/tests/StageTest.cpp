#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Random.h"
#include "device/Plugin.h"
#include "sound/AudioSource.h"
#include "stage/Copy.h"
#include "stage/Stage.h"
#include "ui/Input.h"
#include "ui/Widgets.h"
#include "world/World.h"

void ListAllTypes(engine::TypeList& types);

using namespace stage;
using testing::HasSubstr;

namespace {

// Something to play with: a box that a finger can press, drag and turn.
class Toy : public Component, public PointerListener {
public:
    std::string colour;
    int taps = 0, ups = 0;
    float held = 0;    // seconds, the last time
    bool spins = false;
    Ref<Object> friend_;

    void OnFrame() override {
        if (pressed) held += clocks.frame;
        if (input.KeyPressed("escape")) engineLog.Info("back");
        if (input.Pressed()) from = input.Pointer();
        if (input.Released()) engineLog.Info(input.Pointer().y > from.y + 250 ? "swiped up" : "let go");
    }
    void OnPointerDown(const PointerEvent&) override { pressed = true, held = 0; }
    void OnPointerUp(const PointerEvent&) override { pressed = false, ups++; }
    void OnPointerClick(const PointerEvent&) override {
        taps++;
        engineLog.Info(colour + " tapped");
    }
    void OnDrag(const PointerEvent& event) override {
        Ref<Camera> camera = Camera::Main();
        Vec3 at = camera->ToScreen(object->Position());
        if (!spins) return object->SetPosition(camera->ToWorld(Vec3(event.position, at.z)));
        auto angle = [&](Vec2 finger) { return Degrees(std::atan2(finger.x - at.x, finger.y - at.y)); };
        turned += DeltaAngle(angle(event.position - event.delta), angle(event.position)) * 0.9f;    // it slips a little
        object->SetRotation(AngleAxis(-turned, {0, 0, 1}));
    }
    static void Describe(Type<Toy>& type) {
        type.Field("colour", &Toy::colour);
        type.Field("taps", &Toy::taps);
        type.Field("ups", &Toy::ups);
        type.Property("held", [](const Toy& toy) { return int(std::lround(toy.held)); });
        type.Field("spins", &Toy::spins);
        type.Field("friend", &Toy::friend_);
        type.Method<&Toy::Tickle>("Tickle");
    }
    void Tickle() { taps += 10; }

private:
    bool pressed = false;
    Vec2 from{0};
    float turned = 0;
};

// Gets a random number when it is created, unless `loaded` is set.
class Dice : public Component {
public:
    int eyes = 0, loaded = 0;
    void OnCreated() override { eyes = loaded ? loaded : chance.Range(1, 51); }
    static void Describe(Type<Dice>& type) {
        type.Field("eyes", &Dice::eyes);
        type.Field("loaded", &Dice::loaded);
    }
};
Ref<Toy> AddToy(const char* colour, Vec3 at, float size = 1) {
    auto object = Object::Create(colour);
    object->SetPosition(at);
    object->Add<BoxCollider>()->size = Vec3(size);
    auto toy = object->Add<Toy>();
    toy->colour = colour;
    return toy;
}

Ref<Image> AddPicture(const char* name, Object* parent, Vec2 size) {
    auto object = Object::Create(name, parent);
    object->Add<Rect>()->size = size;
    return object->Add<Image>();
}

// A red toy on the left, a green one on the right and a little further away, a button at the top bound to the green one, and a curtain.
struct Room {
    Ref<Toy> red = AddToy("red", {-2, 0, 8}), green = AddToy("green", {2, 0, 8.2f});
    Ref<Object> canvas = Object::Create("canvas");
    Ref<Image> curtain;
    Ref<Button> button;

    Room() {
        auto eye = Object::Create("eye");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        eye->Add<PhysicsRaycaster>();
        Object::Create("events")->Add<EventSystem>();
        red->friend_ = green->object;
        canvas->Add<Canvas>();
        canvas->Add<Rect>();
        auto picture = AddPicture("button", canvas.Get(), {200, 100});
        picture->Get<Rect>()->position = {0, 300};
        button = picture->object->Add<Button>();
        button->click.calls.push_back({green, "Tickle", {}});
        curtain = AddPicture("curtain", canvas.Get(), {3000, 3000});
        curtain->object->SetActive(false);
    }
};

// Plays lines in a room, as a program of its own. "" when all hold.
std::string Play(const char* lines, const std::function<void(Room&)>& prepare = [](Room&) {}) {
    static bool listed = (ListAllTypes(types), types.Add<Toy>(), types.Add<Dice>(), true);
    (void)listed;
    Copy copy([&] {
        engineLog.printing = false;
        std::vector<Line> read = ParsePlay(lines, "room.play");
        Stage stage("room.play", read);
        stage.program.Start();
        Room room;
        prepare(room);
        stage.Play(0, read.size());
    });
    copy.Wait();
    return copy.ErrorOutput();
}

TEST(StageTest, TapsAndHoldsTheNamedObject) {
    EXPECT_EQ(Play("tap Toy[colour=red]\n"
                   "expect value Toy[colour=red].taps 1\n"
                   "expect value Toy[colour=green].taps 0\n"
                   "tap Toy[colour=red].friend\n"          // what the field holds
                   "expect value Toy[colour=green].taps 1\n"
                   "tap Toy.Tickle\n"                      // the button bound to that method
                   "expect value Toy[colour=green].taps 11\n"
                   "hold Toy[colour=red] 2\n"
                   "expect value Toy[colour=red].held 2\n"), "");
}

TEST(StageTest, DragsToTheTargetDespiteASecondFinger) {
    EXPECT_EQ(Play("second finger 0.62 0.5\n"               // on the green one
                   "drag Toy[colour=red] to 0.5 0.2 to 0.2 0.8 in 1\n"
                   "expect value Toy[colour=red].ups 1\n"
                   "expect value Toy[colour=green].ups 1\n"
                   "tap 0.2 0.8\n"
                   "expect value Toy[colour=red].taps 2\n"    // the drag ended on it
                   "drag Toy[colour=red] toward down 0.3 in 0.5\n"
                   "tap 0.2 0.5\n"
                   "expect value Toy[colour=red].taps 4\n"
                   "drag Toy[colour=red] to Toy[colour=green] in 1\n"
                   "tap 0.62 0.5\n"
                   "expect value Toy[colour=red].taps 6\n"), "");
}

TEST(StageTest, DragsTwoObjectsWithTwoFingers) {
    EXPECT_EQ(Play("second finger 0.62 0.5 to 0.62 0.5 to 0.8 0.2 in 2\n"    // the green one
                   "drag Toy[colour=red] to 0.2 0.8 in 1\n"
                   "expect value Toy[colour=red].held 1\n"
                   "expect value Toy[colour=green].held 2\n"
                   "tap 0.2 0.8\n"
                   "expect value Toy[colour=red].taps 2\n"
                   "tap 0.8 0.2\n"
                   "expect value Toy[colour=green].taps 2\n"), "");
}

TEST(StageTest, TurnsADialToAnAngle) {
    EXPECT_EQ(Play("turn Toy[colour=green] to -120 in 1\nexpect said turned\n", [](Room& room) {
        room.green->spins = true;
        room.green->Every(GameSeconds(0.1), [toy = room.green] {
            if (std::abs(DeltaAngle(-toy->object->Euler().z, -120)) < 3) engineLog.Info("turned");
        });
    }), "");
}

TEST(StageTest, WaitsUntilTheTargetIsUncovered) {
    auto opens = [](float seconds) {
        return [seconds](Room& room) {
            room.curtain->object->SetActive(true);
            room.red->After(GameSeconds(seconds), [curtain = room.curtain] { curtain->object->SetActive(false); });
        };
    };
    EXPECT_EQ(Play("wait 0.1\nexpect not seen Toy\ntap Toy[colour=red]\nexpect value Toy[colour=red].taps 1\nexpect seen Toy", opens(3)), "");
    EXPECT_THAT(Play("wait 1\ntap Toy[colour=red]", opens(60)),
                testing::AllOf(HasSubstr("room.play:2: tap Toy[colour=red]"), HasSubstr("it is at 0.3"), HasSubstr("behind curtain")));
}

TEST(StageTest, ExplainsWhyATargetCannotBeTouched) {
    struct { const char* why; std::function<void(Room&)> prepare; } cases[] = {
        {"less than a fingertip", [](Room& room) { room.red->object->SetLocalScale(Vec3(0.5f)); }},
        {"it is out of view", [](Room& room) { room.red->object->SetPosition({-30, 0, 8}); }},
        {"no part of it is in front", [](Room& room) { room.red->object->SetPosition({0, 0, -8}); }},
        {"it is hidden", [](Room& room) { room.red->object->SetActive(false); }},
        {"there is none", [](Room& room) { room.red->object->Destroy(); }},
        {"no finger has any effect", [](Room&) { EventSystem::Current()->SetEnabled(false); }},
    };
    for (const auto& c : cases) EXPECT_THAT(Play("wait 0.1\ntap Toy[colour=red]", c.prepare), HasSubstr(c.why));
    EXPECT_THAT(Play("tap Toy.Tickle", [](Room& room) { room.button->interactable = false; }), HasSubstr("switched off"));
}

TEST(StageTest, RepeatsAGestureUntilItWorks) {
    EXPECT_EQ(Play("tap Toy[colour=red] until value Toy[colour=red].taps 4 within 10\nexpect value Toy[colour=red].taps 4"), "");
    EXPECT_THAT(Play("tap Toy[colour=red] until value Toy[colour=red].taps 9 within 3"), HasSubstr("within 3 s: it is 3"));
}

TEST(StageTest, FindsSoundsAndCallsToThePhone) {
    auto noises = [](Room& room) {
        auto clip = [](const char* name) {
            auto made = std::make_shared<AudioClip>(1, 48000, std::vector<float>(4800));
            made->name = name;
            return made;
        };
        auto source = room.red->object->Add<AudioSource>();
        source->clip = clip("Ring");
        source->PlayDelayed(1);
        room.red->After(RealSeconds(2), [source, clip] { source->PlayOneShot(clip("tick")); });
        room.red->After(RealSeconds(3), [] { plugin.Note("beginPage map"); });
    };
    EXPECT_EQ(Play("wait 0.9\nexpect not heard ring\nuntil heard ring within 0.2\nuntil heard tick within 1.1\n"
                   "until sent beginPage within 1.1", noises), "");
}

TEST(StageTest, PlaysKeysSwipesAndBots) {
    EXPECT_EQ(Play("key back\nexpect said back\nswipe up\nexpect said swiped up\nswipe down\nexpect not said swiped up\n"
                   "bot curious until value Toy[colour=red].taps 2 within 60"), "");
}

TEST(StageTest, SuccessiveQuestionsCheckTheOrder) {
    auto talk = [](Room& room) {
        for (const char* word : {"one", "two", "three"})
            room.red->After(GameSeconds(word[1] == 'n' ? 1 : word[1] == 'w' ? 2 : 3), [word] { engineLog.Info(word); });
    };
    EXPECT_EQ(Play("until said one within 2\nuntil said three within 3\nexpect not said two\nexpect not said one", talk), "");
    EXPECT_THAT(Play("wait 4\nexpect said two\nexpect said one", talk), HasSubstr("room.play:3"));
    EXPECT_EQ(Play("wait 4\ntap Toy[colour=green]\nexpect said green\nexpect not said three", talk), "");    // since the finger line
}

TEST(StageTest, SetsFieldsBeforeTheFirstHook) {
    auto write = [](Room&) {
        resources.folder = std::filesystem::current_path();
        std::filesystem::create_directories("scenes");
        WriteFile("scenes/dice.json", R"({"objects":[{"name":"dice","components":[{"type":"Dice","fields":{}}]}]})");
    };
    EXPECT_EQ(Play("set Dice.loaded 7\nscene dice\nexpect value Dice.eyes 7\nscene dice\nexpect not value Dice.eyes 7", write), "");
    EXPECT_EQ(Play("scene dice where not value Dice.eyes 7\nexpect not value Dice.eyes 7\n"
                   "scene dice where value Dice[eyes=13].loaded 0\nexpect value Dice.eyes 13", write), "");
    EXPECT_THAT(Play("scene dice where value Dice.eyes 2000", write), HasSubstr("none of 400 seeds"));
    EXPECT_THAT(Play("scene dices", write), HasSubstr("there is no scene dices"));
}

TEST(StageTest, FaultsOfTheGameFailThePlay) {
    EXPECT_THAT(Play("wait 2", [](Room& room) { room.red->After(GameSeconds(1), [] { throw FormatException("a broken toy"); }); }),
                HasSubstr("a broken toy"));
}

TEST(StageTest, EachPlaysItsLinesInCopies) {
    EXPECT_EQ(Play("each 0.5 for 2:\n"
                   "    tap Toy[colour=red]\n"
                   "    expect value Toy[colour=red].taps 1\n"
                   "expect value Toy[colour=red].taps 0\n"), "");
    // The value changes after 1.5 s: the copies made later fail, and so does the play.
    EXPECT_THAT(Play("each 1 for 3:\n    expect value Toy[colour=red].taps 0\n",
                     [](Room& room) { room.red->After(GameSeconds(1.5), [toy = room.red] { toy->taps = 7; }); }),
                testing::AllOf(HasSubstr("2 copies failed"), HasSubstr("it is 7"), HasSubstr("after 2.0 s")));
}

TEST(StageTest, RunsNoFramesInTheBackground) {
    EXPECT_EQ(Play("pause\nwait 5\nexpect not said moved\nresume\nuntil said moved within 2",
                   [](Room& room) { room.red->Every(RealSeconds(1), [] { engineLog.Info("moved"); }); }), "");
}

}  // namespace
