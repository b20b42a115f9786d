#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "builder/Builder.h"
#include "data/Json.h"
#include "device/Engine.h"
#include "motion/Animator.h"
#include "sounds/BuildSound.h"
#include "sounds/Recording.h"
#include "source/Run.h"
#include "ui/Widgets.h"
#include "view/Light.h"
#include "view/Renderers.h"
#include "world/Scene.h"

using namespace content;
using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

void ListAllTypes(engine::TypeList& types);

namespace {

class Doorbell : public Component {
public:
    Ref<Animator> door;
    float pause = 0.5f;
    std::string ring, call;
    std::shared_ptr<Template> guest;
    std::vector<Ref<Object>> steps;
    Event<float> rung;

    void OnClick() {}
    void Open(int) {}
    void Swing(float) {}

    static void Describe(Type<Doorbell>& type) {
        type.Needs("door", &Doorbell::door);
        type.Field("pause", &Doorbell::pause);
        type.Field("ring", &Doorbell::ring).Names("sound");
        type.Field("call", &Doorbell::call).Names("trigger", "door");
        type.Field("guest", &Doorbell::guest);
        type.Field("steps", &Doorbell::steps);
        type.Field("rung", &Doorbell::rung);
        type.Method<&Doorbell::OnClick>("OnClick");
        type.Method<&Doorbell::Open>("Open");
        type.Method<&Doorbell::Swing>("Swing");
    }
};

class Bells : public Table {
public:
    std::vector<std::string> rings;
    float loudness = 1;
    static void Describe(Type<Bells>& type) {
        type.Base<Table>();
        type.Field("rings", &Bells::rings).Names("sound");
        type.Field("loudness", &Bells::loudness);
    }
};

// A separate checkout with one room.
class ContentTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        static bool once = (ListAllTypes(types), types.Add<Doorbell>(), types.Add<Bells>(), StartRooms(), true);
        (void)once;
    }

    std::string Put(const std::string& place, const std::string& text, const std::string& room = "town") {
        std::string file = folder / (room + "/content/" + place);
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        WriteFile(file, text);
        return file;
    }
    std::string Scene(const std::string& text) { return Put("scenes/gate.yaml", text); }

    std::vector<std::string> Build() {
        Builder builder(folder / "", folder / "build/data", Cache(folder / "cache"));
        EXPECT_EQ(builder.Build(), builder.faults.empty());
        built = builder.built;
        words = builder.words;
        std::vector<std::string> faults;
        for (const std::string& fault : builder.faults)
            for (const std::string& line : Split(Replace(fault, folder / "town/content/", ""), '\n')) faults.push_back(line);
        return faults;
    }
    Data Read(const std::string& place) { return ParseJson(ReadFile(folder / ("build/data/" + place))); }

    // The objects of the built scene, as the game makes them.
    std::vector<std::unique_ptr<Object>> Make() { return ReadObjects(Read("scenes/gate.json")); }

    static std::string Sound(const std::string& type, int channels, std::vector<std::string> more = {}) {
        std::vector<std::string> command{"sox", "-R", "-n", "-r", "44100", "-c", std::to_string(channels)};
        command.insert(command.end(), more.begin(), more.end());
        TemporaryFolder folder;
        command.insert(command.end(), {"-t", type, folder / "sound", "synth", "1", "pluck", "C5"});
        content::Run(command);
        return ReadFile(folder / "sound");
    }

    TemporaryFolder folder;
    int built = 0;
    std::vector<std::string> words;
};

TEST_F(ContentTest, RemovesUnusedFilesFromTheCache) {
    Cache cache(folder / "cache");
    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::days(90);
    for (const char* key : {"aaOld", "aaUsed"}) cache.Save(key, "built");
    for (const char* name : {"Old", "Used"}) std::filesystem::last_write_time(folder / "cache/aa/" + name, longAgo);
    EXPECT_EQ(cache.Load("aaUsed"), "built");
    cache.Save("aaNew", "built");
    EXPECT_EQ(cache.Load("aaOld"), std::nullopt);
    EXPECT_EQ(cache.Load("aaUsed"), "built");
}

