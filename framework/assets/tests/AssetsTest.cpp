#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

#include "assets/AssetBundleJson.h"
#include "assets/FileHelper.h"
#include "assets/GoogleBundleExtension.h"
#include "assets/ResourcesManager.h"
#include "assets/SceneConfig.h"
#include "assets/WebFetch.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Threads.h"
#include "core/QLFileUtil.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"
#include "web/tests/WebServer.h"
#include "world/Start.h"

using namespace quillo;
namespace fs = std::filesystem;

namespace {

class AssetsTest : public testing::Test {
protected:
    AssetsTest() : folder((fs::temp_directory_path() / ("assets-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        static bool started = (StartWorld(), true);
        (void)started;
        fs::create_directories(folder);
        resources.folder = folder;
    }
    ~AssetsTest() override {
        FinishWorkers();
        fs::remove_all(folder);
    }
    std::string folder;
};

TEST_F(AssetsTest, MovesAndCopiesFilesWholeOrNotAtAll) {
    std::string a = folder + "/a.txt", b = folder + "/deep/b.txt";
    FileHelper::WriteTextToFile(a, "new");
    FileHelper::WriteTextToFile(b, "old");
    EXPECT_FALSE(FileHelper::RenameFile(a, b, false));
    EXPECT_EQ(ReadFile(b), "old");
    EXPECT_TRUE(FileHelper::RenameFile(a, b, true));
    EXPECT_EQ(ReadFile(b), "new");
    EXPECT_FALSE(fs::exists(a));

    FileHelper::WriteTextToFile(folder + "/deep/b.meta", "x");
    FileHelper::WriteTextToFile(folder + "/deep/.git/c", "x");
    EXPECT_TRUE(FileHelper::CopyDirectoryAllChildren(folder + "/deep", folder + "/copy", {".meta"}, {".git"}));
    EXPECT_EQ(ReadFile(folder + "/copy/b.txt"), "new");
    EXPECT_FALSE(fs::exists(folder + "/copy/b.meta"));
    EXPECT_FALSE(fs::exists(folder + "/copy/.git"));
    EXPECT_FALSE(FileHelper::CopyDirectoryAllChildren(folder + "/nowhere", folder + "/copy"));

    FileHelper::WriteBytesToFile(folder + "/deep/b.txt", "new", 1);
    EXPECT_THROW(FileHelper::WriteBytesToFile(folder + "/deep/b.txt", "new", 4), ArgumentException);
    EXPECT_EQ(ReadFile(folder + "/deep/b.txt"), "n");
    FileHelper::DeleteFile(folder + "/de", "ep");
    EXPECT_FALSE(FileHelper::DeleteFiles(folder, "deep"));
    EXPECT_EQ(FileHelper::GetAllFileSize(folder + "/deep/b.txt"), 0);
    fs::permissions(folder + "/deep/b.txt", fs::perms::owner_read);
    FileHelper::DeleteAllChild(folder + "/deep", FileHelper::ReadOnly);
    EXPECT_THAT(QLFileUtil::GetFilesName(folder + "/deep"), testing::ElementsAre("b.txt"));
    EXPECT_FALSE(fs::exists(folder + "/deep/.git"));

    EXPECT_EQ(FileHelper::AbsoluteToRelativePath("root", "C:\\x\\root\\a\\b"), "a/b");
    EXPECT_EQ(FileHelper::GetPathWithoutExtension("a/b.c/d"), "a/b");
    EXPECT_EQ(FileHelper::GetMd5(folder + "/nowhere"), "");
}

TEST_F(AssetsTest, FindsTheFilesOfLanguagePacks) {
    struct Case {
        const char *name, *file;
    };
    for (const Case& c : {Case{"audio_master/police/$voice/en", "/gbundle#lang_en/audio_master/police/$voice/am_bundle"},
                          Case{"audio_master/$voice/zht", "/gbundle#lang_zh/audio_master/$voice/am_bundle_zht"},
                          Case{"audio_master/$voice/id", "/gbundle#lang_in/audio_master/$voice/am_bundle"},
                          Case{"audio_master/police/voice", ""}, Case{"sound/$a/en", ""}, Case{"audio_master/$a/$b", ""}})
        EXPECT_EQ(GoogleBundleExtension::ConvertPath(c.name), *c.file ? folder + "/streaming" + c.file : "") << c.name;
}

TEST_F(AssetsTest, UsesTheFirstLanguageOnlyIfTheWantedOneIsMissing) {
    struct Helper : IGoogleBundleExtensionHelper {
        int asked = 0;
        std::string GetFirstLangPath(const std::string&) override { return asked++, ""; }
        std::string GetTraditionalChineseFolderName() override { return "zh"; }
    };
    auto helper = std::make_shared<Helper>();
    GoogleBundleExtension::Helper = helper;
    std::string pack = GoogleBundleExtension::ConvertPath("audio_master/$voice/en");
    FileHelper::WriteBytesToFile(pack, BundleArchive::Pack({}));
    EXPECT_TRUE(GoogleBundleExtension::LoadAssetBundleFromPath("audio_master/$voice/en"));
    EXPECT_EQ(helper->asked, 0);
    EXPECT_FALSE(GoogleBundleExtension::LoadAssetBundleFromPath("audio_master/$voice/fr"));
    EXPECT_EQ(helper->asked, 1);
    GoogleBundleExtension::Helper = nullptr;
}

class Fetching : public Component {
public:
    std::vector<std::string> told;
    Routine Fetch(std::string path, float timeout) {
        co_await BetterWWW(
            path, [this](WebRequest& www) { told.push_back(www.Bytes()); },
            [this](WebRequest&) { told.push_back("failed"); }, timeout);
        told.push_back("over");
    }
};

TEST_F(AssetsTest, FetchesFilesAndGivesUpInTime) {
    FileHelper::WriteTextToFile(folder + "/page", "hello");
    Ref<Fetching> fetching = Object::Create("fetching")->Add<Fetching>();
    for (const auto& [path, result] : {std::pair("/page", "hello"), {"/nowhere", "failed"}}) {
        fetching->Start(fetching->Fetch(folder + path, 10));
        FinishWorkers();
        world.Frame(0.1f);
        EXPECT_THAT(std::exchange(fetching->told, {}), testing::ElementsAre(result, "over"));
        ResLoader::Download(*fetching, folder + path, [&](WebRequest& www) { fetching->told.push_back(www.Bytes()); }, {},
                            nullptr, [&] { fetching->told.push_back("failed"); });
        FinishWorkers();
        world.Frame(0.1f);
        EXPECT_THAT(std::exchange(fetching->told, {}), testing::ElementsAre(result));
    }
    EXPECT_EQ(ResLoader::DownloadSync(folder + "/page")->Bytes(), "hello");
    fetching->object->Destroy();

    WebServer server({WebServer::Page("")});
    ResLoader::DownloadSync(server.url, HttpForm());    // an empty form is sent by POST too
    server.Finish();
    EXPECT_THAT(server.requests, testing::ElementsAre(testing::StartsWith("POST / ")));
}

TEST_F(AssetsTest, SilentServersBlockNoWorker) {
    WebServer silent(std::vector<std::string>{});
    auto late = ResLoader::DownloadSync(silent.url, {}, 0.01f);
    EXPECT_TRUE(late->IsDone() && late->Error());
    std::vector<std::shared_ptr<WebRequest>> asked;
    for (int i = 0; i < 4; i++) asked.push_back(WebRequest::Start(silent.url));
    FinishWorkers();
    for (auto& request : asked) EXPECT_FALSE(request->IsDone());
    asked.clear();
    FinishWorkers(true);    // would hang if they went on
}

TEST(DownloadAddresses, KeepSlashesAndEscapeTheRestTwice) {
    for (auto [name, escaped] : {std::pair("a/b", "a/b"), {"é", "%25C3%25A9"}, {"a b", "a%2bb"}, {"50%", "50%2525"}}) {
        EXPECT_EQ(Common::EscapeURL(name), escaped);
        EXPECT_EQ(Common::UnEscapeURL(escaped), name);
    }
    for (const char* root : {"abc", "abc/"}) {
        Common::CalCommonURL(root);
        EXPECT_EQ(Common::CommonUrlName, "/Public/Zorvfile/abc/AssetBundle/Android/");
    }
}

// An application package with two shipped bundles that both hold a.txt, the first without its file, and a scene in a third.
class BundlesTest : public AssetsTest {
protected:
    BundlesTest() {
        phone.SetFolder(folder + "/phone");
        Pack("b_1", {{"assets/a.txt", "from b"}, {"assets/b.txt", "only b"}});
        Pack("needy_1", {{"assets/f.txt", "needs z"}});
        Pack("common_7", {{"assets/c.txt", "shared"}});
        FileHelper::WriteBytesToFile(Common::INITIAL_PATH() + "/../../secret_1",
                                     BundleArchive::Pack({{"assets/e.txt", "secret"}}));
        Pack("scenes/park_1", {{"assets/park.json", R"({"objects": [{"name": "bench"}]})"}});
        Ship(R"({"Version": 3, "AssetBundles": {
            "z": {"AssetBundleName": "z", "Assets": ["assets/a.txt"], "VersionCode": 1, "IsNative": true},
            "b": {"AssetBundleName": "b", "Assets": ["assets/a.txt", "assets/b.txt"], "Dependencies": ["common"], "VersionCode": 1, "IsNative": true},
            "common": {"AssetBundleName": "common", "Assets": ["assets/c.txt"], "VersionCode": 7, "IsNative": true, "IsPermanent": true},
            "needy": {"AssetBundleName": "needy", "Assets": ["assets/f.txt"], "Dependencies": ["z"], "VersionCode": 1, "IsNative": true},
            "lost": {"AssetBundleName": "lost", "Assets": ["assets/d.txt"], "Dependencies": ["z"], "VersionCode": 1},
            "../../secret": {"AssetBundleName": "../../secret", "Assets": ["assets/e.txt"], "VersionCode": 1, "IsNative": true},
            "scenes/park": {"AssetBundleName": "scenes/park", "Scenes": ["Assets/park.json"], "VersionCode": 1, "IsNative": true}},
            "Scenes": {"park": {"SceneLevelName": "park", "ScenePath": "Assets/park.json"}}})");
    }
    ~BundlesTest() override {
        if (auto manager = AssetBundleManager::Ins()) manager->object->Destroy();
        world.Frame(0.1f);
    }
    void Pack(const std::string& file, const std::vector<std::pair<std::string, std::string>>& assets) {
        FileHelper::WriteBytesToFile(Common::GetInitialFileFullName(file), BundleArchive::Pack(assets));
    }
    void Ship(const std::string& manifest) {
        FileHelper::WriteTextToFile(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME), manifest);
    }
    void Frame() {
        FinishWorkers();
        world.Frame(0.1f);
    }
    AssetBundleManager& Launch() {
        AssetBundleManagerInitializer initializer;
        initializer.Initialize();
        for (int i = 0; i < 5 && !initializer.Done(); i++) Frame();
        EXPECT_TRUE(initializer.Done());
        return *AssetBundleManager::Ins();
    }
    static std::string Text(const std::shared_ptr<Asset>& text) { return text ? static_cast<TextFile&>(*text).text : ""; }
};

