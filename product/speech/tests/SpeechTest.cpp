/*
 * Plays the phone's side of the speech service and checks what another module hears from it. Calls
 * go out through OMNI::SpeechEval, and the phone's messages come back to a component that hands
 * them to SpeechEval's own handlers. The fixture listens to every event and notes each as a line
 * in `heard`. Events arrive while a frame of the world runs, so a test acts first and then
 * compares what Frame returns.
 */
#include "bridge/tests/PhoneTest.h"
#include "data/Json.h"
#include "facade/OMNI.h"
#include "speech/SpeechEval.h"
#include "ui/Button.h"

using namespace quillo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace rooms { void speech(engine::TypeList&); }

namespace {

// Receives the phone's messages.
class Messages : public Component {
public:
    static void Describe(Type<Messages>& type) {
        for (const auto& [message, hear] : SpeechEval::NativeMessages()) type.Method(message, hear);
    }
};

// Another module, which calls the service by name.
class SpeechTest : public PhoneTest, public Thing {
protected:
    using Speech = OMNI::SpeechEval;
    static void SetUpTestSuite() { rooms::speech(types); }

    // Listens before a test can call Initialize, so that the first "ready" isn't missed. The
    // listeners capture this fixture, while the events are static and outlive it. That is why the
    // destructor must call Destroy, which removes them.
    SpeechTest() {
        messages = Object::Create(MessageObject);
        messages->Add<Messages>();
        Speech::GetReadyEvent()->Add(this, [this] { heard.push_back("ready"); });
        Speech::GetBeginEvent()->Add(this, [this] { heard.push_back("begin"); });
        Speech::GetStopEvent()->Add(this, [this] { heard.push_back("stop"); });
        Speech::GetPlaybackCompleteEvent()->Add(this, [this] { heard.push_back("played"); });
        Speech::GetFrontVADTimeoutEvent()->Add(this, [this] { heard.push_back("silence before"); });
        Speech::GetBackVADTimeoutEvent()->Add(this, [this] { heard.push_back("silence after"); });
        Speech::GetRecordTimeoutEvent()->Add(this, [this] { heard.push_back("too long"); });
        Speech::GetErrorEvent()->Add(this, [this](auto text) { heard.push_back("error " + text); });
        Speech::GetRealtimeEvalEvent()->Add(this, [this](auto text) { heard.push_back("meanwhile " + text); });
        Speech::GetVolumeUpdateEvent()->Add(this, [this](auto text) { heard.push_back("volume " + text); });
        Speech::GetResultEvent()->Add(this, [this](auto text) { heard.push_back(text); });
        Speech::GetResultFileNameEvent()->Add(this, [this](auto text) { heard.push_back("file " + text); });
        Speech::GetEndEvent()->Add(this, [this](int code, auto text) { heard.push_back("end " + std::to_string(code) + text); });
    }
    ~SpeechTest() override {
        // Does nothing if the test has initialised the service already. Otherwise the frame after
        // it lets the ready message arrive.
        Speech::Initialize();    // only what is ready can end
        Frame();
        Speech::Destroy();
        messages->Destroy();
        Frame();
    }
    std::vector<std::string> Frame() {    // returns what was heard in it
        // Forgets earlier lines first, so each result covers one frame: after Start it is "begin"
        // alone.
        heard.clear();
        world.Frame(0.02f);
        return heard;
    }
    Ref<Object> messages;
    std::vector<std::string> heard;
};

TEST_F(SpeechTest, ScoresALineReadAloud) {
    Speech::Initialize();
    EXPECT_FALSE(SpeechEval::IsReady());
    EXPECT_THAT(Frame(), ElementsAre("ready"));
    EXPECT_TRUE(Speech::IsAvaliable());

    // The second reader says four of the six characters, and 4 * 100 / 6 is 66 in whole numbers.
    // The third says nothing and still gets a result, with score 0.
    struct {
        const char *read, *result;
    } readers[] = {{"过马路要看灯", R"({"refText":"过马路要看灯","score":100})"},
                   {"过路看……灯", R"({"refText":"过马路要看灯","score":66})"},
                   {"", R"({"refText":"过马路要看灯","score":0})"}};
    for (const auto& [read, result] : readers) {
        phone.answers["microphone"] = read;
        Speech::Start(int(EvalType::ChineseSentence), "过马路要看灯");
        EXPECT_TRUE(Speech::IsEvaluating());
        EXPECT_THAT(Frame(), ElementsAre("begin"));
        // Stop ends the evaluation at once, but the result comes in the next frame. So when
        // IsEvaluating turns false, the result isn't there yet.
        Speech::Stop();
        EXPECT_FALSE(Speech::IsEvaluating());
        EXPECT_THAT(Frame(), ElementsAre("stop", result, "end 0"));
    }
    // No frame runs between Start and Cancel, so "begin" is heard together with the end. A
    // cancelled line gives no result, and its end has code 1 instead of 0.
    Speech::Start(int(EvalType::EnglishWord), "police");
    Speech::Cancel();
    EXPECT_THAT(Frame(), ElementsAre("begin", "stop", "end 1cancelled"));
    plugin.calls.clear();
    Speech::Stop();
    Speech::Cancel();
    EXPECT_THAT(plugin.calls, IsEmpty()) << "nothing is being read";
    Speech::PlaybackSpeech(nullptr);
    EXPECT_THAT(Frame(), ElementsAre("played"));
}

TEST_F(SpeechTest, AParentMayRefuseTheMicrophone) {
    Speech::Initialize();
    Frame();
    phone.refused = {"android.permission.RECORD_AUDIO"};
    Speech::Start(int(EvalType::EnglishWord), "police");
    EXPECT_THAT(Frame(), ElementsAre("error the microphone may not be used"));
    EXPECT_FALSE(Speech::IsEvaluating());

    std::vector<bool> answers;
    // Both requests of a round put up a question with two buttons, so the buttons found are no,
    // yes, no, yes. The first round clicks 0 and 2, the second 1 and 3. Two answers in a round
    // still give one call, of the later callback.
    for (size_t button : {0, 1}) {    // not now; yes
        Speech::RequestRecordPermission([](bool) { FAIL() << "another one has asked since"; });
        Speech::RequestRecordPermission([&](bool may) { answers.push_back(may); });
        Frame();
        auto buttons = FindAll<Button>();
        for (size_t question : {0, 2}) buttons[question + button]->click.Raise();
        Frame();
    }
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(SpeechTest, EventsArriveUntilDestroy) {
    Speech::Initialize();
    auto tell = [&] {
        // The code is a string in the JSON and reaches listeners as the number 3. The second text
        // can't be parsed, which gives code 999.
        const char* end[] = {R"({"code":"3","msg":"quiet"})", "no JSON"};
        for (const auto& [message, hear] : SpeechEval::NativeMessages())
            plugin.Send(MessageObject, message, message.ends_with("ONEND") ? end[0] : "x");
        plugin.Send(MessageObject, "SOUNDEVALUATION_CALLBACK_ONEND", end[1]);
        return Frame();
    };
    // "ready" comes twice because Initialize's own message was still waiting for a frame when the
    // lambda sent another.
    EXPECT_THAT(tell(), testing::UnorderedElementsAre("ready", "ready", "begin", "stop", "played", "silence before", "silence after",
                                                      "too long", "error x", "meanwhile x", "volume x", "x", "file x",
                                                      "end 3quiet", "end 999应用层返回错误的json信息"));
    Speech::Destroy();
    EXPECT_THAT(tell(), IsEmpty());
}

TEST_F(SpeechTest, ThrowsBeforeItIsReady) {
    // Gives the exception's text, or "" if nothing is thrown; what IsEvaluating returns doesn't
    // matter. The string is static because the exception is gone by the time the caller reads the
    // pointer.
    auto failure = [] {
        try {
            return SpeechEval::IsEvaluating() ? "" : "";
        } catch (const InvalidOperationException& exception) {
            static std::string text;
            return (text = exception.what()).c_str();
        }
    };
    EXPECT_FALSE(Speech::IsAvaliable());
    EXPECT_STREQ(failure(), "必须先初始化SpeechEval!");
    Speech::Initialize();
    EXPECT_STREQ(failure(), "SpeechEval尚未初始化成功!");
    Frame();
    // 7 is outside the four kinds. The service is ready by now, so it is the kind that is refused.
    EXPECT_THROW(SpeechEval::Start(EvalType(7), ""), ArgumentException);
    EXPECT_FALSE(SpeechEval::IsEvaluating());
}

// The service reads its settings by name.
TEST_F(SpeechTest, RequestsCarryWhatTheServiceNeeds) {
    std::vector<std::string> asked, lines;
    PlatformSystem& system = ProvidePlatformSystem();
    for (const char* request : {"soundevaluation/init", "soundevaluation/start"})
        system.requests[request] = [&asked](const Data& given) { return asked.push_back(WriteJson(given)), Data(); };
    int listener = engineLog.Listen([&](const LogLine& line) { lines.push_back(line.text); });
    Speech::Initialize(true, false, 2, "小明", true, 3000, 2000, false, true, 30, 10, 16000, 2, 1);
    engineLog.StopListening(listener);
    // The replaced init request sends no message, so the test itself says that the service is
    // ready.
    plugin.Send(MessageObject, "SOUNDEVALUATION_CALLBACK_ONREADY");
    Frame();
    Speech::Start(3, "你好");
    Speech::Start(0, "hi", 4, true, 0.1f, 1.5f, 2, true, false, true, false, "h ay", true, 1, "https://a/b");
    // Some switches go out as 0 or 1, such as symbol, others as true or false, such as
    // outputPhones. The first request has no phones and no audio URL, and it lacks these fields
    // and enableCompareAudio altogether.
    EXPECT_THAT(asked, ElementsAre(
        R"({"userId":"小明","logEnable":1,"logLevel":2,"isOutputLog":false,"isOpenVad":true,"frontVadTime":3000,"backVadTime":2000,)"
        R"("isOpenVolume":false,"isOpenRealTimeMode":true,"serverTimeout":30,"connectTimeout":10,"sampleRate":16000,"sampleBytes":2,"channel":1})",
        R"({"coreType":"cs","refText":"你好","rank":100,"symbol":0,"precision":1.0,"rateScale":1.0,"typeThres":4,"phdet":0,)"
        R"("feedback":0,"syllable":0,"syldet":0,"outputPhones":false})",
        R"({"coreType":"ew","refText":"hi","rank":4,"symbol":1,"precision":0.1,"rateScale":1.5,"typeThres":2,"phdet":1,)"
        R"("feedback":0,"syllable":1,"syldet":0,"phones":"h ay","outputPhones":true,"std_audio_url":"https://a/b","enableCompareAudio":1})"));
    for (const std::string& line : lines) EXPECT_EQ(line.find("小明"), std::string::npos) << line;
}

TEST_F(SpeechTest, OtherModulesFindEveryOperation) {
    int found = 0;
    OMNI::VisitAll([&](const OmniApi::Target& target) {
        if (target.key.find("SpeechEvalOmniApi") == std::string::npos) return;
        found++;
        EXPECT_TRUE(target.method) << target.key;
    });
    // The number is fixed, so an operation that is added or lost makes the test fail.
    EXPECT_EQ(found, 26);
}

TEST_F(SpeechTest, CallbacksAndKindsAreFoundByName) {
    Speech::Initialize();
    Frame();
    std::vector<bool> answers;
    SpeechEval::RequestRecordPermission([&](bool may) { answers.push_back(may); });
    // Calls the stored callback with false and leaves it in place, so the phone's answer in the
    // next frame calls it again with true. An unknown name is ignored.
    SpeechEvalUtil::NativeCallback("_recordPermissionAction", false);
    SpeechEvalUtil::NativeCallback("_nothing", false);
    Frame();
    EXPECT_THAT(answers, ElementsAre(false, true));
    EXPECT_EQ(SpeechEvalUtil::GetEvalType("es"), EvalType::EnglishSentence);
}

}  // namespace
