#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "data/Preferences.h"
#include "data/Resources.h"
#include "town/PlayerStorageData.h"
#include "town/TownTables.h"
#include "world/Start.h"

using namespace police;
using testing::ElementsAre;
using testing::IsEmpty;
using Record = PlayerStorageData;

namespace {

class RecordTest : public testing::Test {
protected:
    RecordTest() {
        static bool started = (StartWorld(), true);
        (void)started;
        engineLog.printing = false;
        preferences.DeleteAll();
        EnglishDataTool::Load();
    }
};

TEST_F(RecordTest, IsRestoredInTheNextRun) {
    clocks.milliseconds = 1'700'000'000'000;
    EXPECT_EQ(Record::EnergyBoll, 6);
    EXPECT_EQ(Record::BabyGameFailedCount, -1);
    EXPECT_EQ(Date(Record::LastGetEnergyTime).Unix(), 1'700'000'000);
    EXPECT_THAT(Record::BoughtWords(), IsEmpty());
    EXPECT_FALSE(preferences.HasKey("StorageData"));    // reading writes nothing

    Record::EnergyBoll = 4;
    Record::HasGuideParkourBefore = true;
    Record::SelectCharacter = SelectCharacterEnum::妮莎;
    Record::LastLostMoodTime = Date::FromUnix(5);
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

    Record::BoughtWords().push_back("pear");    // saved with the next change
    Record::EnergyBoll = 3;
    EnglishDataTool::Load();
    EXPECT_THAT(Record::BoughtWords(), ElementsAre("apple", "pear"));
}

TEST_F(RecordTest, UnwritableValueDoesNotStopOthersFromBeingSaved) {
    EXPECT_THROW(EnglishDataTool::SetObject("odd", std::vector<Vec3>{Vec3(1)}), NotSupportedException);
    Record::EnergyBoll = 4;
    EnglishDataTool::Load();
    EXPECT_EQ(Record::EnergyBoll, 4);
}

TEST_F(RecordTest, DeletedListsStayDeleted) {
    Record::BuyNewWord("apple");
    Record::AddSideQuestHavedCompleteWordID(7);
    Record::DeleteSideQuestHavedCompleteWordID();
    EXPECT_FALSE(EnglishDataTool::HasKey("SideQuestHavedCompleteWordID"));
    EnglishDataTool::DeleteAll();
    Record::BuyNewWord("pear");
    EXPECT_THAT(Record::BoughtWords(), ElementsAre("pear"));
}

TEST_F(RecordTest, DamagedRecordIsMovedAside) {
    for (const char* text : {"no base64!", "AAEC", ""}) {
        preferences.SetString("StorageData", text);
        EnglishDataTool::Load();
        EXPECT_EQ(Record::EnergyBoll, 6);
        Record::EnergyBoll = 1;
        EXPECT_EQ(preferences.GetString("StorageData.damaged"), text);
    }
}

}  // namespace
