#pragma once

#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"
#include "memory/MapState.h"

namespace police {

// Adds the subclass of ArrivalMap for a case to the officer's car. Returns null for CaseType::None.
Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type);

// Base class for what happens when the officer's car has reached the reporter, the character who called the police. Plays
// the sounds of the officer getting into the car and out of it.
class ArrivalMap : public BaseMoveToMap {
public:
    void OnFirstFrame() override;

private:
    void OnStateEnter(Animator& anima, const StateInfo& info);
};

// The officer walks up to the reporter and talks with him. Each case has a subclass, whose Talk() calls the steps below.
class TalkMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

protected:
    explicit TalkMap(float cameraWaits = 1) : cameraWaits(cameraWaits) {}
    virtual Routine Talk() = 0;

    Routine Salute(std::string voice, float pause = 0.5f);    // the officer salutes and speaks; pause: seconds afterwards
    Routine Say(std::string voice, float pause = 0.5f);    // the officer speaks
    Routine Listen(float pause = 0.5f);             // the reporter speaks his next line
    void FaceCaller();                              // the officer turns to the reporter, and a little to the camera
    void LookAt(size_t view, std::function<void()> then = nullptr);    // moves the camera to the reporter's cameraObjs[view]
    void WalkOff(float speed);                      // the officer walks to the reporter's door
    void WalkOffTogether();                         // officer and reporter walk to the door together

    Ref<ReporterMap> reporter;

private:
    Routine Meet();
    Routine Speak(std::string voice, float pause);
    Routine BeckonChild();                          // on his way, the officer turns to the player and waves
    float cameraWaits;                              // seconds before the camera flies to the view of the talk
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

// The bank robbery: the officer gets out and runs after the robber.
class TavikMoveToRoblMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

private:
    Routine Chase(Ref<Object> robber);
};

}  // namespace police
