#pragma once

#include "citymap/Arrivals.h"
#include "citymap/Reporters.h"

namespace police {

constexpr const char* RidePage = "场景时长-刺猬迷路案页面";    // name of the timer that measures the ride

// The little hedgehog who can't find his father, and has called the police. The lost-way case begins with him.
class LoseWayMap : public CallerMap {
public:
    Ref<Object> m_getOnCar, m_getOnCar0;     // car doors: `m_getOnCar` for the hedgehog, `m_getOnCar0` for the officer
    Ref<Object> m_getOnCar1, backSeat;       // seats: `m_getOnCar1` for the officer, `backSeat` for the hedgehog
    Ref<Object> helper;                      // where the officer stands to help the hedgehog into the car
    Ref<Object> kerb;                        // where the car is parked while they get in

    LoseWayMap() : CallerMap({}) {}
    void BeginTalk(int line) override;
    void OnCarArrived() override;
    static void Describe(Type<LoseWayMap>& type);
};

// The first half of the lost-way case: the officer comforts the little hedgehog, the player solves a jigsaw, and officer and
// hedgehog get into the car.
class LoseWayMoveToMap : public TalkMap {
public:
    LoseWayMoveToMap() : TalkMap(1.5f) {}
    void GetOff(Ref<ReporterMap> reporterMap) override;
    Routine Talk() override;
    void GetOnCar() { Start(GotoPoliceCar()); }
    void OnCarMoveEnd() {}
    void OnFirstFrame() override;            // puts a back seat in the place of the car's wing
    void OnDestroyed() override;

private:
    Routine GotoPoliceCar();
    Routine Walk(Ref<Object> who, Vec3 to, float speed);    // in metres a second
    Routine Board(Ref<Object> who, Ref<Object> seat);
    bool isGeneratorEnd = false;             // true: officer and hedgehog sit in the car
};

}  // namespace police
