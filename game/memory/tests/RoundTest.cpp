#include <gmock/gmock.h>

#include <algorithm>

#include "data/Preferences.h"
#include "memory/CaseState.h"

using namespace police;

namespace {

TEST(CaseState, RoundEndsAfterSevenCases) {
    preferences.DeleteAll();
    DataManage& state = DataManage::Instance();
    std::vector<CaseType> played;
    for (int i = 0; i < 7; i++) {
        CaseType next = state.GetDefaultCase();
        EXPECT_EQ(std::ranges::count(played, next), 0) << NameOf(next);
        played.push_back(next);
        DataManage::SetCaseType(next);
    }
    EXPECT_EQ(state.GetDefaultCase(), played[0]);    // a new round
    DataManage::SetCaseType(played[1]);              // out of turn
    DataManage::SetCaseType(played[0]);
    EXPECT_EQ(state.GetDefaultCase(), played[2]);
}

TEST(CaseState, KeepsTheBetterMedal) {
    preferences.DeleteAll();
    using enum MedalType;
    for (auto [won, kept] : {std::pair(Silver, Silver), {Bronze, Silver}, {None, Silver}, {Gold, Gold}}) {
        DataManage::SetMedalType(CaseType::Rob, won);
        EXPECT_EQ(DataManage::GetMedalType(CaseType::Rob), kept);
    }
    EXPECT_EQ(DataManage::GetMedalType(CaseType::Steal), None);
}

}  // namespace
