/*
 * Checks the saved player record and the town's tables against real preferences and files. Each
 * test begins with empty preferences and a freshly loaded record. Calling EnglishDataTool::Load
 * again within a test plays the part of the next program start, as it replaces what is in memory
 * with what was saved. The last test also writes two small tables to a temporary folder and
 * follows a child's progress through them.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "data/Preferences.h"
#include "data/Resources.h"
#include "foundation/PlayerStorageData.h"
#include "foundation/TownTables.h"
#include "world/Start.h"

using namespace police;
using testing::ElementsAre;
using testing::IsEmpty;
using Record = PlayerStorageData;

namespace {

class RecordTest : public testing::Test {
protected:
    RecordTest() {
        // The static makes the world start and the two table types get added once for the whole
        // process, although the fixture is built anew for each test.
        static bool started = (StartWorld(), types.Add<MainTaskConfigData>(), types.Add<PlaceUnlockConfigData>(), true);
        (void)started;
        engineLog.printing = false;
        // The preferences must be emptied before Load, or the record of the test before would be
        // read in.
        preferences.DeleteAll();
        EnglishDataTool::Load();
    }
};

TEST_F(RecordTest, ComesBackInTheNextRun) {
    clocks.milliseconds = 1'700'000'000'000;
    EXPECT_EQ(Record::EnergyBoll, 6);
    EXPECT_EQ(Record::BabyGameFailedCount, -1);
    // The clock counts milliseconds and Unix() seconds, hence three zeros fewer. The time was not
    // set before, so this is its default.
    EXPECT_EQ(Date(Record::LastGetEnergyTime).Unix(), 1'700'000'000);
    EXPECT_THAT(Record::BoughtWords(), IsEmpty());
    EXPECT_FALSE(preferences.HasKey("StorageData"));    // reading writes nothing

    Record::EnergyBoll = 4;
    Record::HasGuideParkourBefore = true;
    Record::SelectCharacter = SelectCharacterEnum::妮莎;
    Record::LastLostMoodTime = Date::FromUnix(5);
    // Both spellings are the same word to the record, which keeps it once and in lower case.
    Record::BuyNewWord("Apple");
    Record::BuyNewWord("apple");
    Record::SetBranchTaskDifficulty(BranchTaskEnum::超市跑酷, GameDifficultyEnum::Hard);
    EnglishDataTool::Load();
    EXPECT_EQ(Record::EnergyBoll, 4);
    EXPECT_EQ(EnglishDataTool::GetString("EnergyBoll"), "4");
    EXPECT_TRUE(Record::HasGuideParkourBefore);
    EXPECT_EQ(Record::SelectCharacter, SelectCharacterEnum::妮莎);
    EXPECT_EQ(Date(Record::LastLostMoodTime).Unix(), 5);
    EXPECT_THAT(Record::BoughtWords(), ElementsAre("apple"));
    EXPECT_EQ(Record::GetBranchTaskDifficulty(BranchTaskEnum::超市跑酷), GameDifficultyEnum::Hard);
    EXPECT_EQ(Record::GetBranchTaskDifficulty(BranchTaskEnum::超市做蛋糕), GameDifficultyEnum::Easy);

    Record::BoughtWords().push_back("pear");    // goes along with the next change
    Record::EnergyBoll = 3;
    EnglishDataTool::Load();
    EXPECT_THAT(Record::BoughtWords(), ElementsAre("apple", "pear"));
}

TEST_F(RecordTest, ValueThatCannotBeWrittenCostsNoOther) {
    // The refused value must not stay behind in the record, where it could spoil the next write.
    // The change of EnergyBoll after it shows that writing still works.
    EXPECT_THROW(EnglishDataTool::SetObject("odd", std::vector<float>{1}), NotSupportedException);
    Record::EnergyBoll = 4;
    EnglishDataTool::Load();
    EXPECT_EQ(Record::EnergyBoll, 4);
}

TEST_F(RecordTest, WhatIsDeletedStaysDeleted) {
    Record::BuyNewWord("apple");
    Record::AddSideQuestHavedCompleteWordID(7);
    Record::DeleteSideQuestHavedCompleteWordID();
    EXPECT_FALSE(EnglishDataTool::HasKey("SideQuestHavedCompleteWordID"));
    // Buying a word afterwards shows that the list in memory was emptied too. Otherwise "apple"
    // would come back together with "pear".
    EnglishDataTool::DeleteAll();
    Record::BuyNewWord("pear");
    EXPECT_THAT(Record::BoughtWords(), ElementsAre("pear"));
}

TEST_F(RecordTest, DamagedRecordIsKept) {
    for (const char* text : {"no base64!", "AAEC", ""}) {
        preferences.SetString("StorageData", text);
        EnglishDataTool::Load();
        EXPECT_EQ(Record::EnergyBoll, 6);
        // The default of 6 shows that the damaged text wasn't used. This write then replaces the
        // record, so the old text has to be found under the other key.
        Record::EnergyBoll = 1;
        EXPECT_EQ(preferences.GetString("StorageData.damaged"), text);
    }
}

TEST_F(RecordTest, PlacesOpenWithTasksAndWords) {
    // The process number keeps test runs at the same time out of each other's folders.
    auto folder = std::filesystem::temp_directory_path() / ("record-test-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder / "resources/DataAsset");
    std::ofstream(folder / "resources/DataAsset/MainTaskConfig.table.json") << R"({"type": "MainTaskConfigData", "TaskList": [
        {"Place": "森林", "PlaceIndex": 0, "InfoList": [{"ID": 1}, {"ID": 2}]},
        {"Place": "森林", "PlaceIndex": 1, "InfoList": [{"ID": 3}]}, {"Place": "超市", "InfoList": [{"ID": 4}]}]})";
    std::ofstream(folder / "resources/DataAsset/PlaceUnlockConfig.table.json") << R"({"type": "PlaceUnlockConfigData",
        "PlaceList": [{"Place": "森林", "Index": 0, "UnlockWords": ["Tree", "leaf"]}]})";
    // Has to come before the first question to ConfigData, which keeps a table once it is loaded.
    resources.folder = folder;

    // The item needs tasks 1 and 2, so it is still open in the second round, when only 1 is done.
    // Its words are unlocked by the last task.
    for (int task : {1, 2}) {
        EXPECT_FALSE(ConfigData::IsMainTaskComplete(TaskPlaceEnum::森林, 0));
        EXPECT_THAT(Record::UnlockedWords(), IsEmpty());
        Record::CompleteMainTask(task);
    }
    EXPECT_TRUE(ConfigData::IsMainTaskComplete(TaskPlaceEnum::森林, 0));
    EXPECT_THAT(Record::UnlockedWords(), ElementsAre("Tree", "leaf"));
    // Still the first place, because its second item waits for task 3.
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), TaskPlaceEnum::森林);
    Record::CompleteMainTask(3);
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), TaskPlaceEnum::超市);
    Record::CompleteMainTask(4);
    // The table has no tasks for 果蔬园, which thus counts as complete and is passed over.
    EXPECT_EQ(ConfigData::GetCurrentMainTaskPlace(), TaskPlaceEnum::河马家);

    Record::BuyNewWord("TREE");
    EXPECT_FALSE(ConfigData::IsPlaceUnlocked(TaskPlaceEnum::森林, 0));
    Record::BuyNewWord("Leaf");
    EXPECT_TRUE(ConfigData::IsPlaceUnlocked(TaskPlaceEnum::森林, 0));
    // No entry in the table, so the place stays closed.
    EXPECT_FALSE(ConfigData::IsPlaceUnlocked(TaskPlaceEnum::河马家, 9));
    std::filesystem::remove_all(folder);
}

}  // namespace
