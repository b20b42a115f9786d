/*
 * Tests package downloads end to end: a PackageDownloader works against a local FileServer, and
 * the checks compare files on disk, the requests received and the states passed through. Ship
 * writes the manifests and fills the server, then Run starts a download and steps frames until it
 * ends. Transfers go on in workers while results are taken up in frames, so tests that bypass Run
 * call world.Frame or FinishWorkers themselves. Further tests cover signed addresses, the choice
 * of a domain, URL checks and saved lists. Clock, phone and settings are globals that the fixture
 * sets up again for the next test.
 */
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <set>

#include "assets/AssetBundleManager.h"
#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Random.h"
#include "core/QLJson.h"
#include "core/VelmoCfg.h"
#include "device/Phone.h"
#include "downloads/Compress.h"
#include "downloads/DomainManager.h"
#include "downloads/DownloadCache.h"
#include "downloads/KeyValueList.h"
#include "downloads/PackageJson.h"
#include "downloads/QuilloSigner.h"
#include "downloads/tests/FileServer.h"
#include "downloads/tests/SmallDisk.h"
#include "world/Start.h"

using namespace quillo;
namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::HasSubstr;
using State = PackageDownloader::emState;

namespace {

// An app with an empty download folder, and a server that has what the app lacks.
class PackagesTest : public testing::Test {
protected:
    // The process id keeps test programs that run side by side out of each other's folder.
    PackagesTest() : folder((fs::temp_directory_path() / ("packages-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        // The static starts the world once per process, however many tests run in it. KeyValueList
        // is registered because the template written below names it as a component type.
        static bool started = (StartWorld(), types.Add<KeyValueList>(), true);
        (void)started;
        // A test may leave the clock scaled or the network off, as EndsWithTheReasonOfTheFailure
        // does, so both are set back here.
        clocks = {};
        phone.SetFolder(folder + "/phone");
        phone.network = Phone::Network::Local;
        resources.folder = folder;
        Platform::Init();
        // The addresses contain the url of this test's own server, so the file is written anew for
        // each test and has to be there before Reload.
        FileHelper::WriteTextToFile(folder + "/resources/velmo.cfg",
                                    "[app]\nroot_download_name=police\napp_server=" + server.url + "app\nbackup_domain_server=" + server.url +
                                        "backup\nresource_list_server=" + server.url + "list\n");
        VelmoCfg::Reload();
        FileHelper::WriteTextToFile(folder + "/resources/RequestDownload.template.json", R"({"objects": [{"name": "keys",
            "components": [{"type": "KeyValueList", "fields": {"items": [{"key": "accessKey", "value": "id"}, {"key": "secretKey", "value": "secret"}]}}]}]})");
        // This answer makes "signed/" the folder of the bundles, which is why the paths from
        // Served begin with it.
        server.Put("app/api.php/v3/get_file_url", {.bytes = R"({"data": [{"url": "signed/"}]})"});
        listener = engineLog.Listen([this](const LogLine& line) { log += line.text + "\n"; });
    }
    ~PackagesTest() override {
        // The listener appends to a member of this fixture, so it is taken off before anything is
        // torn down.
        engineLog.StopListening(listener);
        if (downloader) downloader->object->Destroy();
        if (auto manager = AssetBundleManager::Ins()) manager->object->Destroy();
        if (auto manager = DomainManager::Ins()) manager->object->Destroy();
        world.Frame(0.1f);
        // Workers may still be writing below the folder, so they have to finish before it is
        // removed.
        FinishWorkers(true);
        fs::remove_all(folder);
        VelmoCfg::Reload();
    }