// The first line of each example is a comment with its file name.
TEST_F(ContentTest, BuildsTheExamplesOfItsReadme) {
    std::string page = ReadFile("tools/content/README.md");
    int examples = 0;
    for (size_t at = 0; (at = page.find("```yaml\n# ", at)) != std::string::npos; examples++) {
        size_t text = at + 8, end = page.find("```", text);
        Put(page.substr(text + 2, page.find_first_of(":\n", text) - text - 2), page.substr(text, end - text));
        at = end;
    }
    Put("bundles/audio_master/police/scenesound/dingdong.ogg", Sound("ogg", 1));
    EXPECT_GT(examples, 5);
    ASSERT_THAT(Build(), IsEmpty());

    auto roots = Make();
    std::vector<std::string> names;
    for (const auto& root : roots) names.push_back(root->name);
    EXPECT_THAT(names, ElementsAre("camera", "gate", "bell", "sign", "lantern", "lantern", "last"));
    Ref<Doorbell> bell = roots[2]->Get<Doorbell>();
    EXPECT_EQ(bell->door, roots[1]->Get<Animator>());
    EXPECT_EQ(roots[2]->Child("lamp")->Get<Light>()->sun, Vec3(1, .8f, .5f));
    EXPECT_EQ(roots[2]->Get<Button>()->click.calls.at(0).target, bell);
    EXPECT_FALSE(roots[3]->ActiveSelf());
    EXPECT_FALSE(roots[2]->Child("lamp")->Get<Light>()->Enabled());
    EXPECT_EQ(roots[5]->LocalPosition(), Vec3(2, 0, 1));
    EXPECT_EQ(resources.Load<Bells>("town/bells")->rings, std::vector<std::string>{"dingdong"});
}

TEST_F(ContentTest, FindsObjectsByPath) {
    Put("resources/house.template.yaml", R"(
has: { Doorbell: { steps: [hall, hall/step, /hall/step, ., room/step] } }
in:
  hall: { in: { step: {} }, has: { Animator: {} } }
  room: { in: { deep: { in: { step: {} } } } }
)");
    Scene(R"(
before: {}
first: { use: house, set: { hall/Animator.graph: door } }
second:
  use: house
  set: { hall/Animator.graph: door, Doorbell.steps: [room, before, first/hall, ./deep/step, /first/hall] }
)");
    Put("resources/door.animator.yaml", "states: { shut: {} }");
    ASSERT_THAT(Build(), IsEmpty());
    auto roots = Make();
    auto paths = [&](size_t root) {
        std::vector<std::string> all;
        for (Ref<Object> step : roots[root]->Get<Doorbell>()->steps) {
            std::string path;
            for (const Object* at = step.Get(); at; at = at->Parent()) path = "/" + at->name + path;
            all.push_back(path);
        }
        return all;
    };
    EXPECT_THAT(paths(1), ElementsAre("/first/hall", "/first/hall/step", "/first/hall/step", "/first", "/first/room/deep/step"));
    EXPECT_THAT(paths(2), ElementsAre("/second/room", "/before", "/first/hall", "/second/room/deep/step", "/first/hall"));
    EXPECT_EQ(roots[2]->Get<Doorbell>()->door, roots[2]->Child("hall")->Get<Animator>());    // each template has its own
}

