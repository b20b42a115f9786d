#include <gmock/gmock.h>

#include <set>

#include "data/Preferences.h"
#include "memory/CaseMemory.h"
#include "memory/CaseState.h"

using namespace police;
using namespace testing;

namespace {

TEST(CaseMemory, NeverDrawsTheSameLostThingTwiceInARow) {
    preferences.DeleteAll();
    std::set<LostThingType> drawn;
    for (int i = 0; i < 50; i++) {
        const LostThingType before = LostThingData::lostThingType;
        LostThingData::SetLostThingType();
        EXPECT_NE(LostThingData::lostThingType, before);
        drawn.insert(LostThingData::lostThingType);
    }
    EXPECT_THAT(drawn, ElementsAre(LostThingType::QianBao, LostThingType::ShouHuan, LostThingType::XiangLian));
}

TEST(CaseMemory, DrawsThreeDifferentCluesOfTheLevel) {
    for (auto [level, count] : {std::pair(LevelType::Easy, 6), {LevelType::Normal, 8}, {LevelType::Hard, 8}}) {
        preferences.SetInt("SecurityCheckLevel", int(level));
        std::set<int> seen;
        for (int i = 0; i < 100; i++) {
            CluesDataManage::SetClues();
            std::set<int> now(CluesDataManage::cluesList.begin(), CluesDataManage::cluesList.end());
            EXPECT_EQ(now.size(), 3u);
            seen.merge(now);
        }
        EXPECT_EQ(int(seen.size()), count);
        EXPECT_EQ(*seen.rbegin(), count - 1);
    }
}

TEST(CaseMemory, InvalidSavedLevelReadsAsEasy) {
    for (auto [kept, read] : {std::pair(-1, LevelType::Easy), {0, LevelType::Easy}, {2, LevelType::Hard}, {3, LevelType::Easy}}) {
        preferences.SetInt("CreateIce", kept);
        EXPECT_EQ(CookieMemory::levelType(), read) << kept;
    }
}

TEST(CaseMemory, RedrawsCluesThatTheLevelLacks) {
    preferences.SetInt("SecurityCheckLevel", int(LevelType::Easy));
    CluesDataManage::cluesList = {1, 5, 0};
    CluesDataManage::KeepClues();
    EXPECT_THAT(CluesDataManage::cluesList, ElementsAre(1, 5, 0));
    CluesDataManage::cluesList = {1, 7, 0};
    CluesDataManage::KeepClues();
    EXPECT_THAT(CluesDataManage::cluesList, Each(Lt(6)));
}

}  // namespace
