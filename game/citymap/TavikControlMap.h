#pragma once

#include "memory/CaseState.h"
#include "motion/Animator.h"
#include "parts/LineRenderer.h"
#include "parts/Singleton.h"
#include "physics/NavAgent.h"
#include "physics/NavArea.h"
#include "view/ContactBlob.h"

namespace police {

class ReporterMap;

// What happens between the officer getting off his car and the case's own game. One for each case; see Arrivals.h.
class BaseMoveToMap : public Component {
public:
    virtual void GetOff(Ref<ReporterMap> reporterMap) = 0;
    virtual bool GetsOffAtOnce() const { return true; }    // false: he waits in the car for the state "下车3"
    static void Describe(Type<BaseMoveToMap>&) {}
};

// On a car: its lights, and the place that it takes up for those on foot.
class CarControlMap : public Component {
public:
    Ref<Object> lightsEffect;
    float step = 1.25f;                         // metres from its middle to either side: where the officer gets out
    Ref<NavObstacle> m_navMesh;

    void SetActiLight() { lightsEffect->SetActive(true); }
    void HideLight() { lightsEffect->SetActive(false); }
    void OpenNavMesh() { m_navMesh->SetEnabled(true); }
    void CloseNavMesh() { m_navMesh->SetEnabled(false); }
    void OnCreated() override { m_navMesh = Get<NavObstacle>(); }
    static void Describe(Type<CarControlMap>& type);
};

// The cars that stay at the station today.
class IdleCarPosiMap : public Component {
public:
    std::vector<Ref<Object>> carPosi;
    void SetCar(Ref<Object> obj);               // into the next free place
    static void Describe(Type<IdleCarPosiMap>& type);

private:
    size_t index = 0;
};

// The blob below the officer's feet.
class TavikShadowMap : public Component {
public:
    Ref<Object> shadowTavik;
    void Show();
    void Hide();
    void OnFirstFrame() override;
    static void Describe(Type<TavikShadowMap>& type);

private:
    void Fade(float to, float time);
    Ref<ContactBlob> render;
    float oldStrength = 0;
    Vec3 oldLocal{0};
};

// Officer Tavik and his car on the map. Its object is what drives: it takes the officer along, and from the opening to the
// arrival the car of the case.
class TavikControlMap : public Singleton<TavikControlMap> {
public:
    Ref<Object> curve;                          // its children: the officer's way to the car; the last one is his seat
    std::vector<Ref<Object>> treeCar;           // the cars
    std::vector<std::shared_ptr<AnimatorGraph>> tavikAnimators;    // what he does in each of them
    Ref<Object> Tavik;
    Ref<IdleCarPosiMap> idleCar;
    Ref<NavAgent> navTavik;                     // on foot

    Ref<NavAgent> agent;                        // of the car, which the child drives
    Ref<Animator> tavikAnima, carAnima;
    Ref<CarControlMap> carControl;
    Ref<ReporterMap> reporter;                  // where he has arrived
    Ref<BaseMoveToMap> baseMoveToMap;

    void KaiChang();                            // he runs to the car and gets in
    void MoveToReporter(Ref<Object> endPoint, Ref<Object> talk);    // parks, and he gets out
    void TakeWheel();                           // he sits in the car: it drives where the child wants
    Vec3 Beside(Vec3 place, float along = 0) const;    // on the ground beside the car, on the side of that place

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<TavikControlMap>& type);

private:
    Routine Board();
    void OnStateEnter(Animator& anima, const StateInfo& info);
    void OnStateExit(Animator& anima, const StateInfo& info);
    Ref<TavikShadowMap> tavikShdow;
};

// Into the car or out of it.
void Hop(Ref<Object> who, Vec3 to);

// Puts somebody on his way, at a share of it: he turns into it first, then looks where he goes.
void WalkAlong(Object& walker, const ZRKTPath& way, float share);

}  // namespace police