// Each case is the third line of a scene that is otherwise correct.
TEST_F(ContentTest, ReportsMistakesWithTheirLine) {
    Put("resources/door.animator.yaml", "parameters: { open: trigger, wide: bool }\nstates: { shut: {} }");
    Put("resources/open.template.yaml", "has: { Doorbell: {} }");
    Put("resources/bell.template.yaml", "in: { lamp: { has: { Light: {} } } }");
    Put("resources/inn.template.yaml", "in: { door: {} }", "village");
    WriteFile(folder / "rooms.cmake", "\nroom(town)\nroom(village USES town)\n");
    struct { const char *line, *fault; } cases[] = {
        {"bell: { has: { Dorbell: {} } }", "there is no component Dorbell"},
        {"bell: { has: { Doorbell: { paus: 1 } } }", "Doorbell has no field paus"},
        {"bell: { has: { Doorbell: { pause: long } } }", "Doorbell.pause: \"long\" is not a number"},
        {"bell: { has: { Doorbell: { door: /gate } } }", "there is no object gate"},
        {"bell: { has: { Doorbell: { door: other } } }", "/other has no Animator"},
        {"bell: { has: { Doorbell: { door: ./other } } }", "there is no object other in /bell"},
        {"bell: { has: { Doorbell: { door: ~ } } }", "Doorbell needs door"},
        {"bell: { has: { Doorbell: { steps: [/twin] } } }", "2 objects are called twin"},
        {"bell: { has: { Doorbell: { ring: dongding } } }", "there is no sound \"dongding\""},
        {"bell: { has: { Doorbell: { call: wide } } }", "there is no trigger \"wide\" in door"},
        {"bell: { has: { Doorbell: { guest: nobody } } }", "\"nobody\" is not the path of any Template"},
        {"bell: { has: { Doorbell: { guest: open } } }", "cannot be made by itself: it needs Doorbell.door"},
        {"bell: { has: { Doorbell: { rung: OnClick } } }", "is not a call"},
        {"bell: { has: { Doorbell: { rung: Doorbell.OnClock } } }", "Doorbell has no method OnClock"},
        {"bell: { has: { Doorbell: { rung: Doorbell.Open } } }", "Doorbell.Open takes 1 value: "},
        {"bell: { has: { Doorbell: { rung: Doorbell.Open(wide) } } }", "Doorbell.Open: \"wide\" is not a whole number"},
        {"bell: { has: { Animator: {} } }", "Animator needs graph"},
        {"bell: { has: { Text: { text: 1.50 } } }", "put it in quotes"},
        {"bell: { has: { AudioSource: { isPlaying: true } } }", "AudioSource.isPlaying can only be read"},
        {"bell: { att: [0, 0, 0] }", "\"att\" is no key of an object"},
        {"bell: { at: 3 }", "at: \"3\" is not a vector"},
        {"bell: { layer: cellar }", "there is no layer \"cellar\""},
        {"bell: { use: ball }", "there is no template ball"},
        {"bell: { use: inn }", "inn lies in village, which town may not use"},
        {"bell: { use: bell, set: { lump/Light.sun: [1, 1, 1] } }", "there is no object lump in /bell"},
        {"bell: { use: bell, set: { Light.sun: [1, 1, 1] } }", "/bell has no component Light"},    // only its lamp has one
        {"bell: { use: bell, set: { /other: { at: [0, 0, 0] } } }", "set can only change what is below"},
        {"door: {}", "\"door\" is defined twice"},
    };
    for (const auto& one : cases) {
        Scene("door: { has: { Animator: { graph: door } } }\n"
              "other: { in: { a: { in: { twin: {} } }, b: { in: { twin: {} } } } }\n" + std::string(one.line) + "\n");
        EXPECT_THAT(Build(), ElementsAre(testing::AllOf(testing::StartsWith("scenes/gate.yaml:3: "), HasSubstr(one.fault)))) << one.line;
    }
}

TEST_F(ContentTest, ReportsAllMistakesOnce) {
    Put("resources/wrong.template.yaml", "has: { Light: { sun: bright } }");
    Scene("a: { use: wrong }\n");    // no second fault for the mistake in the template
    Put("scenes/other.yaml", "a: { use: none }\nb:\n  has:\n    Light: { sun: 1, sky: 2 }\n  rows: [[0, 0, 0], [1, 0, 0]]\n");
    Put("resources/bells.table.yaml", "type: Bells\nloudness: loud\nrings: [none]\n");
    EXPECT_THAT(Build(), ElementsAre(HasSubstr("bells.table.yaml:2: Bells.loudness"),
                                     HasSubstr("bells.table.yaml:3: Bells.rings: there is no sound"),
                                     HasSubstr("wrong.template.yaml:1: Light.sun"), HasSubstr("other.yaml:1: there is no template none"),
                                     HasSubstr("other.yaml:4: Light.sun"), HasSubstr("other.yaml:4: Light.sky")));
}

