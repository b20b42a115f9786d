#pragma once

#include "citymap/Arrivals.h"

// The second half of the case: the ride to the hedgehog's father, and how they meet.
namespace police {

struct SpawnManager {
    static void OnSpawnObject();             // places the father and the way to him; the child drives again
};

// The father, who is looking for his child.
class LoseWayFindParent : public ReporterMap {
public:
    Ref<Object> m_getOnCar, m_getOnCar0;     // where child and father run to

    void BeginTalk(int line) override;
    void EndTalk(int line) override;
    void OnCarArrived() override;
    static void Describe(Type<LoseWayFindParent>& type);

private:
    Routine Call();
    Routine Pace();
    bool isHasPlay = false;                  // the car has arrived
};

// A father who only stands there, for scenes with a story of their own.
class GFindFatherMap : public ReporterMap {
public:
    static void Describe(Type<GFindFatherMap>& type) { type.Base<ReporterMap>(); }
};

// The officer stays in the car until the father waves; then all three get together.
class LoseWayGetOff : public TalkMap {
public:
    LoseWayGetOff() : TalkMap(2) {}
    bool GetsOffAtOnce() const override { return false; }
    void GetOff(Ref<ReporterMap> father) override;
    Routine Talk() override;
    void GetOnCar() { LookAt(3); }
    void OnFirstFrame() override;            // shows the way
    void OnFrame() override;                 // debug builds: H moves the camera closer, J the officer to the father
    void OnDestroyed() override;

private:
    Routine BeginRun();
    Routine TalkWithCiWei();                 // father and child hug
    Ref<Object> child;
    bool isTogether = false;                 // they have hugged
};

}  // namespace police
