#pragma once

#include "citymap/Arrivals.h"

// The second half of the lost-way case: the officer drives a little hedgehog to his father.
namespace police {

struct SpawnManager {
    static void OnSpawnObject();             // puts the hedgehog's father on the map; starts the drive to him
};

// The little hedgehog's father, who is looking for his son.
class LoseWayFindParent : public ReporterMap {
public:
    Ref<Object> m_getOnCar, m_getOnCar0;     // `m_getOnCar`: where the son runs to; `m_getOnCar0`: where the father runs to

    void BeginTalk(int line) override;
    void EndTalk(int line) override;
    void OnCarArrived() override;
    static void Describe(Type<LoseWayFindParent>& type);

private:
    Routine Call();
    Routine Search();
    bool isHasPlay = false;                  // true: the officer's car has arrived
};

// A simpler version of the little hedgehog's father. The game uses LoseWayFindParent instead.
class GFindFatherMap : public ReporterMap {
public:
    static void Describe(Type<GFindFatherMap>& type) { type.Base<ReporterMap>(); }
};

// The arrival at the little hedgehog's father. The officer stays in the car until the father waves. Then father and son run to
// each other, and both thank the officer.
class LoseWayGetOff : public TalkMap {
public:
    LoseWayGetOff() : TalkMap(2, 1.5f) {}
    bool GetsOffAtOnce() const override { return false; }
    void GetOff(Ref<ReporterMap> father) override;
    Routine Talk() override;
    void GetOnCar() { LookFrom(3); }
    void OnFirstFrame() override;            // shows the way to the father
    void OnFrame() override;                 // debug builds: key H moves the camera closer; J moves the officer to the father
    void OnDestroyed() override;

private:
    Routine BeginRun();
    Routine TalkWithCiWei();                 // father and son hug
    Ref<Object> child;
    bool isTogether = false;                 // true: father and son have hugged
};

}  // namespace police