TEST_F(ContentTest, RefusesTemplatesThatUseThemselves) {
    Put("resources/egg.template.yaml", "in: { a: { use: hen } }");
    Put("resources/hen.template.yaml", "in: { a: { use: egg } }");
    EXPECT_THAT(Build(), ElementsAre(HasSubstr("it uses itself")));
}

TEST_F(ContentTest, RefusesTwoSourcesWithTheSamePathAndType) {
    const std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' width='4' height='4'/>";
    Put("resources/sign.svg", svg);
    Put("resources/sign.svg", svg, "village");
    EXPECT_THAT(Build(), ElementsAre(testing::AllOf(HasSubstr("sign.svg and "), HasSubstr("both become resources/sign.png"))));

    std::filesystem::remove(folder / "village/content/resources/sign.svg");
    Put("resources/sign.jpg", content::Run({"rsvg-convert"}, svg), "village");
    EXPECT_THAT(Build(), ElementsAre(HasSubstr("both become the Texture sign")));
}

TEST_F(ContentTest, BuildsOnlyWhatHasChanged) {
    Put("resources/leaf.model", "parts: [{ ball: .1 }]");
    Put("resources/tree.model", "parts: [{ use: leaf }]");
    Put("resources/stone.model", "parts: [{ ball: .2 }]");
    Put("resources/grove.template.yaml", "in: { a: { use: tree } }");
    Scene("grove: { use: grove }\nstone: { use: stone }");
    Put("scenes/empty.yaml", "{}");
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(built, 6);
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(built, 0);

    std::string before = ReadFile(folder / "build/data/resources/tree.glb");
    Put("resources/leaf.model", "parts: [{ ball: .3 }]");    // builds the leaf and the tree; the tree's template stays the same
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(built, 2);
    EXPECT_NE(ReadFile(folder / "build/data/resources/tree.glb"), before);

    Put("resources/leaf.model", "parts: [{ ball: .1 }]");    // as before, so it comes from the cache
    std::filesystem::remove(folder / "town/content/resources/stone.model");
    Scene("grove: { use: grove }");
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(built, 1);
    EXPECT_EQ(ReadFile(folder / "build/data/resources/tree.glb"), before);
    EXPECT_FALSE(std::filesystem::exists(folder / "build/data/resources/stone.glb"));
}

TEST_F(ContentTest, LeavesOtherFilesInItsFolderAlone) {
    Put("resources/letter.txt", "hello");
    std::filesystem::create_directories(folder / "build/data/resources");
    WriteFile(folder / "build/data/resources/diary.txt", "mine");
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(ReadFile(folder / "build/data/resources/diary.txt"), "mine");
    EXPECT_EQ(ReadFile(folder / "build/data/resources/letter.txt"), "hello");
}

// A glTF file as other programs write it: without indices, with a matrix, with colours without alpha, and with a material that
// the game doesn't have.
std::string Pyramid(const std::string& piece = "") {
    std::string json = R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],
        "nodes":[{"name":"Top","mesh":0,"matrix":[0,0,-2,0, 0,2,0,0, 2,0,0,0, 1,2,3,1]}],
        "materials":[{"name":"Red","pbrMetallicRoughness":{"baseColorFactor":[1,0,0,1]}}],
        "meshes":[{"primitives":[{"attributes":{"POSITION":0,"COLOR_0":1},"material":0)" + piece + R"(}]}],
        "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},
                     {"bufferView":0,"byteOffset":36,"componentType":5126,"count":3,"type":"VEC3"},
                     {"bufferView":0,"componentType":5125,"count":3,"type":"SCALAR"}],
        "bufferViews":[{"buffer":0,"byteLength":72}],"buffers":[{"byteLength":72}]})";
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const float numbers[] = {0, 1, 0, -1, 0, 0, 1, 0, 0, /* colours */ 1, 1, 1, 1, .5f, .5f, 1, 0, 1};
    auto word = [](size_t value) { return std::string{char(value), char(value >> 8), char(value >> 16), char(value >> 24)}; };
    return "glTF" + word(2) + word(28 + json.size() + sizeof numbers) + word(json.size()) + "JSON" + json + word(sizeof numbers) +
           std::string("BIN\0", 4) + std::string(reinterpret_cast<const char*>(numbers), sizeof numbers);
}

