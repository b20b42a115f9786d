#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "assets/Common.h"
#include "assets/FileHelper.h"
#include "base/Files.h"
#include "base/Random.h"
#include "device/Phone.h"
#include "downloads/FileDownloader.h"
#include "downloads/tests/FileServer.h"
#include "downloads/tests/SmallDisk.h"

using namespace quillo;
namespace fs = std::filesystem;
using Code = HttpAsyDownload::emErrorCode;
using testing::ElementsAre;

namespace {

std::string Noise(size_t size, uint32_t seed = 1) {
    Random random(seed);
    std::string bytes(size, '\0');
    for (char& byte : bytes) byte = char(random.Next());
    return bytes;
}

class HttpDownloadTest : public testing::Test {
protected:
    HttpDownloadTest() : folder((fs::temp_directory_path() / ("downloads-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        phone.SetFolder(folder + "/phone");
        Platform::Init();
    }
    ~HttpDownloadTest() override {
        FinishWorkers(true);
        HttpAsyDownload::Patience = HttpAsyDownload::TIMEOUT_TIME;
        HttpAsyDownload::CheckMd5 = false;
        fs::remove_all(folder);
    }
    // Downloads a file and returns "error resumed+received/length".
    std::string Download(const std::string& name) {
        auto download = std::make_shared<HttpAsyDownload>(server.url, false);
        int64_t largest = 0, began = -1;
        int ends = 0;
        download->Start(folder, name,
            [&](HttpAsyDownload&, int64_t bytes) { largest = std::max(largest, bytes), ends += bytes == 0; },
            [&](HttpAsyDownload&) { ends++; }, [&](int64_t offset) { began = offset; });
        FinishWorkers(true);
        EXPECT_TRUE(download->IsDone());
        EXPECT_EQ(ends, 1);
        EXPECT_LE(largest, 1024);
        return fmt::format("{} {}+{}/{}", InfoOf<Code>().NameOf(int64_t(download->ErrorCode())), began,
                           download->CompletedLength(), download->Length());
    }
    std::string OnDisk(const std::string& name) {
        return fs::exists(folder + "/" + name) ? ReadFile(folder + "/" + name) : "(none)";
    }
    std::string folder;
    FileServer server;
};

TEST_F(HttpDownloadTest, ReportsEachFailureAndResumesAtTheNextTry) {
    const std::string whole = Noise(5000);
    struct Case {
        const char *what, *first;
        FileServer::File file;        // at the first try; it is complete at the second
        const char *then, *asked;     // the second try
    };
    HttpAsyDownload::Patience = 200;
    for (const Case& c : {
             Case{"hangs up", "DownloadError 0+3000/5000", {.stops = 3000, .hangsUp = true}, "None 3000+2000/5000",
                  "GET /hangs+up if changed; GET /hangs+up bytes=3000-; "},
             Case{"stalls", "TimeOut 0+3000/5000", {.stops = 3000}, "None 3000+2000/5000", "GET /stalls if changed; GET /stalls bytes=3000-; "},
             Case{"stalls at once", "TimeOut 0+0/5000", {.stops = 0}, "None 0+5000/5000", "GET /stalls+at+once; "},
             Case{"changes", "DownloadError 0+3000/5000", {.changed = 0, .stops = 3000, .hangsUp = true}, "None 3000+5000/5000", "GET /changes if changed; "},
             Case{"no ranges", "DownloadError 0+3000/5000", {.stops = 3000, .hangsUp = true, .knowsRanges = false}, "None 3000+5000/5000",
                  "GET /no+ranges if changed; GET /no+ranges bytes=3000-; "},
             Case{"no length", "None 0+5000/-1", {.knowsLength = false}, "None 0+5000/5000", "GET /no+length; "}}) {
        FileServer::File file = c.file;
        file.bytes = whole;
        server.Put(c.what, file);
        EXPECT_EQ(Download(c.what), c.first) << c.what;
        EXPECT_EQ(OnDisk(c.what), c.file.stops ? "(none)" : whole) << c.what;

        size_t before = server.Asked().size();
        server.Put(c.what, {.bytes = whole, .knowsRanges = c.file.knowsRanges});
        EXPECT_EQ(Download(c.what), c.then) << c.what;
        EXPECT_EQ(server.Asked().substr(before), c.asked);
        EXPECT_TRUE(OnDisk(c.what) == whole) << c.what;
        EXPECT_FALSE(fs::exists(folder + "/" + c.what + ".download")) << c.what;
    }
    EXPECT_EQ(Download("nowhere"), "NoResponse 0+0/0");

    server.Put("slips", {.bytes = whole, .stops = 3000, .hangsUp = true, .slips = 9});
    for (const char* result : {"DownloadError 0+3000/5000", "NoResponse 3000+0/0", "DownloadError 0+3000/5000"})
        EXPECT_EQ(Download("slips"), result) << "another part than was asked for is never put together with the first one";

    server.Put("in parts", {.bytes = whole, .stops = 3000, .hangsUp = true, .part = 1000});
    for (const char* result : {"DownloadError 0+3000/5000", "DownloadError 3000+1000/5000", "None 4000+1000/5000"})
        EXPECT_EQ(Download("in parts"), result);
    EXPECT_TRUE(OnDisk("in parts") == whole);
    server.Put("in parts", {.bytes = whole, .stops = 3000, .hangsUp = true, .part = 1000, .knowsTotal = false});
    for (const char* result : {"DownloadError 0+3000/5000", "DownloadError 3000+1000/-1", "DownloadError 4000+1000/-1", "None 5000+0/5000"})
        EXPECT_EQ(Download("in parts"), result);
    EXPECT_TRUE(OnDisk("in parts") == whole);

    server.Put("packed", {.bytes = whole, .header = "Content-Encoding: gzip\r\n"});
    EXPECT_EQ(Download("packed"), "NoResponse 0+0/0");
    EXPECT_THAT(server.Requests().back(), testing::HasSubstr("Accept-Encoding: identity"));

    server.Put("replaced", {.bytes = Noise(5000, 2), .changed = 2, .stops = 3000, .hangsUp = true});
    EXPECT_EQ(Download("replaced"), "DownloadError 0+3000/5000");
    server.Put("replaced", {.bytes = whole, .changed = 1});    // older, so the server says that nothing has changed
    for (const char* result : {"NoResponse 3000+0/0", "None 0+5000/5000"}) EXPECT_EQ(Download("replaced"), result);
    EXPECT_TRUE(OnDisk("replaced") == whole);
}

TEST_F(HttpDownloadTest, ResumesAfterTheProgramWasKilled) {
    const std::string whole = Noise(400000);
    server.Put("big", {.bytes = whole, .pause = 1});
    pid_t child = fork();
    if (child == 0) {
        std::make_shared<HttpAsyDownload>(server.url, false)->Start(folder, "big", [](HttpAsyDownload& download, int64_t) {
            if (download.CompletedLength() > 200000) kill(getpid(), SIGKILL);
        });
        FinishWorkers(true);
        _exit(1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status));
    EXPECT_EQ(OnDisk("big"), "(none)");
    EXPECT_THAT(Download("big"), testing::MatchesRegex("None 2[0-9]+[+]1[0-9]+/400000"));
    EXPECT_TRUE(OnDisk("big") == whole);
}

// A partial file: data, and its modification time.
std::string Left(const std::string& bytes, const std::string& time = "00000000000000621355968010000000") { return bytes + time; }

TEST_F(HttpDownloadTest, ResumesOnlyValidPartialFiles) {
    phone.SetTimeZone("UTC0");
    const std::string whole = Noise(5000);
    server.Put("a", {.bytes = whole});
    for (auto [what, left, result] : {
             std::tuple("good", Left(whole.substr(0, 2000)), "None 2000+3000/5000"),
             {"all there but for its name", Left(whole), "None 5000+0/5000"},
             {"nothing but the date", Left(""), "None 0+5000/5000"},
             {"no date", whole.substr(0, 2000), "None 0+5000/5000"},
             {"a date beyond all dates", Left(whole.substr(0, 2000), std::string(32, '9')), "None 0+5000/5000"},
             {"more than there is", Left(whole + "more"), "NoResponse 5004+0/0"},
             {"and then", std::string(), "None 0+5000/5000"}}) {
        if (!left.empty()) WriteFile(folder + "/a.download", left);
        fs::remove(folder + "/a");
        EXPECT_EQ(Download("a"), result) << what;
        EXPECT_EQ(OnDisk("a") == whole, std::string(result).starts_with("None")) << what;
    }
    WriteFile(folder + "/a.download", Left(whole.substr(0, 2000)));
    HttpAsyDownload::SpecialEscape = true;
    EXPECT_EQ(Download("a"), "None 0+5000/5000");
    HttpAsyDownload::SpecialEscape = false;
}

TEST_F(HttpDownloadTest, ResumesAfterTheDiskWasFull) {
    const std::string whole = Noise(500000);
    server.Put("a", {.bytes = whole, .pause = 1});
    {
        SmallDisk disk(200000);
        EXPECT_THAT(Download("a"), testing::StartsWith("DownloadError"));
    }
    EXPECT_EQ(OnDisk("a"), "(none)");
    EXPECT_THAT(Download("a"), testing::MatchesRegex("None 1[0-9]+[+]3[0-9]+/500000"));    // once the disk has room
    EXPECT_TRUE(OnDisk("a") == whole);
}

TEST_F(HttpDownloadTest, ComparesBundlesWithTheManifest) {
    HttpAsyDownload::CheckMd5 = true;
    FileHelper::WriteTextToFile(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME),
                                R"({"AssetBundles": {"x/ui": {"AssetBundleName": "x/ui", "Md5": ")" + Md5("right") + "\"}}}");
    for (auto [name, bytes, code] : {std::tuple("x/ui_12", "right", "None"), {"x/ui_13", "wrong", "Md5"}, {"plain", "wrong", "None"},
                                     {"other_1", "right", "DownloadError"}}) {
        server.Put(name, {.bytes = bytes});
        EXPECT_EQ(Download(name), fmt::format("{} 0+5/5", code)) << name;
        EXPECT_EQ(OnDisk(name), std::string_view(code) == "Md5" ? "(none)" : bytes) << name;
        EXPECT_FALSE(fs::exists(folder + "/" + name + ".download"));
    }
}

TEST_F(HttpDownloadTest, AbortAndCancelKeepThePartialFile) {
    server.Put("a", {.bytes = Noise(5000), .stops = 2048});
    auto download = std::make_shared<HttpAsyDownload>(server.url, false);
    for (Code code : {Code::Abort, Code::Cancel}) {
        std::atomic<int> failures = 0;
        download->Start(folder, "a", nullptr, [&](auto&) { failures++; });
        while (download->CompletedLength() < 2048 && !download->IsDone()) usleep(1000);
        auto second = std::make_shared<HttpAsyDownload>(server.url, false);
        second->Start(folder, "a");
        while (!second->IsDone()) usleep(1000);
        EXPECT_EQ(second->ErrorCode(), Code::DownloadError);
        EXPECT_FALSE(download->IsDone());
        if (code == Code::Abort) download->Abort();
        else download->Content()->State = DownloadContent::Canceling;
        FinishWorkers(true);
        EXPECT_EQ(download->ErrorCode(), code);
        EXPECT_EQ(failures, 1);
        EXPECT_EQ(fs::file_size(folder + "/a.download"), 2048u + 32u);
        fs::remove(folder + "/a.download");
    }
}

TEST_F(HttpDownloadTest, CanStartAgainDuringADiskOperation) {
    const std::string whole = Noise(5 << 20);
    server.Put("a", {.bytes = whole});
    auto download = std::make_shared<HttpAsyDownload>(server.url, false);
    for (int i = 0; i < 10; i++) {
        ASSERT_NO_THROW(download->Start(folder, "a"));
        while (download->CompletedLength() < int64_t(whole.size()) * i / 6 && !download->IsDone()) usleep(100);
    }
    FinishWorkers(true);
    EXPECT_EQ(download->ErrorCode(), Code::None);
    EXPECT_TRUE(OnDisk("a") == whole);
}

TEST_F(HttpDownloadTest, KeepsACompleteFileThatCannotBeRenamed) {
    server.Put("a", {.bytes = Noise(5000)});
    fs::create_directories(folder + "/a/b");
    EXPECT_EQ(Download("a"), "DownloadError 0+5000/5000");
    fs::remove_all(folder + "/a");
    EXPECT_EQ(Download("a"), "None 5000+0/5000");
}

TEST_F(HttpDownloadTest, RefusesOtherProtocolsAndPathsOutsideTheFolder) {
    for (const char* name : {"../a", "/etc/a", "", "b/../../a"}) EXPECT_THROW(Download(name), ArgumentException) << name;
    for (const char* url : {"file:///etc/hostname", "", "ftp://127.0.0.1/a"}) {
        auto download = std::make_shared<HttpAsyDownload>(url, true);
        download->Start(folder, "a");
        FinishWorkers(true);
        EXPECT_EQ(download->ErrorCode(), Code::NoResponse) << url;
    }
}

TEST_F(HttpDownloadTest, FileDownloaderReportsItsProgress) {
    phone.SetTimeZone("UTC0");
    for (bool changed : {false, true}) {
        WriteFile(folder + "/icon.download", Left(Noise(3000)));
        server.Put("icon", {.bytes = Noise(5000), .changed = changed ? 9 : 1, .knowsLength = !changed});
        int64_t last = 0;
        auto icon = std::make_shared<FileDownloader>(server.url, folder, "icon");
        icon->Start([&](FileDownloader& now, int64_t) {
            EXPECT_GE(now.CompletedSizeTotal(), last);
            last = now.CompletedSizeTotal();
        });
        FinishWorkers(true);
        EXPECT_TRUE(icon->IsDone() && !icon->IsFailed());
        EXPECT_EQ(icon->CompletedSizeTotal(), 5000);
        EXPECT_EQ(icon->CompletedSize(), changed ? 5000 : 2000);
    }
}

}  // namespace
