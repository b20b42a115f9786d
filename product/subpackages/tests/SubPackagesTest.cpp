/*
 * Checks the list of games from the host app's side. A test ships a list as a resource file,
 * starts the handler or calls it through OMNI, and then reads the phone's preferences with the
 * protocol request that the handler itself uses. The fixture turns the pavilo setting on, without
 * which Initialize would do nothing.
 */
#include "base/Files.h"
#include "bridge/tests/PhoneTest.h"
#include "core/AppSettings.h"
#include "core/QLJson.h"
#include "core/VelmoCfg.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "facade/OMNI.h"
#include "subpackages/SubPackageHandler.h"
#include "subpackages/SubPackagePaths.h"

using namespace quillo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace rooms {
void subpackages(engine::TypeList&);
}

namespace {

class SubPackagesTest : public PhoneTest {
protected:
    static void SetUpTestSuite() { rooms::subpackages(types); }
    SubPackagesTest() {
        resources.folder = folder;
        VelmoCfg::Reload("[app]\npavilo=true");
    }
    void Ship(const std::string& list) {
        std::filesystem::create_directories(folder + "/resources");
        WriteFile(folder + "/resources/PaviloSubPackageData.json", list);
    }
    // Writes to the phone directly, past SubPackageHandler. WriteJson quotes the list, because the
    // preference's value is a text and not a JSON list.
    static void Keep(const std::string& list) {
        OpenProtocol("base/setSharedPreferences", R"(,"value":)" + WriteJson(list));
    }
    // What the host app finds: "name timestamp isOpen".
    static std::vector<std::string> Kept() {
        std::vector<std::string> games;
        Data reply = ParseJson(OpenProtocol("base/getSharedPreferences"));
        // The list is wrapped twice: the Data field holds the JSON form of a string, and that
        // string is the JSON of the list.
        Data list = ParseJson(ParseJson(reply["Data"].Text()).Text());
        for (const Data& game : list.Items())
            games.push_back(game["name"].Text() + " " + game["timestamp"].Text() + " " + game["isOpen"].Text());
        return games;
    }
    static std::string OpenProtocol(const std::string& request, const std::string& more = "") {
        return plugin.Find("com.quillo.qlmodule.system.jni.PlatformSystem")
            .Call<std::string>("openProtocol", "quillo://" + request + R"(?{"key":"child_package_list")" + more + "}");
    }
    static void Start() { SubPackageHandler().Initialize(); }
};

TEST_F(SubPackagesTest, ListFollowsTheShippedGamesAndKeepsPlayTimes) {
    Ship(R"([{"id": "1", "name": "A", "iconPath": "a.png", "subpkgPath": "a"}, {"name": "B", "iconPath": "b.png", "subpkgPath": "b"}])");
    Start();
    // The shipped entries have neither value: InitData sets -1, and EndPlay, called by Initialize,
    // sets 0.
    EXPECT_THAT(Kept(), ElementsAre("A -1 0", "B -1 0"));
    OMNI::SubPkgManager::SetPlayTime("A", "now");
    std::string now = std::to_string(clocks.milliseconds / 1000);
    EXPECT_THAT(Kept(), ElementsAre("A " + now + " 1", "B -1 0"));
    OMNI::SubPkgManager::SetPlayTime("B", "never");
    // Neither the unknown setting "Null" nor the game C, which isn't shipped yet, may change the
    // list: B keeps the 0 from "never".
    OMNI::SubPkgManager::SetPlayTime("B", "Null");
    OMNI::SubPkgManager::SetPlayTime("C", "now");
    OMNI::SubPkgManager::EndPlay();
    EXPECT_THAT(Kept(), ElementsAre("A " + now + " 0", "B 0 0"));

    Ship(R"([{"name": "A", "iconPath": "new.png", "subpkgPath": "new"}, {"name": "C", "iconPath": "c.png"}])");
    // The second start merges into a list that already has full paths and must give the same
    // result, without a doubled folder or a reset time.
    for (int start = 0; start < 2; start++) {
        Start();
        EXPECT_THAT(Kept(), ElementsAre("A " + now + " 0", "C -1 0"));
        EXPECT_EQ(SubPackageHandler::GetData()[0].subpkgPath, phone.DataFolder() + "/new");
        EXPECT_EQ(SubPackageHandler::GetData()[0].iconPath, phone.DataFolder() + "/new.png");
        EXPECT_EQ(SubPackageHandler::GetData()[1].subpkgPath, "");
    }
}

TEST_F(SubPackagesTest, KeepsPlayTimesIfThePhoneReturnsNoList) {
    Ship(R"([{"name": "A"}])");
    // A marker left by an earlier test would make the first round look like a phone that already
    // has a list.
    AppSettings::Current().DeleteKey(SubPackageHandler::SP_KEY);
    auto& answer = ProvidePlatformSystem().requests["base/getSharedPreferences"];
    // In the first round no marker exists, so the handler may write "A -1 0" although the phone
    // fails. In the second the marker is set, so "A 5 1" must survive both Start and EndPlay.
    for (const char* kept : {"A -1 0", "A 5 1"}) {    // on a new phone without a list, then with one
        // Puts a failing answer in place and keeps the real one, which Kept and Keep need
        // afterwards.
        auto told = std::exchange(answer, [](const Data&) -> Data { throw IOException(""); });
        Start();
        OMNI::SubPkgManager::EndPlay();
        answer = told;
        EXPECT_THAT(Kept(), ElementsAre(kept));
        Keep(R"([{"name": "A", "timestamp": "5", "isOpen": "1"}])");
        // Called for its side effect: the phone answers now, so Load sets the marker for the next
        // round.
        SubPackageHandler::GetData();
    }
    Start();
    EXPECT_THAT(Kept(), ElementsAre("A 5 0"));

    // With both lists unreadable, Load still returns true because the phone answered, and EndPlay
    // writes an empty list.
    Keep("[{\"name");
    Ship("no JSON");
    Start();
    EXPECT_THAT(Kept(), IsEmpty()) << "what cannot be read begins anew";
}

TEST_F(SubPackagesTest, RunsOnlyWithTheHostApp) {
    plugin.calls.clear();
    VelmoCfg::Reload("[app]\npavilo=false");
    Start();
    EXPECT_THAT(plugin.calls, IsEmpty());
}

// Is a proper path getter but throws when asked, which leads GetParentFolder through its catch
// block.
struct Broken : ISubPackagePathGetter {
    std::string GetPath() override { throw IOException("no card"); }
    static void Describe(Type<Broken>& type) { type.Base<ISubPackagePathGetter>(); }
};

TEST_F(SubPackagesTest, ConfigurationChoosesTheFolderClass) {
    types.Add<Broken>();
    Ship(R"([{"name": "A", "iconPath": "a.png", "subpkgPath": "a"}])");
    std::string data = phone.DataFolder();
    struct Case {
        const char *channel, *getter;
        std::string folder;
    };
    // The first four cases end at the data folder: no name, an unknown name, a getter that throws,
    // and a registered type that is no getter.
    for (const Case& c : {Case{"A018", "", data}, Case{"A018", "Nobody", data}, Case{"A018", "Broken", data},
                          Case{"A018", "SubPackageHandler", data},
                          Case{"A018", "Quillo.Product.VelmoSubPackageData", VelmoSubPackageData().GetPath()},
                          Case{"A018", "Quillo.Product.SubPackagePathGetterExample", data + "/com.vordex.quillo/3dsubpkg/example"},
                          Case{"A005", "Quillo.Product.SubPackagePathGetterExample", data + "/subpkg"}}) {
        phone.metaData.Set("UMENG_CHANNEL", c.channel);
        VelmoCfg::Reload(std::string("[app]\nsub_package_parent_folder=") + c.getter);
        // GetData reads the setting at each call and writes nothing back, so each case starts from
        // the shipped path "a".
        EXPECT_EQ(SubPackageHandler::GetData().at(0).subpkgPath, c.folder + "/a") << c.getter;
    }
}

}  // namespace
