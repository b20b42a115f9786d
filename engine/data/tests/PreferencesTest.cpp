#include "data/Preferences.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"

using namespace engine;

namespace {

class PreferencesTest : public testing::Test {
protected:
    PreferencesTest() { std::filesystem::remove(file); }
    std::string file = testing::TempDir() + "preferences";
};

TEST_F(PreferencesTest, ValuesKeepTheirKindBetweenRuns) {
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

// Whenever the phone ends the game, the file holds what one save wrote, whole.
TEST_F(PreferencesTest, AnEndAtAnyMomentLosesNothingSaved) {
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
}

TEST_F(PreferencesTest, ADamagedFileIsKeptAside) {
    ASSERT_TRUE(WriteFile(file, "{\"medals\": 3"));
    Preferences reading;
    reading.Open(file);
    EXPECT_EQ(reading.GetInt("medals"), 0);
    EXPECT_EQ(ReadFile(file + ".damaged"), "{\"medals\": 3");
    reading.SetInt("medals", 1);
    EXPECT_TRUE(reading.Save());
}

}    // namespace
