#include <gmock/gmock.h>

#include <cmath>
#include <cstring>

#include "base/Files.h"
#include "sounds/BuildSound.h"
#include "source/Run.h"
#include "source/Yaml.h"

using namespace content;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

class SoundsTest : public testing::Test {
protected:
    std::string Write(const std::string& name, const std::string& text) {
        WriteFile(folder / name, text);
        return folder / name;
    }
    std::string Voice(const std::string& cells) {
        std::string speakers = Write("speakers.yaml", "cub: { pitch: [190, 450], size: .8, pace: 3.2 }\n");
        std::string file = Write("voices.tsv", "# id\tspeaker\tlongest\ttext\tenglish\tarabic\n" + cells + "\tHello!\tمرحبًا!\n");
        std::string readings = Write("readings.yaml", "银行: 银hang2\n");
        return BuildVoice(file, ReadVoices(file).at(0), folder / "1.voice.ogg", speakers, readings);
    }
    std::vector<float> Decode(const std::string& ogg) {
        WriteFile(folder / "heard.ogg", ogg);
        std::string bytes = ::content::Run({"sox", folder / "heard.ogg", "-t", "f32", "-r", "48000", "-c", "1", "-"});
        std::vector<float> samples(bytes.size() / 4);
        std::memcpy(samples.data(), bytes.data(), samples.size() * 4);
        return samples;
    }
    static double Level(const std::vector<float>& samples) {
        double sum = 1e-12;
        for (float sample : samples) sum += sample * sample;
        return 10 * std::log10(sum / double(samples.size()));
    }
    template <class Build> static void Refuses(Build build, const char* fault) {
        EXPECT_THAT(build, ThrowsMessage<SourceError>(HasSubstr(fault)));
    }
    TemporaryFolder folder;
};

const std::string Head = "X:1\nM:4/4\nL:1/8\nQ:1/4=120\n";

TEST_F(SoundsTest, SpeaksALineReproduciblyAtItsLevel) {
    std::string ogg = Voice("1\tcub\t2.5\t我在银行门口，快来！");
    std::vector<float> samples = Decode(ogg);
    EXPECT_NEAR(Level(samples), -20, 1.5);
    EXPECT_NEAR(double(samples.size()) / 48000, 8 / 3.2, 0.3) << "eight syllables at the cub's pace";
    EXPECT_LE(Decode(Voice("1\tcub\t2\t我在银行门口，快来！")).size(), 96000u) << "faster when there is less time";
    EXPECT_LT(Level({samples.end() - 2800, samples.end()}), -70) << "its tail is silent";
    EXPECT_EQ(ogg, Voice("1\tcub\t2.5\t我在银hang2门口，快来！")) << "as the readings say";
    EXPECT_GE(Decode(Voice("1\tcub\t2.5\t嗯")).size(), 9600u) << "a short word lasts a fifth of a second";
}

TEST_F(SoundsTest, UsesARecordingOnlyIfItFitsTheLine) {
    ::content::Run({"sox", "-n", "-r", "44100", "--comment", "Artist=cub glad ", "--add-comment", "Title=你好！",
                    folder / "1.voice.ogg", "synth", "1", "sine", "500", "vol", "0.05", "pad", "0.5", "0.5"});
    std::vector<float> samples = Decode(Voice("1\tcub glad\t2.5\t你好！"));
    EXPECT_NEAR(double(samples.size()) / 48000, 1 + 0.06, 0.1);
    EXPECT_NEAR(Level({samples.begin() + 4800, samples.begin() + 43200}), -20, 0.5);
    EXPECT_GT(Decode(Voice("1\tcub glad\t2.5\t你好")).size(), 45000u) << "nobody hears a sign";
    EXPECT_LT(Decode(Voice("1\tcub glad\t2.5\t好！")).size(), 40000u) << "the line has changed: spoken by the machine";
    EXPECT_LT(Decode(Voice("1\tcub\t2.5\t你好！")).size(), 40000u) << "another speaker";
    Refuses([&] { Voice("1\tcub glad\t1\t你好！"); }, "voices.tsv:2: takes");
    ::content::Run({"sox", "-n", "--comment", "ARTIST=cub", "--add-comment", "TITLE=Привет!", folder / "2.voice.ogg", "synth", "1"});
    EXPECT_TRUE(IsRecorded({"2", "cub", "Привет"}, folder / "2.voice.ogg"));
    EXPECT_FALSE(IsRecorded({"2", "cub", "Пока!"}, folder / "2.voice.ogg"));
}