TEST_F(ContentTest, BuildsModelsFromOtherPrograms) {
    Put("resources/pyramid.glb", Pyramid());
    Scene("pyramid: { use: pyramid }");
    ASSERT_THAT(Build(), IsEmpty());
    auto roots = Make();
    Ref<Object> top = roots[0]->Child("Top");
    EXPECT_EQ(top->LocalPosition(), Vec3(-1, 2, 3));
    EXPECT_LT(glm::distance(top->Matrix() * Vec4(0, 0, 1, 1), Vec4(-3, 2, 3, 1)), 1e-5f);
    auto shown = top->Get<MeshRenderer>();
    EXPECT_EQ(shown->MaterialOf(0), nullptr);
    EXPECT_EQ(shown->mesh->colours, std::vector<uint32_t>(3, 0xFF0000FF));
    EXPECT_THAT(shown->mesh->parts, ElementsAre(ElementsAre(0, 2, 1)));

    Put("resources/Red.material.yaml", "shader: glass");    // now the game has this material
    ASSERT_THAT(Build(), IsEmpty());
    EXPECT_EQ(Make()[0]->Child("Top")->Get<MeshRenderer>()->MaterialOf(0)->shader, "glass");
}

TEST_F(ContentTest, RefusesFilesThatTheGameCannotRead) {
    auto half = [](const std::string& whole) { return whole.substr(0, whole.size() / 2); };
    auto picture = [](const char* width) {
        return content::Run({"rsvg-convert"},
                            fmt::format("<svg xmlns='http://www.w3.org/2000/svg' width='{}' height='9'/>", width));
    };
    const std::string noise = Sound("f32", 1).substr(0, 9999);
    const std::string wave = R"(}]}],"animations":[{"name":"wave","samplers":[{"input":0,"output":1}],"channels":[{"sampler":0}]}],"x":[{"y":[{)";
    const std::string advice = "<ArrayOfCountryTextData>\n<CountryTextData><caseTypeText>\n<CaseTypeText>";
    const struct { const char* name; std::string bytes; const char* fault; } cases[] = {
        {"advice.xml", advice + "<caseType>Robb</caseType></CaseTypeText></caseTypeText></CountryTextData></ArrayOfCountryTextData>",
         "xml:3: \"Robb\" is not a CaseType"},
        {"cut.glb", half(Pyramid()), "ends too early"},
        {"cut.mp3", half(Sound("mp3", 1, {"-C", "-4.2"})), "it is cut off"},
        {"cut.ogg", half(Sound("ogg", 1)), "it is damaged, or no OGG"},
        {"cut.png", half(picture("900")), "neither PNG nor JPEG"},
        {"cut.wav", half(Sound("wav", 1)), "it is cut off"},
        {"empty.ogg", "", "it is damaged, or no OGG"},
        {"flowed.svg", "<svg><flowRoot><flowPara>Police</flowPara></flowRoot></svg>", "flowed text"},
        {"foreign.svg", "<svg><foreignObject>Police</foreignObject></svg>", "flowed text"},
        {"index.glb", Pyramid(",\"indices\":2"), "missing vertex"},
        {"lines.glb", Pyramid(",\"mode\":1"), "export triangles"},
        {"linked.svg", "<svg><image width='9' href='photo.png'/></svg>", "links to photo.png"},
        {"loop.glb", Replace(Pyramid(), R"("name":"Top","mesh":0)", R"("children":[0]       )"), "do not form a tree"},
        {"noise.mp3", noise, "it is damaged, or no OGG"},
        {"noise.png", noise, "neither PNG nor JPEG"},
        {"shape.glb", Pyramid(R"(}],"weights":[1],"extras":[{)"), "a shape key changes"},
        {"six.ogg", Sound("ogg", 6), "one or two channels"},
        {"song.flac", Sound("flac", 1), "the game can't read it"},
        {"song.m4a", "", "the game can't read it"},
        {"sparse.glb", Replace(Pyramid(), "},\n            ", ",\"sparse\":{}},\n"), "sparse accessor"},
        {"tree.obj", "v 0 0 0", "the game can't read it"},
        {"unclosed.xml", advice, "xml:3: "},
        {"wave.glb", Replace(Pyramid(wave), "},\n            ", ",\"sparse\":{}},\n"), "the clip wave has a sparse accessor"},
        {"wide.png", picture("5000"), "larger than 4096 pixels"},
    };
    std::vector<testing::Matcher<std::string>> faults;
    for (const auto& [name, bytes, fault] : cases) {
        Put(fmt::format("resources/{}", name), bytes);
        faults.push_back(testing::AllOf(testing::StartsWith(fmt::format("resources/{}:", name)), HasSubstr(fault)));
    }
    EXPECT_THAT(Build(), testing::ElementsAreArray(faults));
}

