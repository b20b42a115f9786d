/*
 * Draws many times from the random choices of the lost thing and of the clues, to check that each
 * draw obeys its rule and that all the expected values turn up.
 */
#include <gmock/gmock.h>

#include <set>

#include "data/Preferences.h"
#include "foundation/CaseMemory.h"

using namespace police;
using namespace testing;

namespace {

TEST(CaseMemory, NothingIsLostTwiceInARow) {
    preferences.DeleteAll();
    std::set<LostThingType> drawn;
    for (int i = 0; i < 50; i++) {
        const LostThingType before = LostThingData::lostThingType;
        LostThingData::SetLostThingType();
        EXPECT_NE(LostThingData::lostThingType, before);
        drawn.insert(LostThingData::lostThingType);
    }
    // The set is sorted, so the things are listed by their enum values, not in the order drawn.
    EXPECT_THAT(drawn, ElementsAre(LostThingType::QianBao, LostThingType::ShouHuan, LostThingType::XiangLian));
}

TEST(CaseMemory, ThreeThingsAreStolenOfThoseThatTheLevelHas) {
    for (auto [level, count] : {std::pair(LevelType::Easy, 6), {LevelType::Normal, 8}, {LevelType::Hard, 8}}) {
        preferences.SetInt("SecurityCheckLevel", int(level));
        std::set<int> seen;
        for (int i = 0; i < 100; i++) {
            CluesDataManage::SetClues();
            std::set<int> now(CluesDataManage::cluesList.begin(), CluesDataManage::cluesList.end());
            // The set drops duplicates, so a size of 3 means three different clues.
            EXPECT_EQ(now.size(), 3u);
            seen.merge(now);
        }
        EXPECT_EQ(int(seen.size()), count);
        EXPECT_EQ(*seen.rbegin(), count - 1);
    }
}

}  // namespace