TEST_F(BundlesTest, LaunchEndsEvenWithABrokenManifest) {
    AssetBundleManager& manager = Launch();
    EXPECT_TRUE(manager.IsReady());
    EXPECT_EQ(manager.Version(), 3);
    EXPECT_NE(manager.GetAssetBundleByName("b"), nullptr);    // stays open
    fs::remove(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
    for (const char* broken :
         {"(missing)", "", "{\"Version\": ", "[1, 2]", "{\"Version\": \"new\"}", "\x1f\x8b\x08 no gzip", "(inaccessible)"}) {
        if (*broken != '(') Ship(broken);
        if (broken == std::string("(inaccessible)")) {
            fs::remove_all(Common::INITIAL_PATH());
            fs::create_symlink(Common::INITIAL_PATH(), Common::INITIAL_PATH());
        }
        EXPECT_TRUE(manager.Relaunch());
        EXPECT_FALSE(manager.Relaunch());    // one at a time
        EXPECT_FALSE(manager.IsExist("b"));
        EXPECT_EQ(manager.GetAssetBundleByName("b"), nullptr);
        Frame();
        EXPECT_EQ(manager.ErrorCode(), emErrorCode::LoadResourcesManiFestFailed) << broken;
        EXPECT_EQ(int(manager.ErrorCode()), 102);
        EXPECT_FALSE(manager.IsReady());
        EXPECT_EQ(ResourcesManager::Load<TextFile>("assets/a.txt"), nullptr);
    }
    fs::remove(Common::INITIAL_PATH());
    constexpr char packed[] = "\x1f\x8b\x08\x00\x00\x00\x00\x00\x02\x03\x7b\xbf\x7b\x7f\x75\x2d"
                              "\x00\x19\x7a\xa8\x8a\x05\x00\x00\x00";    // "{}" after a byte-order mark
    Ship({packed, sizeof packed - 1});
    manager.LaunchSync();
    EXPECT_TRUE(manager.IsReady());
}

TEST_F(BundlesTest, LoadsFromTheFirstBundleThatOpens) {
    AssetBundleManager& manager = Launch();
    EXPECT_THAT(manager.FindAllAssetBundleNameByAsset("assets/a.txt"), testing::ElementsAre("z", "b"));
    EXPECT_EQ(Text(ResourcesManager::Load<TextFile>("Assets/A.txt")), "from b");
    EXPECT_EQ(Text(manager.LoadAsset<TextFile>("assets/f.txt")), "");    // its dependency does not open
    EXPECT_EQ(Text(manager.LoadAsset<TextFile>("assets/e.txt")), "");    // a name that leads out of the folder
    auto request = manager.LoadAssetAsync(InfoOf<TextFile>(), "assets/b.txt");
    FinishWorkers();
    EXPECT_EQ(Text(request->Result()), "only b");

    const std::string own = "Assets/Resources/own.txt";
    FileHelper::WriteTextToFile(folder + "/resources/own.txt", "own");
    EXPECT_EQ(ResourcesManager::Load<TextFile>(own), nullptr);
    auto bundles = std::exchange(ResourcesManager::LoadPattern, std::make_shared<OriginalResourcesLoadPattern>());
    EXPECT_EQ(Text(ResourcesManager::Load<TextFile>(own)), "own");
    EXPECT_EQ(ResourcesManager::Load<TextFile>("assets/a.txt"), nullptr);
    ResourcesManager::LoadPattern = bundles;

    EXPECT_TRUE(manager.IsExist("z"));    // shipped bundles count as present
    EXPECT_FALSE(manager.IsExist("lost"));
    FileHelper::WriteTextToFile(Common::GetFileFullName("lost_1"), "downloaded");
    EXPECT_TRUE(manager.IsExist("lost"));
}

TEST_F(BundlesTest, OnlyPermanentAndKeptBundlesStayOpen) {
    AssetBundleManager& manager = Launch();
    manager.LoadAsset<TextFile>("assets/b.txt");
    for (const char* file : {"b_1", "common_7"}) fs::remove(Common::GetInitialFileFullName(file));
    EXPECT_EQ(manager.GetAssetBundleByName("b"), nullptr);    // it was closed, and its file is missing
    EXPECT_NE(manager.GetAssetBundleByName("common"), nullptr);
    manager.UnloadAssetBundle("common");
    EXPECT_EQ(manager.GetAssetBundleByName("common"), nullptr);

    manager.LoadAsset<TextFile>("assets/b.txt");    // closes the temporary ones
    Pack("common_7", {});
    Pack("b_1", {{"assets/b.txt", "new b"}});
    manager.UnloadAllAssetBundle();
    manager.GetAssetBundleAsyncByName("b");
    Frame();
    Frame();
    EXPECT_EQ(manager.LoadAssetBundleAsync("common"), nullptr);    // already open, as a dependency
    EXPECT_EQ(Text(manager.LoadAsset<TextFile>("assets/b.txt", false)), "new b");
    EXPECT_EQ(manager.LoadAssetBundleAsync("b"), nullptr);    // already open
    manager.UnloadAssetBundleCache();
    EXPECT_NE(manager.LoadAssetBundleAsync("b"), nullptr);
}

TEST_F(BundlesTest, SearchesLanguagePacksOnlyOnAndroid) {
    AssetBundleManager& manager = Launch();
    int refusals = 0;    // of bundles without voices: one for each load, one more for the search in the packs
    int listener = engineLog.Listen([&](const LogLine& line) { refusals += line.text.find("AudioMaster") != std::string::npos; });
    AssetBundleManager::EnableGoogleBundle = true;
    for (auto [player, first] : {std::pair(Phone::Player::Android, 2), {Phone::Player::IOS, 1}}) {
        phone.player = player;
        for (int expected : {first, 1}) {    // at the second load it is open
            manager.LoadAsset<TextFile>("assets/c.txt");
            EXPECT_EQ(std::exchange(refusals, 0), expected);
        }
        manager.UnloadAllAssetBundle();
    }
    AssetBundleManager::EnableGoogleBundle = false;
    phone.player = Phone::Player::Android;
    engineLog.StopListening(listener);
}

TEST_F(BundlesTest, CopiesShippedBundlesIfConfigured) {
    FileHelper::WriteTextToFile(folder + "/resources/velmo.cfg", "[app]\nis_copy_streamingassets_ab=true\n");
    VelmoCfg::Reload();
    Launch();
    for (int i = 0; i < 10; i++) Frame();
    fs::remove(folder + "/resources/velmo.cfg");
    VelmoCfg::Reload();
    for (const char* file : {"b_1", "common_7", "scenes/park_1"})
        EXPECT_TRUE(fs::exists(Common::GetFileFullName(file))) << file;
}

TEST_F(BundlesTest, LoadsScenesFromBundles) {
    Launch();
    std::string came;
    EXPECT_EQ(SceneResourcesManager::LoadSceneAsync("nowhere"), nullptr);
    const std::string bundle = Common::GetInitialFileFullName("scenes/park_1");
    fs::rename(bundle, bundle + "x");
    EXPECT_EQ(SceneResourcesManager::LoadSceneAsync("park"), nullptr);
    fs::rename(bundle + "x", bundle);
    ASSERT_TRUE(SceneResourcesManager::LoadSceneAsync("park", [&](const std::string& name) { came = name; }));
    Frame();
    Frame();
    EXPECT_EQ(scenes.Active(), "park");
    EXPECT_TRUE(Find("bench"));
    EXPECT_EQ(came, "park");
    EXPECT_FALSE(Find("CoroutineExecutor"));
}

TEST(Manifests, KeepTheirOrderAndListDownloads) {
    using Bundle = ResourcesManifestData::AssetBundle;
    AssetBundleDataAsset table;
    table.AssetBundleContents = {Bundle{.AssetBundleName = "shipped", .Assets = {"a"}, .Scenes = {"s"}, .IsNative = true},
                                 Bundle{.AssetBundleName = "big",
                                        .Assets = {"a"},
                                        .Scenes = {"s"},
                                        .VersionCode = 12,
                                        .Size = 90,
                                        .CompressSize = 30,
                                        .IsCompress = true}};
    ResourcesManifest manifest;
    ASSERT_TRUE(manifest.LoadFromDataAsset(&table));
    EXPECT_EQ(manifest.GetAssetBundleNameByScene("s"), "shipped");

    ResourcesPackages packages;
    packages.Data.Packages["town"].AssetsAndBundles["a"];
    packages.Data.Packages["town"].AssetsAndBundles["big"].IsAssetBundle = true;
    packages.Data.Packages["town"].AssetsAndBundles["film"] = {"film.mp4", false, false, emPackAssetType::File, 500};
    std::string file = (fs::temp_directory_path() / ("packages-" + std::to_string(::getpid()))).string();
    ASSERT_TRUE(packages.Save(file));
    ResourcesPackages read;
    ASSERT_TRUE(read.Load(file));
    fs::remove(file);
    EXPECT_THAT(read.FindAssetBundles("town", manifest), testing::ElementsAre("shipped", "big"));
    std::string plan;
    for (const AssetDownloadItem& item : read.FindDownloadFullNames("town", manifest))
        plan += item.Name + " " + std::to_string(item.Size) + "; ";
    EXPECT_EQ(plan, "big_12 30; film.mp4 500; ");
    EXPECT_TRUE(read.FindAssetBundles("nowhere", manifest).empty());
}

TEST(Manifests, SceneLayoutsCanBeSavedAndLoaded) {
    SceneConfig park, read;
    park.Data.SceneObjects = {{.AssetName = "bench", .Position = {1, 2.5f, 3}, .Rotation = {0.5f, 0.1f, 0.2f, 0.3f}}};
    std::string file = SceneConfig::GetSceneConfigPath((fs::temp_directory_path() / std::to_string(::getpid())).string());
    ASSERT_TRUE(park.Save(file));
    ASSERT_TRUE(PlainJsonReader::ReadFromFile(read.Data, file));
    EXPECT_FALSE(PlainJsonReader::ReadFromFile(read.Data, file + "x"));
    EXPECT_FALSE(PlainJsonReader::ReadFromString(read.Data, "[1]"));
    EXPECT_THAT(ReadFile(file), testing::HasSubstr(R"("Position":{"x":1.0,"y":2.5,"z":3.0})"));
    EXPECT_EQ(read.Data.SceneObjects[0].Rotation, park.Data.SceneObjects[0].Rotation);
    fs::remove(file);
    EXPECT_FALSE(read.LoadFromString("[]"));
}

}  // namespace