TEST_F(SoundsTest, RefusesInvalidLines) {
    struct { const char* line; const char* fault; } cases[] = {
        {"1\tcub\t2.5\tOK，我们出发", "voices.tsv:2: would be read as English"},
        {"1\tcub\t0.5\t你好，我是塔维警官！", "voices.tsv:2: takes"},
        {"1\tbear\t2.5\t你好", "voices.tsv:2: there is no speaker bear"},
        {"1\tcub sleepy\t2.5\t你好", "voices.tsv:2: a speaker is glad or sad"},
        {"1\tcub\t你好", "voices.tsv:2: a line is"}};
    for (const auto& [line, fault] : cases) Refuses([&] { Voice(line); }, fault);
}

TEST_F(SoundsTest, LoopsMusicAfterItsLastBar) {
    std::string notes = "V:1\n%%MIDI program 12\ng2 eg a2 g2 | e2 de c2 z2 |\n";
    std::vector<float> loop = Decode(BuildMusic(Write("loop.abc", Head + "%%loop\nK:C\n" + notes)));
    EXPECT_EQ(loop.size(), 4 * 48000u);
    EXPECT_NEAR(Level(loop), -31, 1.5);
    EXPECT_LT(std::abs(loop.front() - loop.back()), 0.002f);
    std::vector<float> jingle = Decode(BuildMusic(Write("jingle.abc", Head + "K:C\n" + notes)));
    EXPECT_GT(Level(jingle), -28);

    std::vector<float> quiet = Decode(BuildMusic(Write("quiet.abc", Head + "%%level -40\nK:C\n" + notes)));
    EXPECT_NEAR(Level(quiet) - Level(loop), -40 + 31, 1);

    Refuses([&] { BuildMusic(Write("wrong.abc", Head + "K:C\ncegf agec |\n")); }, "the note at 0.8 s is not one of");
    Refuses([&] { BuildMusic(Write("short.abc", Head + "K:C\ncegg agec | c |\nceg%\n")); }, "short.abc:6: ");
}

TEST_F(SoundsTest, MixesLayersAtTheirTimes) {
    std::string layers = "layer synth 0.1 sine C5\nlayer at 0.3 synth 0.1 sine G5   # later\n";
    std::vector<float> twice = Decode(BuildEffect(Write("twice.sound", layers)));
    EXPECT_NEAR(double(twice.size()) / 48000, 0.4 + 0.06, 0.04);
    EXPECT_LT(Level({twice.begin() + 9600, twice.begin() + 12000}), -60);
    EXPECT_NEAR(Level({twice.begin() + 480, twice.begin() + 4320}), -24, 1);
    std::vector<float> loop = Decode(BuildEffect(Write("loop.sound", layers + "effects reverb 20\nloop 0.5\n")));
    ASSERT_EQ(loop.size(), 24000u);
    EXPECT_GT(Level({loop.begin(), loop.begin() + 4800}), -30) << "it begins with a layer, not with a pause";

    std::vector<float> late = Decode(BuildEffect(Write("late.sound", "layer at 0.3 synth 0.1 sine C5\n")));
    EXPECT_NEAR(double(late.size()) / 48000, 0.4 + 0.06, 0.04) << "it begins with its pause";

    std::vector<float> quiet = Decode(BuildEffect(Write("quiet.sound", "layer synth 0.6 sine C5\nlevel -36\n")));
    EXPECT_NEAR(Level({quiet.begin() + 4800, quiet.begin() + 24000}), -36, 1);

    std::string bang = "layer synth 0.1 sine C5\nlayer at 0.1 synth 1 sine C5 vol 0.05\n";
    std::vector<float> sudden = Decode(BuildEffect(Write("bang.sound", bang)));
    EXPECT_NEAR(Level({sudden.begin() + 480, sudden.begin() + 4320}), -18, 0.5) << "it startles nobody";

    Refuses([&] { BuildEffect(Write("bad.sound", "\nlayer sinth 0.1\n")); }, "bad.sound:2: sox");
    Refuses([&] { BuildEffect(Write("empty.sound", "# nothing\n")); }, "needs a layer");
}

}  // namespace
