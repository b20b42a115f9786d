#include "traffic/CarData.h"

namespace police {

void CarDataTraffic::Describe(Type<CarDataTraffic>& type) {
    type.Field("carDirection", &CarDataTraffic::carDirection);
    type.Field("carColor", &CarDataTraffic::carColor);
    type.Field("carSpeed", &CarDataTraffic::carSpeed);
    type.Field("carType", &CarDataTraffic::carType);
    type.Field("roadIndex", &CarDataTraffic::roadIndex);
}
void CarDataConfig::Describe(Type<CarDataConfig>& type) {
    type.Field("CreateTime", &CarDataConfig::CreateTime);
    type.Field("carDataTraffic", &CarDataConfig::carDataTraffic);
}
void GameDataTraffic::Describe(Type<GameDataTraffic>& type) {
    type.Base<Table>();
    type.Field("carDataConfig", &GameDataTraffic::carDataConfig);
}

const std::vector<CarColor>& RandomCarDataTraffic::GetRandomRoadIndex() {
    using enum CarColor;
    if (level == LevelType::Easy) return road = {blue, yellow, red};
    SeleteRoad(level == LevelType::Hard ? 4 : 3);
    return road;
}

void RandomCarDataTraffic::SeleteRoad(int count) {
    road = {CarColor::red, CarColor::yellow, CarColor::blue, CarColor::green};
    road.resize(size_t(count));
    random.Shuffle(road);
}

void RandomCarDataTraffic::RandomOfCar(std::vector<GameDataTraffic>& gameDataTraffic) {
    for (GameDataTraffic& wave : gameDataTraffic)
        for (CarDataConfig& config : wave.carDataConfig) {
            CarDataTraffic& car = config.carDataTraffic;
            car.carColor = RandomColor(road.at(size_t(car.roadIndex)));
            car.carType = CarType(random.Range(0, int(CarType::None)));
            car.carSpeed = 1;
        }
}

CarColor RandomCarDataTraffic::RandomColor(CarColor roadColor) {
    CarColor color;
    do color = CarColor(random.Range(0, level == LevelType::Hard ? 4 : 3));
    while (color == roadColor);
    return color;
}

}  // namespace police
