#include "data/Preferences.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Threads.h"

using namespace engine;

namespace {

class PreferencesTest : public testing::Test {
protected:
    PreferencesTest() { std::filesystem::remove_all(folder); }
    std::string folder = testing::TempDir() + "saves", file = folder + "/preferences";
};

TEST_F(PreferencesTest, ValuesKeepTheirTypeBetweenRuns) {
    Preferences first;
    first.Open(file);
    first.SetInt("medals", -3);
    first.SetFloat("volume", 1);
    first.SetFloat("share", 0.1f);
    first.SetString("name", "塔维 \"\n\x01");
    first.SetString("number", "7");
    first.SetInt("gone", 1);
    first.DeleteKey("gone");
    ASSERT_TRUE(first.Save());

    Preferences next;
    next.Open(file);
    EXPECT_EQ(next.GetInt("medals"), -3);
    EXPECT_EQ(next.GetFloat("volume"), 1);
    EXPECT_EQ(next.GetInt("volume"), 0);
    EXPECT_EQ(next.GetFloat("share"), 0.1f);
    EXPECT_EQ(next.GetString("name"), "塔维 \"\n\x01");
    EXPECT_EQ(next.GetString("number"), "7");
    EXPECT_EQ(next.GetInt("number"), 0);
    EXPECT_FALSE(next.HasKey("gone"));
    EXPECT_EQ(next.GetString("gone"), "");
    EXPECT_EQ(next.GetInt("gone", 5), 5);
    next.DeleteAll();
    ASSERT_TRUE(next.Save());
    first.Open(file);
    EXPECT_FALSE(first.HasKey("medals"));
}

// The phone may kill the game at any time. Then the file must hold all values of one save.
TEST_F(PreferencesTest, KillingTheGameLosesNoSavedValues) {
    int longest = 0;
    for (int round = 0; round < 20; round++) {
        pid_t child = fork();
        if (!child) {
            Preferences writing;
            writing.Open(file);
            for (int i = writing.GetInt("first") + 1;; i++) {
                writing.SetInt("first", i);
                writing.SetString("filler", std::string(size_t(i % 50) * 1000, 'x'));
                writing.SetInt("last", i);
                if (round % 2) writing.Save();
                else writing.SaveSoon();
            }
        }
        while (!std::filesystem::exists(file)) usleep(100);
        usleep(useconds_t(1000 + round * 700));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        int faults = engineLog.Faults();
        Preferences after;
        after.Open(file);
        EXPECT_EQ(engineLog.Faults(), faults);
        EXPECT_EQ(after.GetInt("first"), after.GetInt("last"));
        EXPECT_GE(after.GetInt("first"), longest);
        longest = after.GetInt("first");
    }
    EXPECT_GT(longest, 0);
    RemoveTemporaryFiles(folder);
    for (const auto& left : std::filesystem::directory_iterator(folder)) EXPECT_NE(left.path().extension(), TemporaryEnd);
}

// If the file is damaged, only the last change is lost.
TEST_F(PreferencesTest, ReadsTheBackupOfADamagedFile) {
    Preferences first;
    first.Open(file);
    for (int medals : {3, 4}) {
        first.SetInt("medals", medals);
        ASSERT_TRUE(first.Save());
    }
    const std::string good = ReadFile(file);
    Preferences next;
    for (const std::string& damaged : {"#" + good.substr(1), std::string("[]"), std::string("null")}) {
        ASSERT_TRUE(WriteFile(file, damaged));
        next.Open(file);
        EXPECT_EQ(next.GetInt("medals"), 3) << damaged;
        EXPECT_EQ(ReadFile(file + ".damaged"), damaged);
    }
    next.SetInt("medals", 5);
    ASSERT_TRUE(next.Save());
    first.Open(file);
    EXPECT_EQ(first.GetInt("medals"), 5);
}

// The game goes on, and saves as soon as possible.
TEST_F(PreferencesTest, RepeatsAFailedSave) {
    ASSERT_TRUE(WriteFile(folder, "a file where the folder should be"));
    Preferences playing;
    playing.Open(file);
    playing.SetInt("medals", 1);
    std::string told;
    const int listener = engineLog.Listen([&](const LogLine& line) { told = line.forPlayer ? line.text : ""; });
    EXPECT_FALSE(playing.Save());
    engineLog.StopListening(listener);
    EXPECT_THAT(told, testing::HasSubstr(folder));
    std::filesystem::remove(folder);
    auto isSaved = [this] { return std::filesystem::exists(file); };
    for (int frame = 0; frame < 1000 && !isSaved(); frame++) {
        playing.SaveSoon();
        FinishWorkers();
    }
    EXPECT_TRUE(isSaved());
    std::filesystem::remove_all(folder);    // the folder is deleted while the game runs
    playing.SetInt("medals", 2);
    EXPECT_TRUE(playing.Save());
}

// Two games at once would overwrite each other's medals.
TEST_F(PreferencesTest, OnlyOneGameCanClaimAFolder) {
    EXPECT_TRUE(ClaimFolder(folder));
    EXPECT_FALSE(ClaimFolder(folder));
}

}  // namespace