    // Length and letters both depend on i, so a bundle stored in place of another shows up in a
    // comparison: bundle 0 holds 80000 letters, bundle 4 holds 84000.
    static std::string Content(int i) { return BundleArchive::Pack({{"text", Lines(80000 + 1000 * i, i)}}); }
    static std::string Lines(int count, int seed) {    // can be packed to about a third
        // The same seed gives the same text again, so tests rebuild the expected bytes instead of
        // keeping them.
        Random random{uint32_t(seed)};
        std::string text;
        for (int i = 0; i < count; i++) text += "abcdefgh"[random.Next() % 8];
        return text;
    }
    // Goes through a scratch file: CompressFile leaves "a.7z" next to "a", and that is read back.
    // The next call uses the same two names, so the returned string is the copy to keep.
    std::string Packed(const std::string& bytes) {
        WriteFile(folder + "/a", bytes);
        EXPECT_TRUE(Compress::CompressFile(folder + "/a"));
        return ReadFile(folder + "/a.7z");
    }

    // Creates the package "town" with so many bundles, every third one packed, and puts them on the server.
    void Ship(int count) {
        // With a count of 10, bundles 2, 5 and 8 are packed. Size and Md5 describe the unpacked
        // bytes and CompressSize the packed ones; it stays 0 for a bundle that is sent plain.
        for (int i = 0; i < count; i++) {
            std::string name = "town/b" + std::to_string(i), bytes = Content(i), packed = i % 3 == 2 ? Packed(bytes) : "";
            auto& bundle = manifest.Data.AssetBundles[name];
            bundle = {.AssetBundleName = name, .VersionCode = i, .Size = int64_t(bytes.size()), .CompressSize = int64_t(packed.size()),
                      .IsCompress = !packed.empty(), .Md5 = Md5(bytes)};
            packages.Data.Packages["town"].AssetsAndBundles[name].IsAssetBundle = true;
            server.Put(Served(i), {.bytes = packed.empty() ? bytes : packed});
        }
        // Both lists are saved before AssetBundleManager launches, as nothing here hands them to
        // it directly.
        manifest.Save(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
        packages.Save(Common::GetInitialFileFullName(Common::RESOURCES_PACKAGE_FILE_NAME));
        Object::Create("bundles")->Add<AssetBundleManager>()->LaunchSync();
        Common::CalCommonURL("police");
        downloader = Object::Create("downloader")->Add<PackageDownloader>();
    }
    // The number appears twice because the version equals i: bundle 2 is served as
    // "signed/town/b2_2.7z" and lies on disk as "town/b2_2" once unpacked.
    static std::string Served(int i) { return fmt::format("signed/town/b{0}_{0}{1}", i, i % 3 == 2 ? ".7z" : ""); }
    static std::string OnDisk(int i) {
        std::string file = Common::GetFileFullName(fmt::format("town/b{0}_{0}", i));
        return fs::exists(file) ? ReadFile(file) : "(none)";
    }
    // Runs a download until it is done or `enough` returns true; returns its states and error.
    std::string Run(const std::function<bool()>& enough = nullptr) {
        std::string states;
        State last = State::None;
        float progress = 0;
        bool starts = downloader->StartDownload({server.url}, {"town"}, [&](PackageDownloader& now) {
            // The exchange stores the new state and yields the old one, so a state is written down
            // once however often it is reported. Progress must not fall; the floor returns to 0
            // only after the first report of a new state, so that report is still measured against
            // the state before.
            bool same = std::exchange(last, now.CurrentState()) == now.CurrentState();
            if (!same) states += InfoOf<State>().NameOf(int64_t(last)) + " ";
            EXPECT_GE(now.CurrentStateCompleteValue(), progress);
            progress = same ? now.CurrentStateCompleteValue() : 0;
        });
        if (!starts) return "it does not start";
        // While a run is going on, a second start has to be refused.
        EXPECT_FALSE(downloader->StartDownload({server.url}, {"town"}));
        // There are at most 10000 passes of a millisecond or more, so a download that hangs ends
        // in a wrong result after some ten seconds instead of blocking the tests.
        for (int i = 0; i < 10000 && !downloader->IsDone() && !(enough && enough()); i++) {
            usleep(1000);
            world.Frame(0.001f);
        }
        downloader->RemoveAction();    // or they would listen to the next run too
        return states + InfoOf<emErrorCode>().NameOf(int64_t(downloader->ErrorCode()));
    }

    std::string folder, log;
    FileServer server;
    ResourcesManifest manifest;
    ResourcesPackages packages;
    Ref<PackageDownloader> downloader;
    int listener;
};

TEST_F(PackagesTest, CompletesAPackageAfterTheProgramWasKilled) {
    Ship(10);
    const std::vector<int> halves = {3, 4, 7};    // as many as are downloaded at a time
    for (int i : halves) server.Put(Served(i), {.bytes = Content(i), .stops = 40000});
    // The child dies by SIGKILL, so no destructor tidies up and the disk is left as after a real
    // kill. The parent has downloaded nothing yet; it finds the child's files because both use the
    // folder chosen before the fork.
    pid_t child = fork();
    if (child == 0) {
        Run([&] {
            return std::ranges::all_of(halves, [](int i) {
                // Cutting 7 characters drops "signed/", which leaves "town/b3_3.download" for
                // bundle 3. The partial file must have grown beyond the 40000 bytes of content
                // from which the next run goes on.
                return FileHelper::GetFileSize(Common::GetFileFullName(Served(i).substr(7) + ".download")) > 40000;
            });
        });
        kill(getpid(), SIGKILL);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Makes sure that the child was killed and did not end in some other way, or the rest would
    // prove nothing.
    ASSERT_TRUE(WIFSIGNALED(status));
    // The bundles are now served in full. Bundle 4 gets a different "changed" value from the other
    // two, so its partial file no longer fits what the server has.
    for (int i : halves) server.Put(Served(i), {.bytes = Content(i), .changed = i == 4 ? 77 : 1});

    size_t before = server.Asked().size();
    EXPECT_EQ(Run(), "VerifyURL DownloadAssetBundle Completed None");
    // Parallel downloads ask in no fixed order. In the child, 3, 4 and 7 came to hold the three
    // slots when 0, 1, 2, 5 and 6 were done and 8 and 9 had not begun, so those five are not asked
    // for again. Bundles 3 and 7 are unchanged and go on at byte 40000; bundle 4 has changed and
    // comes whole with the first answer. The leading spaces and the last " " are what splitting at
    // ';' leaves.
    EXPECT_THAT(Split(server.Asked().substr(before), ';'),
                testing::UnorderedElementsAre("POST /app/api.php/v3/get_file_url", " GET /signed/town%2fb3_3 if changed",
                                              " GET /signed/town%2fb3_3 bytes=40000-", " GET /signed/town%2fb4_4 if changed",
                                              " GET /signed/town%2fb7_7 if changed", " GET /signed/town%2fb7_7 bytes=40000-",
                                              " GET /signed/town%2fb8_8.7z", " GET /signed/town%2fb9_9", " "));
    for (int i = 0; i < 10; i++) EXPECT_TRUE(OnDisk(i) == Content(i)) << i;
    EXPECT_EQ(downloader->CurrentStateCompleteValue(), downloader->CurrentStateTotalValue());
    // Ten entries for ten bundles: neither partial files nor archives may remain.
    EXPECT_EQ(std::ranges::distance(fs::directory_iterator(Common::PATH() + "/town")), 10) << "something was left over";
    EXPECT_TRUE(downloader->DownloadSuccessfullyBefore({"town"}));

    // Once an icon is wanted, the package does not count as complete until the icon has been
    // fetched too.
    downloader->IsNeedDownIcon = true;
    EXPECT_FALSE(downloader->DownloadSuccessfullyBefore({"town"}));
    QuilloSigner::NowStandbyDomainUrl(server.url);
    server.Put(QuilloSigner::CommonMidUrl() + "town/Icon.png", {.bytes = "icon"});
    for (int i = 0; i < 2; i++) downloader->DownLoadIcon();    // the second one waits for the first
    FinishWorkers(true);
    EXPECT_TRUE(downloader->DownloadSuccessfullyBefore({"town"}));
}

TEST_F(PackagesTest, OneFailureDoesNotStopTheOthers) {
    Ship(9);
    // Breaks off after 100 bytes. Of the four bad bundles this is the one whose partial file is
    // kept.
    server.Put(Served(1), {.bytes = Content(1), .stops = 100, .hangsUp = true});
    server.Put(Served(2), {.bytes = Packed(Content(2)).substr(0, 9000)});           // damaged
    server.Put(Served(5), {.bytes = Packed(std::string(5 << 20, 'x'))});           // far more than the manifest says
    // The text has 88000 letters, just like that of bundle 8, but comes from seed 1. The length
    // gives nothing away, so the Md5 check is switched on for this run.
    server.Put(Served(8), {.bytes = Packed(BundleArchive::Pack({{"text", Lines(88000, 1)}}))});    // another bundle
    HttpAsyDownload::CheckMd5 = true;
    EXPECT_EQ(Run(), "VerifyURL DownloadAssetBundle Failed DownloadAssetBundleFailed");
    // The switch is static and would otherwise stay on for the tests that follow.
    HttpAsyDownload::CheckMd5 = false;
    std::string left;
    // A directory is listed in no particular order, so the set sorts the entries before they are
    // joined. The refused bundles 2, 5 and 8 must leave nothing behind, not even an archive.
    for (const auto& entry : std::set<fs::path>(fs::directory_iterator(Common::PATH() + "/town"), {})) left += entry.filename().string() + " ";
    EXPECT_EQ(left, "b0_0 b1_1.download b3_3 b4_4 b6_6 b7_7 ");
    EXPECT_FALSE(downloader->DownloadSuccessfullyBefore({"town"}));
}

TEST_F(PackagesTest, DownloadsThreeAtATimeAndNoneOutsideTheFolder) {
    using Names = AssetBundleDownloader::Names;
    for (const char* name : {"a", "b", "c", "d", "e"}) server.Put(name, {.bytes = Lines(20000, 1), .pause = 1});
    auto files = std::make_shared<AssetBundleDownloader>(server.url, 3);
    std::atomic<size_t> most = 0;
    // Two names lead out of the folder. The second does so once ".7z" is taken out: "..7z./x.7z"
    // turns into "../x", so checking the name as it was given is not enough.
    Names names = {"a", "../b", "b", "..7z./x.7z", "c", "d", "e"};
    EXPECT_TRUE(files->Start(folder + "/files", names, &manifest, [&](AssetBundleDownloader& now, int64_t) {
        size_t running = 0;
        // Counts the downloads running at the moment of a report. The highest count must be
        // exactly 3, which shows both that the limit holds and that it is used.
        for (const std::string& name : now.ImcompleteDownloads()) running += now.IsDownLoading(name);
        most = std::max<size_t>(most, running);
    }));
    FinishWorkers(true);
    EXPECT_TRUE(files->IsDone());
    EXPECT_EQ(most, 3u);
    EXPECT_EQ(files->ErrorCode(), emErrorCode::DownloadFailed);
    // The two bad names fail by themselves, and the five good ones around them still complete.
    EXPECT_THAT(files->FailedDownloads(), testing::UnorderedElementsAre("../b", "..7z./x.7z"));
    EXPECT_THAT(files->CompleteDownloads(), testing::UnorderedElementsAre("a", "b", "c", "d", "e"));

    EXPECT_FALSE(files->Start(folder, "a", nullptr));
    EXPECT_EQ(files->ErrorCode(), emErrorCode::ParameterError);
    // An empty list is no error: the run starts, is done at once and has not failed.
    EXPECT_TRUE(files->Start(folder, std::vector<AssetDownloadItem>{}));
    EXPECT_TRUE(files->IsDone() && !files->IsFailed());

    server.Put("a", {.bytes = Lines(20000, 1), .stops = 5000});
    // The server stops "a" at 5000 of its 20000 bytes, so it can't be complete when Abort comes.
    // The others may or may not be, which is why the check below asks for "a" among the failures
    // and not for an exact list.
    files->Start(folder + "/files", {{"a", 20000}, {"b", 20000}, {"c", 20000}, {"d", 20000}});
    while (files->CompletedSize() < 5000) usleep(1000);
    files->Abort();
    EXPECT_TRUE(files->IsDone() && files->IsFailed());
    EXPECT_THAT(files->FailedDownloads(), testing::Contains("a"));

    // 16 MiB give the unpacking enough to do for Abort to arrive in the middle of it.
    server.Put("f.7z", {.bytes = Packed(std::string(16 << 20, 'x'))});
    files->Start(folder + "/files", {{"f", 0, true}});
    while (!fs::exists(folder + "/files/f.unpacked.tmp") && !files->IsDone()) usleep(100);
    files->Abort();    // the file is still being unpacked
    // The same file is started again at once, while the aborted unpacking may still be at work.
    // The leftover work must neither fail the new run nor spoil its file.
    files->Start(folder + "/files", {{"f", 0, true}});
    FinishWorkers(true);
    EXPECT_FALSE(files->IsFailed());
    EXPECT_EQ(fs::file_size(folder + "/files/f"), 16u << 20);
}

TEST_F(PackagesTest, EndsWithTheReasonOfTheFailure) {
    Ship(1);
    struct Case {
        const char* what;
        std::function<void()> prepare;
        const char* states;
    };
    // The cases build on each other and have to stay in this order: each one starts from the
    // folder, server, clock and network that the one before left behind.
    for (const Case& c : {
             Case{"no way into the folder", [&] {
                  fs::create_directories(fs::path(Common::PATH()).parent_path());
                  // The link points to itself, so nothing can be opened or created below it. The
                  // next case removes it.
                  fs::create_symlink(Common::PATH(), Common::PATH());
              }, "VerifyURL DownloadAssetBundle Failed DownloadAssetBundleFailed"},
             Case{"a hotel's login page instead of a bundle", [&] {
                  fs::remove(Common::PATH());
                  server.Put(Served(0), {.bytes = "<html>Welcome</html>"});
              }, "VerifyURL DownloadAssetBundle Failed DownloadAssetBundleFailed"},
             Case{"no address", [&] {
                  // The request for the address succeeds but lists none, so the run gets as far as
                  // DownloadAssetBundle before it fails.
                  server.Put("app/api.php/v3/get_file_url", {.bytes = R"({"data": []})"});
              }, "VerifyURL DownloadAssetBundle Failed InvalidCommonURL"},
             Case{"too late", [&] { server.Put("app/api.php/v3/get_file_url", {.bytes = "{}", .stops = 1}); clocks.scale = 100; },
                  "VerifyURL Failed InvalidCommonURL"},
             Case{"no network", [&] {
                  server.Put("app/api.php/v3/get_file_url", {.bytes = R"({"data": [{"url": "signed/"}]})"});
                  server.Put(Served(0), {.bytes = Content(0), .stops = 10});
                  clocks.scale = 1;
                  phone.network = Phone::Network::None;
              }, "VerifyURL DownloadAssetBundle Failed NotReachable"},
             Case{"no bundle", [&] {
                  // The network is still off from the case before, yet the missing bundle is the
                  // reason reported.
                  packages.Data = {};
                  packages.Md5String = "new";
                  AssetBundleManager::Ins()->RefreshConfig(nullptr, &packages);
              }, "VerifyURL DownloadAssetBundle Failed NotFindAssetBundle"}}) {
        c.prepare();
        EXPECT_EQ(Run(), c.states) << c.what;
    }
    int ends = 0;
    // Added after the runs above, so it counts just what destroying the object causes: one more
    // failure, with Abort, although the last run had already ended.
    downloader->OnFailDone.Add(&*downloader, [&](Ref<PackageDownloader> now) { ends += now->ErrorCode() == emErrorCode::Abort; });
    downloader->object->Destroy();
    world.Frame(0.1f);
    EXPECT_EQ(ends, 1);
}

TEST_F(PackagesTest, AListenerMayStartTheNextRun) {
    Ship(1);
    server.Put(Served(0), {.bytes = Content(0), .stops = 10, .hangsUp = true});
    bool again = false;
    downloader->OnFailDone.Add(&*downloader, [&](Ref<PackageDownloader> now) {
        // The server is repaired before the new start, as the second run would otherwise fail like
        // the first and call this listener again.
        server.Put(Served(0), {.bytes = Content(0)});
        again = now->StartDownload({server.url}, {"town"});
    });
    // Run goes on stepping until the downloader is done, so it also sees the second run through,
    // which began inside the failure report of the first.
    Run();
    EXPECT_TRUE(again);
    EXPECT_TRUE(OnDisk(0) == Content(0));
    // Destroying the downloader reports a failure as well, and by then "again", which the listener
    // refers to, is gone.
    downloader->RemoveDownAction();    // so that nothing starts when it is destroyed
}

// --- Signing ---

TEST_F(PackagesTest, SignaturesNeedTheKeyAndDoNotContainIt) {
    std::string id, signature, changed, path = "/Public/塔维 1/";
    uint64_t expires;
    // The clock stands at 1000 ms, which is second 1; with 1800 seconds of validity the address
    // expires at 1801.
    clocks.milliseconds = 1000;
    std::string address = QuilloSigner::Encrypt(path, id, expires, signature, 1800);
    EXPECT_EQ(expires, 1801u);
    EXPECT_EQ(address, server.url + "app/api.php/v3/get_file_url?AccessKey=id&Expires=1801&Signature=" + signature);
    // The path is escaped byte by byte in UTF-8, so each of the two Chinese characters turns into
    // three escapes and the space into %20.
    EXPECT_THAT(signature, HasSubstr("/Public/%E5%A1%94%E7%BB%B4%201/"));
    EXPECT_TRUE(QuilloSigner::Decrypt(address));
    // Expiry and path are both covered by the signature, so changing either one must be noticed,
    // as must an added character or a missing signature.
    for (const std::string& forged : {Replace(address, "1801|", "9801|"), Replace(address, "Public", "Private"), address + "0",
                                      std::string("Signature="), std::string()})
        EXPECT_FALSE(QuilloSigner::Decrypt(forged)) << forged;
    for (const std::string& secret : {std::string("secret"), ToBase64("secret")}) EXPECT_THAT(address, Not(HasSubstr(secret)));

    EXPECT_EQ(QuilloSigner::GetTrueUrl(path, 1800), "signed/");
    // The signed values travel in the body of the request, where the signature is escaped once
    // more.
    EXPECT_THAT(server.Requests()[0], HasSubstr("\r\n\r\nAccessKey=id&Expires=1801&Signature=" + UrlEscaped(signature)));
    EXPECT_THAT(log, Not(HasSubstr(signature)));
    // An answer that can't be parsed yields an empty address, not an exception.
    server.Put("app/api.php/v3/get_file_url", {.bytes = "no JSON"});
    EXPECT_EQ(QuilloSigner::GetTrueUrl(path, 1800), "");
}

// --- Domains ---

TEST_F(PackagesTest, KeepsTheCurrentDomainUnlessItIsBanned) {
    Ship(1);
    auto domains = Object::Create("domains")->Add<DomainManager>();
    EXPECT_EQ(Common::CommonUrlName, "/Public/Zorvfile/police/AssetBundle/Android/");
    struct Case {
        // "now" is the domain in use, "saved" the list on the phone and "online" the list on the
        // server. "chosen" is empty if the download has to fail, and "kept" is the domain in use
        // afterwards.
        const char *what, *now, *saved, *online;
        const char *chosen, *kept;
    };
    const std::string here = server.url, bad = "http://x.org/";
    // In the second case the bundle still comes from "here", though "other" is kept for the next
    // time. In the third the domain in use does not work, so the saved list is needed at once.
    for (const Case& c : {Case{"the list is fetched for later", "here", "", "[{\"domian\": [\"other\"]}]", "here", "here"},
                          Case{"the list's first is for later", "here", "[{\"domian\": [\"other\"]}]", "", "here", "other"},
                          Case{"a bad one is dropped", "bad", "[{\"domian\": [\"here\"]}]", "", "here", "here"},
                          Case{"no list at all", "bad", "", "", "", ""},
                          Case{"an empty list", "here", "", "[]", "here", "here"}}) {
        auto real = [&](std::string text) { return Replace(Replace(text, "here", here), "bad", bad); };
        // An empty text stays empty and is not wrapped, so that it stands for having no list.
        auto list = [&](std::string text) { return *text.c_str() ? "{\"data\": " + real(text) + "}" : ""; };
        fs::remove(phone.DataFolder() + "/domain.json");
        QuilloSigner::jsonData = {};
        QuilloSigner::NowStandbyDomainUrl(real(c.now));
        if (*c.saved) WriteFile(phone.DataFolder() + "/domain.json", list(c.saved));
        server.Put("list/apijson/3d/resourse_2_0.json", {.bytes = list(c.online)});
        // The bundle of the round before would otherwise pass for a download of this one.
        fs::remove(Common::GetFileFullName("town/b0_0"));
        size_t before = log.size();
        domains->DownloadFromUrlCombine(downloader, "town");
        // The log is searched from "before" on, as earlier rounds wrote the same line.
        for (int i = 0; i < 10000 && log.find("Package:town", before) == std::string::npos; i++) {
            usleep(1000);
            world.Frame(0.001f);
        }
        EXPECT_EQ(OnDisk(0) == Content(0), *c.chosen != 0) << c.what;
        EXPECT_EQ(QuilloSigner::NowStandbyDomainUrl(), real(c.kept)) << c.what;
        EXPECT_TRUE(DomainManager::GetUrlIsFaile("town"));
        DomainManager::ClearAllDownLoadData("town");
    }

    SmallDisk full(0);
    for (auto stops : {std::optional<size_t>(0), std::optional<size_t>()}) {    // the list never comes, or cannot be written
        server.Put("list/apijson/3d/resourse_2_0.json", {.bytes = "{}", .stops = stops});
        bool goesOn = false;
        DomainManager::DownLoadDomainUrlJson([&] { goesOn = true; });
        // A pass sleeps about 1 ms but moves the world by 10 ms, so 20 seconds of world time go by
        // in a few real ones.
        for (int i = 0; i < 2000 && !goesOn; i++) {
            usleep(1000);
            world.Frame(0.01f);
        }
        EXPECT_TRUE(goesOn) << stops.has_value();
    }
}

TEST_F(PackagesTest, AsksTheServersForAPackagesDomain) {
    auto domains = Object::Create("domains")->Add<DomainManager>();
    server.Put("app/api.php/v3/rs", {.bytes = R"({"data": [{"domian": "main"}]})"});
    server.Put("backup/api.php/UserNet/bakDomain/flag/1", {.bytes = R"({"data": [{"bk": ["", "one", "two"]}]})"});
    QuilloSigner::NowStandbyDomainUrl("now");
    // Types -1 and 0 take the main domain. For the backup, types 1 to 3 pick entry type - 1 of
    // "bk": 1 gives "", 2 gives "one", 3 gives "two", and 4 is past the end. Type -1 gets "one",
    // the first entry that is not empty.
    for (auto [type, main, backup] : {std::tuple(-1, "main", "one"), {0, "main", ""}, {1, "", ""}, {2, "", "one"}, {3, "", "two"}, {4, "", ""}}) {
        for (bool asksMain : {true, false}) {
            DomainManager::downLoadTypeDic["town"] = type;
            // Cleared so that a round which stores nothing reads as "" below and not as the result
            // of the round before.
            DomainManager::realUrlList.clear();
            bool told = false;
            auto action = [&] { told = true; };
            domains->Start(asksMain ? domains->GetDomainUrl("town", action) : domains->GetStandbyDomainUrl("town", action));
            for (int i = 0; i < 1000 && !told; i++) {
                FinishWorkers(true);
                world.Frame(0.001f);
            }
            EXPECT_EQ(DomainManager::realUrlList["town"], asksMain ? main : backup) << type;
        }
    }
    EXPECT_THAT(server.Requests()[0], testing::EndsWith("\r\n\r\nplatform=2"));

    // The pages begin with JSON that would do and go on with 2 MiB of spaces, so size is the one
    // ground for turning them down.
    const std::string endless(2 << 20, ' ');
    for (const char* page : {"app/api.php/v3/rs", "backup/api.php/UserNet/bakDomain/flag/1",
                             "list/apijson/3d/resourse_2_0.json", "app/api.php/v3/get_file_url"})
        server.Put(page, {.bytes = R"({"data": [{"domian": "main", "bk": ["one"], "url": "signed/"}]})" + endless});
    auto main = QuilloSigner::GetDomainUrl(), backup = QuilloSigner::GetStandbyDomainUrl(),
         folders = QuilloSigner::CreateWWW("a", 1);
    domains->DownLoadDomainUrlJson([] {});
    EXPECT_THROW(QuilloSigner::GetTrueUrl("a", 1), IOException);
    FinishWorkers(true);
    EXPECT_TRUE(main->IsTooLarge() && backup->IsTooLarge() && folders->IsTooLarge());
    world.Frame(0.001f);
    EXPECT_FALSE(fs::exists(phone.DataFolder() + "/domain.json"));
}

// --- Lists and addresses ---

TEST_F(PackagesTest, VerifierReturnsTheFirstAddressThatAnswers) {
    server.Put("there", {.bytes = "x"});
    // The first address has no page, the second is not a web address, and the third answers. The
    // fourth comes too late to matter, as the order of the list decides.
    URLVerifier verifier({server.url + "nowhere", "file:///etc/hostname", server.url + "there", server.url});
    // The second round shows that a verifier can be started again after Abort, which empties the
    // URL but leaves it done.
    for (int i = 0; i < 2; i++) {
        verifier.Start();
        FinishWorkers(true);
        EXPECT_TRUE(verifier.IsDone());
        EXPECT_EQ(verifier.URL(), server.url + "there");
        verifier.Abort();
        EXPECT_TRUE(verifier.IsDone());
        EXPECT_EQ(verifier.URL(), "");
    }
    URLVerifier none({});
    none.Start();
    EXPECT_TRUE(none.IsDone());
}

TEST_F(PackagesTest, ListsCanBeSavedAndLoaded) {
    DownloadCache cache, read;
    EXPECT_FALSE(cache.HasData());
    cache.Data.AssetBundles["ui/menu"] = {"ui/menu", "abc"};
    ASSERT_TRUE(cache.Save(Common::DOWNLOADCACHE_FILE_PATH()) && read.Load(Common::DOWNLOADCACHE_FILE_PATH()));
    EXPECT_EQ(read.GetHash("ui/menu"), "abc");
    // An unknown bundle gives nullopt, which can be told apart from an empty hash.
    EXPECT_EQ(read.GetHash("other"), std::nullopt);

    PackageJson package;
    package.Data.SubPkgDatas = {{"i.png", "one", "1", "sub"}, {"../../../i.png", "two", "2", "/etc"}};
    ASSERT_TRUE(package.Save(Common::GetInitialFileFullName(Common::PACKAGEJSON_NAME)) && package.Load());
    std::string paths;
    for (const SubPkgData& each : package.Data.SubPkgDatas) paths += each.subpkgPath + " " + each.iconPath + " ";
    // Load turns relative paths into full ones below PATH. The second entry would lead out of it,
    // so both of its paths become empty; the three blanks at the end are one separator of the
    // first entry and two of the second.
    EXPECT_EQ(Replace(paths, Common::PATH(), "PATH"), "PATH/sub PATH/sub/i.png   ");
}

}  // namespace
