#include "securitycheck/Packing.h"

#include <gmock/gmock.h>

#include <map>
#include <string>

using namespace police;
using testing::Contains;

namespace {

using Names = std::vector<std::string>;

TEST(Packing, AllStolenThingsAreInTheThiefsSuitcase) {
    const Names stolen{"ball", "duck", "boat"};
    Names others;
    for (int i = 0; i < 20; i++) others.push_back("thing " + std::to_string(i));
    std::map<int, int> thieves;
    for (unsigned seed = 0; seed < 300; seed++) {
        const int level = int(seed % 3);
        const Names alike = level == 2 ? Names{"other ball", "other duck", "other boat"} : Names{};
        engine::Random random(seed);
        const Packing<std::string> luggage(level, stolen, alike, others, random);
        thieves[luggage.ofThief]++;
        Names all;
        for (const Names& suitcase : luggage.suitcases) {
            ASSERT_EQ(suitcase.size(), size_t(5 + level));
            all.insert(all.end(), suitcase.begin(), suitcase.end());
        }
        for (const std::string& thing : stolen) EXPECT_THAT(luggage.suitcases[size_t(luggage.ofThief)], Contains(thing));
        for (const std::string& thing : alike) EXPECT_THAT(all, Contains(thing));
        std::ranges::sort(all);
        EXPECT_EQ(std::ranges::adjacent_find(all), all.end()) << "a thing is packed twice";
    }
    for (int suitcase = 0; suitcase < 3; suitcase++) EXPECT_GT(thieves[suitcase], 70);
}

TEST(Packing, TheThiefIsNeverTheSameTwiceInARow) {
    engine::Random random(1);
    std::map<int, int> after1;
    for (int i = 0; i < 900; i++) after1[NextThief(1, random)]++;
    EXPECT_EQ(after1[1], 0);
    EXPECT_NEAR(after1[2], 600, 60);
    EXPECT_NEAR(after1[0], 300, 60);
}

TEST(Packing, ManyWrongTapsLowerTheLevel) {
    EXPECT_EQ(NextLevel(0, 5), 1);
    EXPECT_EQ(NextLevel(1, 6), 0);
    EXPECT_EQ(NextLevel(2, 0), 2);
    EXPECT_EQ(NextLevel(0, 30), 0);
}

}  // namespace
