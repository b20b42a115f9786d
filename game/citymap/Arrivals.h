#pragma once

#include "citymap/ReporterMap.h"
#include "citymap/TavikControlMap.h"
#include "memory/CaseState.h"
#include "memory/MapState.h"

namespace police {

// Adds a component to the officer's car. It controls his visit to the reporter, the character who called the police, in a case
// of this type. Returns null for CaseType::None.
Ref<BaseMoveToMap> AddArrival(Object& car, CaseType type);

// Base class of the arrivals: what the officer does after his car has reached the reporter. Plays the sounds when the officer
// gets into the car and out of it.
class ArrivalMap : public BaseMoveToMap {
public:
    void OnFirstFrame() override;

private:
    void OnStateEnter(Animator& anima, const StateInfo& info);
};

// The officer walks up to the reporter and talks with him. The subclass for a case implements Talk() with the steps below.
class TalkMap : public ArrivalMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;

protected:
    explicit TalkMap(float cameraWaits = 1, float cameraFlies = 2) : cameraWaits(cameraWaits), cameraFlies(cameraFlies) {}
    virtual Routine Talk() = 0;

    // voice: the name of a voice clip, such as "03003". pause: seconds to wait after the words.
    // soundAfter: seconds until the salute is heard.
    Routine Salute(std::string voice, float pause = 0.5f, float soundAfter = 0);    // the officer salutes and speaks
    Routine Ask(std::string voice, float pause = 0.5f);    // the officer asks the reporter
    Routine Comfort(std::string voice, float pause = 0.5f);
    Routine Say(std::string voice, float pause = 0.5f);    // the officer promises his help
    Routine Invite(std::string voice);              // like Say(), and then he waves to the child to come along
    Routine Listen(float pause = 0.5f);             // the reporter speaks his next line, and the officer reacts to it
    void FaceCaller();                              // turns the officer to a point between reporter and camera
    void LookFrom(size_t view, std::function<void()> then = nullptr);    // moves the camera to the reporter's cameraObjs[view]
    void WalkOff(float speed);                      // the officer walks to the reporter's doorPoint, and looks back at the child
    void WalkOffTogether();                         // both walk there, the reporter first

    Ref<ReporterMap> reporter;

private:
    Routine Meet();
    Routine Speak(std::string voice, float pause);
    float cameraWaits;                              // seconds after GetOff() until the camera flies to the view of the talk
    float cameraFlies;                              // seconds that this flight takes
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
