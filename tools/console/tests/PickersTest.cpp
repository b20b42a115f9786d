/*
 * Checks that deleting all data clears the stored record and also the values in memory.
 */
#include "console/Pickers.h"

#include <gmock/gmock.h>

#include "data/Preferences.h"
#include "memory/CaseState.h"

using namespace console;

namespace {

TEST(DeleteAllDataTestTest, DeletedDataDoesNotReturn) {
    engineLog.printing = false;
    PlayerStorageData::BuyNewWord("cat");
    CreateIce::SetIceLevel(LevelType::Hard);
    DeleteAllDataTest().OncLICK();
    EXPECT_EQ(CreateIce::levelType(), LevelType::Easy);
    EXPECT_FALSE(preferences.HasKey("StorageData"));

    // If "cat" were still in memory, this would write it back together with "dog".
    PlayerStorageData::BuyNewWord("dog");    // writes the whole record
    EnglishDataTool::Load();
    EXPECT_THAT(PlayerStorageData::BoughtWords(), testing::ElementsAre("dog"));
}

}  // namespace
