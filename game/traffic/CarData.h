#pragma once

#include <vector>

#include "memory/CaseState.h"
#include "world/Scene.h"

namespace police {

enum class CarDirection { left, right, None };    // along a road: towards its first point, towards its last
enum class CarColor { red, yellow, blue, green, None };
enum class CarType { Truck, Bus, Travel, MiniCar, None };

struct CarDataTraffic {
    CarDirection carDirection = CarDirection::left;
    CarColor carColor = CarColor::None;
    float carSpeed = 1;
    CarType carType = CarType::None;
    int roadIndex = 0;    // the road on which it comes
    static void Describe(Type<CarDataTraffic>& type);
};

struct CarDataConfig {
    float CreateTime = 0;    // ignored
    CarDataTraffic carDataTraffic;
    static void Describe(Type<CarDataConfig>& type);
};

// One wave of cars, in the order in which they come.
class GameDataTraffic : public Table {
public:
    std::vector<CarDataConfig> carDataConfig;
    static void Describe(Type<GameDataTraffic>& type);
};

// Chooses the colours of roads and cars at random. No car has the colour of the road on which it comes.
class RandomCarDataTraffic {
public:
    RandomCarDataTraffic(LevelType level, Random& random) : level(level), random(random) {}

    std::vector<CarColor> road;    // colours, by road

    const std::vector<CarColor>& GetRandomRoadIndex();    // chooses the roads' colours for this level
    void SeleteRoad(int count);             // chooses this many colours
    void RandomOfCar(std::vector<GameDataTraffic>& gameDataTraffic);
    CarColor RandomColor(CarColor roadColor);    // any other colour

private:
    LevelType level;
    Random& random;
};

}  // namespace police
