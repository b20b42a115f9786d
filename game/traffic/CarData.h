#pragma once

#include <vector>

#include "memory/CaseState.h"
#include "world/Scene.h"

namespace police {

// Direction in which a car drives. left: towards the first point of its road; right: towards the last.
enum class CarDirection { left, right, None };
enum class CarColor { red, yellow, blue, green, None };
enum class CarType { Truck, Bus, Travel, MiniCar, None };

struct CarDataTraffic {
    CarDirection carDirection = CarDirection::left;
    CarColor carColor = CarColor::None;
    float carSpeed = 1;   // factor for the normal speed; RandomOfCar sets it to 1
    CarType carType = CarType::None;
    int roadIndex = 0;    // index of the road on which the car comes
    static void Describe(Type<CarDataTraffic>& type);
};

struct CarDataConfig {
    float CreateTime = 0;    // ignored
    CarDataTraffic carDataTraffic;
    static void Describe(Type<CarDataConfig>& type);
};

// One wave of cars in the traffic jam, in the order in which they come.
class GameDataTraffic : public Table {
public:
    std::vector<CarDataConfig> carDataConfig;
    static void Describe(Type<GameDataTraffic>& type);
};

// Chooses the colours of roads and cars at random. A car never has the colour of the road on which it comes.
class RandomCarDataTraffic {
public:
    RandomCarDataTraffic(LevelType level, Random& random) : level(level), random(random) {}

    std::vector<CarColor> road;    // the colours of the roads, by road index

    const std::vector<CarColor>& GetRandomRoadIndex();    // chooses the colours for this level; returns `road`
    void SeleteRoad(int count);             // sets `road` to `count` colours at random
    void RandomOfCar(std::vector<GameDataTraffic>& gameDataTraffic);    // chooses colour and type of each car
    CarColor RandomColor(CarColor roadColor);    // a random colour other than roadColor

private:
    LevelType level;
    Random& random;
};

}  // namespace police
