#pragma once

#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"
#include "memory/MapState.h"

namespace police {

// Adds the component for the arrival at this case to the officer's car. Returns null for CaseType::None.
Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type);

// The base of all arrivals: plays the sounds of getting into the car and out of it.
class ArrivalMap : public BaseMoveToMap {
public:
    void OnFirstFrame() override;

private:
    void OnStateEnter(Animator& anima, const StateInfo& info);
};

// A talk beside the car. The officer walks up to the reporter; then the case's Talk() runs, which is made of the steps below.
class TalkMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

protected:
    explicit TalkMap(float cameraWaits = 1) : cameraWaits(cameraWaits) {}
    virtual Routine Talk() = 0;

    Routine Salute(std::string voice, float pause = 0.5f);    // the officer's first line; pause: seconds after it
    Routine Say(std::string voice, float pause = 0.5f);
    Routine Listen(float pause = 0.5f);             // the reporter's next line
    void FaceCaller();                              // the officer turns to him, yet a little to the child too
    void LookAt(size_t view, std::function<void()> then = nullptr);    // view: index in the reporter's cameraObjs
    void WalkOff(float speed);                      // the officer walks to the reporter's door
    void WalkOffTogether();

    Ref<ReporterMap> reporter;

private:
    Routine Meet();
    Routine Speak(std::string voice, float pause);
    Routine BeckonChild();                          // the officer turns round on his way, and waves to the child
    float cameraWaits;                              // seconds until the camera follows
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
