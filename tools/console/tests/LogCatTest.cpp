/*
 * Checks how log lines and commands pass between the engine and the phone, by comparing the calls
 * that the plugin of the fixture has recorded. The fixture turns on debug builds, and Visit then
 * adds a LogCat and runs one frame. A test of release builds must therefore clear the flag before
 * it calls Visit.
 */
#include "console/LogCat.h"

#include "bridge/tests/PhoneTest.h"
#include "core/ThreadHelper.h"

using namespace console;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Offers the same method twice with different arguments, so that the labels and the order of
// commands can be compared.
struct Purse {
    inline static std::vector<int> filled;
    static void Fill(int coins) { filled.push_back(coins); }
    static void Describe(Type<Purse>& type) {
        type.Method<&Purse::Fill>("Fill");
        type.Attribute(MethodEntryAttribute("Fill", "full", {100}));
        type.Attribute(MethodEntryAttribute("Fill", "nearly empty", {1}));
    }
};

class LogCatTest : public PhoneTest {
protected:
    LogCatTest() {
        // The fixture is constructed anew for each test, but the static variable lets the types be
        // registered only once.
        static bool listed = (types.Module("game"), types.Add<MethodEntryAttribute>(), types.Add<Purse>(), true);
        (void)listed;
        phone.debugBuild = true;
    }
    ~LogCatTest() override {
        phone.debugBuild = false;
        world.Close();
    }
    static void Visit() {
        Object::Create("log")->Add<LogCat>();
        world.Frame(0.02f);
    }
};

TEST_F(LogCatTest, SendsEachLineToThePhoneOnceAndInOrder) {
    Visit();
    // A second LogCat must not make each line arrive twice.
    Visit();    // the first scene again
    plugin.calls.clear();
    std::vector<std::string> wanted;
    for (int i = 0; i < 30; i++) {
        const std::string text = "line " + std::to_string(i);
        wanted.push_back("addGameLog " + text + "\n Engine " + (i % 2 ? "3" : "0"));
        auto write = [text, i] { i % 2 ? engineLog.Warning(text) : engineLog.Info(text); };
        if (i % 3) {
            write();
            continue;
        }
        RunOnWorker(write);
        FinishWorkers();
        engineLog.Flush();
    }
    EXPECT_EQ(plugin.calls, wanted);

    plugin.calls.clear();
    engineLog.Write({"boom", "here", LogType::Exception});
    EXPECT_THAT(plugin.calls, ElementsAre("addGameLog boom\nhere Engine 4"));
}

TEST_F(LogCatTest, SendsNothingInReleaseBuilds) {
    phone.debugBuild = false;
    Visit();
    EXPECT_FALSE(Find<LogCat>(true));
    engineLog.Info("unheard");
    EXPECT_THAT(plugin.calls, IsEmpty());
}

TEST_F(LogCatTest, CommandsOfThePhoneRunOnTheMainThread) {
    Object::Create("threads")->Add<ThreadHelper>();
    std::vector<std::string> offered;
    for (const auto& entry : MethodEntryAttribute::MethodEntrys()) offered.push_back(entry.attribute.ToString());
    EXPECT_THAT(offered, ElementsAre("full, 100", "nearly empty, 1"));

    Visit();
    EXPECT_THAT(plugin.calls, ElementsAre(testing::StartsWith("addLogFunction full"), testing::StartsWith("addLogFunction nearly")));

    bool onMain = false;
    LogFuncListener command([&] { onMain = OnMainThread(); });
    // The command has not run when the worker is finished. It runs in the next frame, on the main
    // thread.
    RunOnWorker(command.GetLogFunction());
    FinishWorkers();
    EXPECT_FALSE(onMain);
    world.Frame(0.02f);
    EXPECT_TRUE(onMain);
}

}  // namespace
