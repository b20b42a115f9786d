#pragma once

#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"
#include "memory/MapState.h"

namespace police {

// Adds the arrival of the case to the officer's car; missing when no case is being played.
Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type);

// Has the sounds of the car's doors, also when nobody is to be met.
class ArrivalMap : public BaseMoveToMap {
public:
    void OnFirstFrame() override;

private:
    void OnStateEnter(Animator& anima, const StateInfo& info);
};

// A talk beside the car. The officer walks up to the reporter; then the case's own script runs, made of the steps below.
class TalkMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

protected:
    explicit TalkMap(float cameraWaits = 1) : cameraWaits(cameraWaits) {}
    virtual Routine Talk() = 0;

    Routine Salute(std::string voice, float pause = 0.5f);    // the officer's first line; seconds after it
    Routine Say(std::string voice, float pause = 0.5f);
    Routine Listen(float pause = 0.5f);             // seconds after the reporter's line
    void LookAt(size_t view, std::function<void()> then = nullptr);    // of the reporter's cameraObjs
    void WalkOff(float speed);                      // the officer, to the reporter's door
    void WalkOffTogether();

    Ref<ReporterMap> reporter;

private:
    Routine Meet();
    Routine Speak(std::string voice, float pause);
    Routine BeckonChild();                          // he turns round on his way and waves
    float cameraWaits;                              // seconds before the camera comes along
};

class TavikMoveToStealMap : public TalkMap {
public:
    TavikMoveToStealMap() : TalkMap(2) {}
    Routine Talk() override;
};
class TavikMoveToLosthingsMap : public TalkMap { Routine Talk() override; };
class TavikMoveToTrifficlMap : public TalkMap { Routine Talk() override; };
class TavikMoveToPet : public TalkMap { Routine Talk() override; };
class LoseStation : public TalkMap { Routine Talk() override; };

// The officer runs after the robber.
class TavikMoveToRoblMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

private:
    Routine Chase(Ref<Object> robber);
};

}  // namespace police
