#include <gmock/gmock.h>

#include <set>

#include "memory/CaseState.h"
#include "traffic/CarData.h"

using namespace police;
using enum CarColor;

namespace {

TEST(CarData, CarsNeverHaveTheColourOfTheirRoad) {
    Random random(7);
    for (LevelType level : {LevelType::Easy, LevelType::Normal, LevelType::Hard}) {
        const int roads = level == LevelType::Hard ? 4 : 3;
        RandomCarDataTraffic lots(level, random);
        std::set<std::vector<CarColor>> orders;
        std::set<CarType> types;
        for (int round = 0; round < 200; round++) {
            orders.insert(lots.GetRandomRoadIndex());
            const std::set<CarColor> colours(lots.road.begin(), lots.road.end());
            ASSERT_EQ(int(colours.size()), roads);
            std::vector<GameDataTraffic> waves(2);
            for (GameDataTraffic& wave : waves)
                for (int road = 0; road < roads; road++) wave.carDataConfig.emplace_back().carDataTraffic.roadIndex = road;
            lots.RandomOfCar(waves);
            for (const GameDataTraffic& wave : waves)
                for (const CarDataConfig& config : wave.carDataConfig) {
                    const CarDataTraffic& car = config.carDataTraffic;
                    EXPECT_NE(car.carColor, lots.road[size_t(car.roadIndex)]);
                    EXPECT_TRUE(colours.contains(car.carColor)) << "no road has this car's colour";
                    types.insert(car.carType);
                }
        }
        EXPECT_EQ(types.size(), 4u);
        EXPECT_EQ(orders.size(), level == LevelType::Easy ? 1u : level == LevelType::Normal ? 6u : 24u);
    }
}

}  // namespace