TEST_F(ContentTest, SetsTheLevelOfEachKindOfSound) {
    const struct { const char *place, *type; double level; std::vector<std::string> how = {}; } cases[] = {
        {"bundles/audio_master/police/bgm/song", "ogg", -31},
        {"bundles/audio_master/police/scenesound/gong", "mp3", -24, {"-C", "-4.2"}},
        {"bundles/audio_master/police/scenesound/ring", "wav", -24},
        {"bundles/audio_master/police/voice/hello", "ogg", -20, {"--comment", "ARTIST=cub"}},
    };
    for (const auto& [place, type, level, how] : cases)    // the MP3 does not tell its length
        Put(fmt::format("{}.{}", place, type), Replace(Sound(type, 2, how), "Xing", "none"));
    ASSERT_THAT(Build(), IsEmpty());
    for (const auto& [place, type, level, how] : cases) {
        auto sound = Recording::Read(folder / fmt::format("build/data/{}.ogg", place), 2);
        EXPECT_NEAR(sound.Level(), level, 1) << place;
        EXPECT_NEAR(sound.Seconds(), 1, 0.1) << place;
    }
    EXPECT_EQ(CommentsOf(folder / "build/data/bundles/audio_master/police/voice/hello.ogg").speaker, "cub");
}

TEST_F(ContentTest, ReportsRecordingsThatDoNotFit) {
    Put("resources/speakers.yaml", "cub: { pitch: [190, 450] }");
    Put("resources/readings.yaml", "{}");
    const std::string table = "1\tcub\t2.5\t你好！\tHello!\tمرحبًا!\n";
    for (const char* folder : {"bare", "other", "stray", "wave"}) Put(fmt::format("resources/{}/voices.tsv", folder), table);
    Put("resources/bare/1.voice.ogg", Sound("ogg", 1));
    Put("resources/other/1.voice.ogg", Sound("ogg", 1, {"--comment", "ARTIST=cub", "--add-comment", "TITLE=再见！"}));
    Put("resources/stray/l.voice.ogg", Sound("ogg", 1));
    Put("resources/wave/1.voice.wav", Sound("wav", 1));
    for (int build = 0; build < 2; build++) {    // the second one from the cache
        EXPECT_THAT(Build(), ElementsAre(HasSubstr("1.voice.ogg needs the comments ARTIST=cub and TITLE=你好！"),
                                         HasSubstr("there is no line for l.voice.ogg"),
                                         HasSubstr("1.voice.wav has to be an OGG file")));
        EXPECT_THAT(words, ElementsAre(HasSubstr("other/1.voice.ogg is not used: its comments say cub \"再见！\"")));
    }
}

}  // namespace
