#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <set>

#include "core/AppSettings.h"
#include "device/Phone.h"
#include "facade/OMNI.h"

using namespace quillo;
using testing::IsEmpty;

namespace rooms {
void core(engine::TypeList&);
void facade(engine::TypeList&);
}  // namespace rooms

namespace {

namespace french { struct Name { static void Describe(Type<Name>&) {} }; }
namespace english { struct Name { static void Describe(Type<Name>&) {} }; }

// A module that belongs to an app.
struct Greeter {
    std::string Mood() { return "glad"; }
    static std::string Greet(const std::string& name) { return "Hello, " + name; }
    static void Describe(Type<Greeter>& type) {
        type.FullName("House.Greeter");
        type.Method<&Greeter::Greet>("Greet");
        type.Method<&Greeter::Mood>("Mood");
        type.Method("Greet", [](Any) { return std::string("Hello, whoever you are"); });
        type.Method("Greet", [](TypeArgument kind, Any) { return "Hello, " + kind.value->name; });
        type.Method("Nothing", [](std::string) { return Any(); });
        type.Method("NameOf", [](Ref<Component> who) { return who->object->name; });
        type.Method("TitleOf", [](std::shared_ptr<Asset> what) { return what->name; });
        type.Method("Wait", [](Ref<Component> who, std::function<void()> done) {
            return std::string(who || done ? "long" : "not at all");
        });
        type.Method("Read", [](french::Name) { return std::string("Bonjour"); });
        type.Method("Read", [](english::Name) { return std::string("Hello"); });
        type.Method("Fail", []() -> int { throw InvalidOperationException("asleep"); });
    }
};

class FacadeTest : public testing::Test {
protected:
    inline static const std::string folder = std::filesystem::temp_directory_path() / ("facade-" + std::to_string(getpid()));

    static void SetUpTestSuite() {
        phone.SetFolder(folder);
        types.Module("house");
        types.Add<Greeter>();
        rooms::core(types);
        rooms::facade(types);
    }
    static void TearDownTestSuite() { std::filesystem::remove_all(folder); }
    static Any Call(const char* method, const Values& args = {}, const std::vector<TypeArgument>& generic = {}) {
        OmniApi::Types given;
        for (const Any& arg : args) given.push_back(arg.Type());
        return OmniApi::ReflectInvoke("house", "House.Greeter", method, args, given, generic, "default");
    }
};

TEST_F(FacadeTest, CallsTheFirstFunctionThatTakesTheArguments) {
    EXPECT_EQ(Call("Greet", {std::string("Tavik")}).Text(), "Hello, Tavik");
    EXPECT_EQ(Call("Greet", {3}).Text(), "Hello, whoever you are");
    EXPECT_EQ(Call("Greet", {3}, {TypeArgument::Of<int>()}).Text(), "Hello, int");
    EXPECT_EQ(Call("Greet", {3}).Text(), "Hello, whoever you are") << "the two are kept apart";
    EXPECT_TRUE(Call("Nothing", {std::string()}).IsNull()) << "nothing is an answer, too";
    EXPECT_EQ(Call("Nothing", {3}).Text(), "default") << "no text";
    EXPECT_EQ(Call("Greet").Text(), "default");
    EXPECT_EQ(Call("Fail").Text(), "default");
    EXPECT_EQ(Call("Mood").Text(), "default") << "needs an object";
    EXPECT_EQ(Call("NameOf", {TimerSystem::Ins()}).Text(), "[TimerSystem]") << "a derived class will do";
    auto poem = std::make_shared<TextFile>();
    poem->name = "poem";
    EXPECT_EQ(Call("TitleOf", {poem}).Text(), "poem");
    OmniApi::Types declared{&ValueOf<Ref<Component>>(), &ValueOf<std::function<void()>>()};
    EXPECT_EQ(OmniApi::ReflectInvoke("house", "House.Greeter", "Wait", {Any(), Any()}, declared).Text(), "not at all");
    EXPECT_EQ(Call("Read", {french::Name()}).Text(), "Bonjour");
    EXPECT_EQ(Call("Read", {english::Name()}).Text(), "Hello");
}

// All operations of the framework are found. Those of missing modules return their defaults.
TEST_F(FacadeTest, EveryOperationOfTheFrameworkIsBound) {
    std::set<std::string> missing, names;
    int all = 0;
    OMNI::VisitAll([&](const OmniApi::Target& target) {
        all++;
        names.insert(target.key);
        bool elsewhere = target.key.starts_with("game|") || target.key.find("GoogleBundle") != std::string::npos;
        if (!target.method && !elsewhere) missing.insert(target.key);
    });
    EXPECT_THAT(missing, IsEmpty());
    EXPECT_EQ(size_t(all), names.size()) << "no form stands there twice";

    EXPECT_FALSE(OMNI::Ads::BannerADIsShown());
    EXPECT_EQ(OMNI::Native::GetFreeDiskSpaceInMB(), 0);
    EXPECT_TRUE(OMNI::SelfAD::ShowSelfAD().IsDefault());
    EXPECT_EQ(OMNI::SpeechEval::GetEndEvent(), nullptr);
    OMNI::Native::ShowAppStore("id", "key");
    OMNI::Welcome::StartSplashScreen();
}

TEST_F(FacadeTest, CallsReachTheirServices) {
    EXPECT_EQ(OMNI::Util::BuildPath("a", {"b", "c"}), "a/b/c");
    EXPECT_EQ(OMNI::Util::DateTimeToTimeStampMS(OMNI::Util::DateTimeFromTimestampMS("1700000000999")), "1700000000000");
    EXPECT_EQ(OMNI::Util::DateTimeFromTimestamp("-5"), Date()) << "a failed call gives no date";
    EXPECT_TRUE(OMNI::Tools::IsInHoliday(Date::Of(2026, 10, 1)));
    EXPECT_EQ(OMNI::Global::FromJson("{\"a\": 3}")["a"].AsInt(), 3);
    EXPECT_EQ(OmniApi::ReflectInvoke("ql-velmo", "Quillo.Velmo.GlobalModule", "ToJson", {3}, {&ValueOf<int>()}).Text(), "3");
    EXPECT_EQ(OMNI::Global::FromJson<std::vector<int>>("[1, 2]"), std::vector({1, 2}));

    OMNI::AppSettings::Set("balls", 6);
    EXPECT_EQ(OMNI::AppSettings::Get<int>("balls"), 6);
    EXPECT_EQ(OMNI::AppSettings::Get("balls").Text(), "6");
    EXPECT_EQ(OMNI::AppSettings::Get<int>("bells", 5), 5);
    EXPECT_EQ(OMNI::AppSettings::Get<std::string>("balls"), "") << "of another type";
    EXPECT_EQ(OMNI::AppSettings::GetInt("bells"), 0);
    auto provider = AppSettings::PersistProvider;
    OMNI::AppSettings::ChangePersistantProvider(&InfoOf<Greeter>());
    EXPECT_EQ(AppSettings::PersistProvider, provider) << "it cannot keep settings";

    int calls = 0;
    auto owner = std::make_unique<Thing>();
    auto timer = OMNI::Tools::TimerTimeout(1, [&] { calls++; }, Ref<Thing>(owner.get()));
    EXPECT_TRUE(timer->IsRunning());
    OMNI::Tools::TimerRemove(Ref<Thing>(owner.get()));
    EXPECT_EQ(calls, 0);
}

}  // namespace
