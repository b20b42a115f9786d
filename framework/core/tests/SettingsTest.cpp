#include <gmock/gmock.h>

#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"
#include "base/Random.h"
#include "core/AppSettings.h"
#include "data/Preferences.h"

using namespace quillo;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

namespace {

// Settings in a temporary folder, in memory, since thousands of changes would be slow on a disk.
class SettingsTest : public testing::Test {
protected:
    struct Files : AppSettingsPersistantProvider {
        std::string file;
        std::vector<std::string> FilePaths() override { return {file}; }
    };

    SettingsTest() : folder("/dev/shm/settings-" + std::to_string(getpid())) {
        engineLog.printing = false;
        fs::create_directories(folder);
        files->file = folder + "/.appsettings";
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    ~SettingsTest() override {
        engineLog.StopListening(listener);
        fs::remove_all(folder);
    }

    // The key's value after a restart; -1 if nothing can be read.
    int Kept(const std::string& key) const {
        BinaryDataStorage settings;
        Files same;
        same.file = files->file;
        return settings.Load(same) ? settings.GetInt(key) : -1;
    }

    std::string folder;
    std::shared_ptr<Files> files = std::make_shared<Files>();
    std::vector<std::string> lines;

private:
    int listener;
};

// The phone may end the program at any moment, also while it writes. What a call has set before is there.
TEST_F(SettingsTest, SurviveAKillAtAnyMoment) {
    auto done = static_cast<volatile int*>(mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    Random random(1);
    for (int kill = 0; kill < 60; kill++) {
        pid_t program = fork();
        if (program == 0) {
            AppSettings::PersistProvider = files;
            AppSettings::Current().SetValue("text", std::string(5000, 'x'));
            for (int count = *done;; *done = count) AppSettings::Current().SetValue("count", ++count);
        }
        for (int before = *done, i = 0; kill % 2 && *done == before && i < 10000; i++) usleep(1000);    // on a busy machine too
        usleep(unsigned(random.Range(0, 40000)));
        ::kill(program, SIGKILL);
        waitpid(program, nullptr, 0);
        ASSERT_TRUE(*done == 0 || Kept("count") >= *done) << *done;
    }
    EXPECT_GT(*done, 60);
}

TEST_F(SettingsTest, SurviveAFullDisk) {
    BinaryDataStorage settings;
    settings.SetValue("stars", 1);
    EXPECT_TRUE(settings.Save(*files));

    std::signal(SIGXFSZ, SIG_IGN);
    rlimit room;
    getrlimit(RLIMIT_FSIZE, &room);
    settings.SetValue("stars", 2);
    for (rlim_t full : {0, 100}) {
        rlimit little = {full, room.rlim_max};
        setrlimit(RLIMIT_FSIZE, &little);
        EXPECT_FALSE(settings.Save(*files));
        EXPECT_EQ(Kept("stars"), 1);
    }
    setrlimit(RLIMIT_FSIZE, &room);
    EXPECT_EQ(lines.size(), 2u);
    EXPECT_EQ(settings.GetInt("stars"), 2);
    EXPECT_TRUE(settings.Save(*files));
    EXPECT_EQ(Kept("stars"), 2);
}

TEST_F(SettingsTest, OnlyAGoodFileBecomesTheBackup) {
    auto save = [&](int stars) {
        BinaryDataStorage settings(files);
        settings.SetValue("stars", stars);
        settings.Save();
    };
    const std::string backup = files->file + ".bak";
    save(1);
    EXPECT_FALSE(fs::exists(backup));
    save(2);
    for (const char* damage : {"", "{}", "\0\1"}) {
        engine::WriteFile(files->file, damage);
        EXPECT_EQ(Kept("stars"), 1);
        BinaryDataStorage settings(files);
        EXPECT_EQ(settings.GetInt("stars"), 1);
        settings.SetValue("stars", 2);
        settings.Save();
        EXPECT_EQ(Kept("stars"), 2);
    }
    save(3);
    fs::remove(files->file);
    EXPECT_EQ(Kept("stars"), 2);
}

TEST_F(SettingsTest, InaccessibleFolderReadsAsEmpty) {
    fs::create_symlink(folder + "/loop", folder + "/loop");    // cannot be opened, even by root
    files->file = folder + "/loop/.appsettings";
    BinaryDataStorage settings(files);
    EXPECT_EQ(settings.GetInt("stars", 5), 5);
}

TEST_F(SettingsTest, UnsupportedValueDoesNotAffectOthers) {
    BinaryDataStorage settings;
    settings.SetValue("a", std::vector{Vec3(1)});
    settings.SetValue("b", 2);
    EXPECT_TRUE(settings.Save(*files));
    EXPECT_THAT(lines, ElementsAre(HasSubstr("the setting a cannot be saved")));
    EXPECT_EQ(Kept("b"), 2);
}

TEST_F(SettingsTest, BinaryStorageKeepsTheExactType) {
    BinaryDataStorage settings;
    settings.SetValue("text", "a");
    settings.SetValue("number", 3);
    settings.SetValue("nothing", Any());
    EXPECT_EQ(settings.GetString("text", "d") + settings.GetString("none", "d") + settings.GetString("nothing", "d"), "ad");
    EXPECT_EQ(settings.GetInt("number"), 3);
    EXPECT_THROW(settings.GetInt("text"), InvalidCastException);
    EXPECT_THROW(settings.GetFloat("number"), InvalidCastException);
}

TEST_F(SettingsTest, JsonStorageConverts) {
    JsonDataStorage settings(files);
    settings.SetValue("a", 3);
    settings.SetValue("b", "x");
    settings.SetValue("a", 3);
    settings.SetValue("bad", std::make_shared<int>());
    EXPECT_EQ(settings.GetFloat("a", 1), 3);
    for (int save = 0; save < 2; save++) settings.Save();
    EXPECT_EQ(ReadFile(files->file), R"({"a":3,"b":"x"})");

    WriteFile(files->file, "[1]");
    JsonDataStorage next(files);
    lines.clear();
    EXPECT_EQ(next.GetInt("a"), 3);
    EXPECT_EQ(next.GetString("a"), "3");
    EXPECT_EQ(next.GetInt("none", 5), 5);
    EXPECT_THAT(lines, IsEmpty());
    EXPECT_EQ(next.GetInt("b", 5), 0);
    EXPECT_EQ(lines.size(), 1u);
}

TEST_F(SettingsTest, PreferencesTakeFourTypes) {
    PlayerPrefsDataStorage settings;
    EXPECT_EQ(settings.GetInt("setting", 5), 5);
    for (bool truth : {true, false}) {
        settings.SetValue("setting", truth);
        EXPECT_EQ(preferences.GetString("setting"), truth ? "True" : "False");
        EXPECT_EQ(settings.GetBool("setting", !truth), truth);
    }
    settings.SetValue("setting", "yes");
    EXPECT_THROW(settings.GetBool("setting"), FormatException);
    settings.SetValue("setting", 0.5f);
    EXPECT_EQ(settings.GetFloat("setting"), 0.5f);
    EXPECT_THROW(settings.SetValue("setting", int64_t(1)), NotSupportedException);
    EXPECT_THROW(settings.GetObject<int64_t>("none"), NotSupportedException);
    settings.DeleteKey("setting");
    EXPECT_FALSE(settings.HasKey("setting"));
}

TEST_F(SettingsTest, EveryChangeIsOnDiskAtOnce) {
    AppSettings::PersistProvider = files;
    AppSettings::DefaultAppSettingsProviderType = &InfoOf<AppSettingsPersistantProvider>();
    EXPECT_THROW(AppSettings::Current(), InvalidCastException);
    AppSettings::DefaultAppSettingsProviderType = &InfoOf<BinaryDataStorage>();
    AppSettings::Current().SetValue("stars", 3);
    EXPECT_EQ(Kept("stars"), 3);
    AppSettings::Current().DeleteKey("stars");
    EXPECT_EQ(Kept("stars"), 0);

    files->file += "2";    // from the next change on
    AppSettings::Current().DeleteKey("stars");
    EXPECT_EQ(Kept("stars"), 0);
}

}  // namespace
