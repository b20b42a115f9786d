#pragma once

#include "citymap/Arrivals.h"
#include "citymap/Reporters.h"

namespace police {

constexpr const char* RidePage = "场景时长-刺猬迷路案页面";    // a page timer: the ride in the car

// The little hedgehog, who can't find his father.
class LoseWayMap : public CallerMap {
public:
    Ref<Object> m_getOnCar, m_getOnCar0;     // where he and the officer climb into the car
    Ref<Object> m_getOnCar1, backSeat;       // where the officer and he sit
    Ref<Object> helper;                      // where the officer gives him a hand

    LoseWayMap() : CallerMap({}) {}
    void BeginTalk(int line) override;
    void OnCarArrived() override;
    static void Describe(Type<LoseWayMap>& type);
};

// The first half of the case: the officer comforts him, the child puts a jigsaw together, and both get into the car.
class LoseWayMoveToMap : public TalkMap {
public:
    LoseWayMoveToMap() : TalkMap(1.5f) {}
    void GetOff(Ref<ReporterMap> reporterMap) override;
    Routine Talk() override;
    void GetOnCar() { Start(GotoPoliceCar()); }
    void OnCarMoveEnd() {}
    void OnDestroyed() override;

private:
    Routine GotoPoliceCar();
    Routine Board(Ref<Object> who, Ref<Object> seat);
    bool isGeneratorEnd = false;             // both sit in the car
};

}  // namespace police
