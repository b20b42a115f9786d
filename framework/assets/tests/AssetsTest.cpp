#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

#include "assets/FileHelper.h"
#include "assets/GoogleBundleExtension.h"
#include "assets/WebFetch.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Threads.h"
#include "data/Resources.h"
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

    EXPECT_EQ(FileHelper::AbsoluteToRelativePath("root", "C:\\x\\root\\a\\b"), "a/b");
    EXPECT_EQ(FileHelper::GetPathWithoutExtension("a/b.c/d"), "a/b");
    EXPECT_EQ(FileHelper::GetMd5(folder + "/nowhere"), "");
}

TEST_F(AssetsTest, KnowsWhereLanguagePacksLie) {
    struct Case {
        const char *name, *file;
    };
    for (const Case& c : {Case{"audio_master/police/$voice/en", "/gbundle#lang_en/audio_master/police/$voice/am_bundle"},
                          Case{"audio_master/$voice/zht", "/gbundle#lang_zh/audio_master/$voice/am_bundle_zht"},
                          Case{"audio_master/$voice/id", "/gbundle#lang_in/audio_master/$voice/am_bundle"},
                          Case{"audio_master/police/voice", ""}, Case{"sound/$a/en", ""}, Case{"audio_master/$a/$b", ""}})
        EXPECT_EQ(GoogleBundleExtension::ConvertPath(c.name), *c.file ? folder + "/streaming" + c.file : "") << c.name;
}

class Fetching : public Component {
public:
    std::vector<std::string> told;
    Routine Fetch(std::string path, float timeout) {
        co_await BetterWWW(path, [this](WebRequest& www) { told.push_back(www.Bytes()); }, [this](WebRequest&) { told.push_back("failed"); }, timeout);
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
    }
    EXPECT_EQ(ResLoader::DownloadSync(folder + "/page")->Bytes(), "hello");
    fetching->object->Destroy();
}

}  // namespace
