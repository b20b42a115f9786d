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

// Controls what the officer does between his arrival at the reporter (the character who called the police) and the game of the
// case. Most subclasses are in Arrivals.h.
class BaseMoveToMap : public Component {
public:
    virtual void GetOff(Ref<ReporterMap>) {}    // called when the officer has got out of the car, with the reporter
    // true: the officer gets out at once; false: he stays in the car until the subclass plays his animation "下车3".
    virtual bool GetsOffAtOnce() const { return true; }
    static void Describe(Type<BaseMoveToMap>&) {}
};

// A police car: its lights, and the obstacle that makes characters on foot walk around the car.
class CarControlMap : public Component {
public:
    Ref<Object> lightsEffect;
    Ref<NavObstacle> m_navMesh;

    void SetActiLight() { lightsEffect->SetActive(true); }
    void HideLight() { lightsEffect->SetActive(false); }
    void OpenNavMesh() { m_navMesh->SetEnabled(true); }
    void CloseNavMesh() { m_navMesh->SetEnabled(false); }
    void OnCreated() override { m_navMesh = Get<NavObstacle>(); }
    static void Describe(Type<CarControlMap>& type);
};

// Parking places behind the police station, for the officer's cars that the current case doesn't use.
class IdleCarPosiMap : public Component {
public:
    std::vector<Ref<Object>> carPosi;
    void SetCar(Ref<Object> obj);               // puts a car into the next free place
    static void Describe(Type<IdleCarPosiMap>& type);

private:
    size_t index = 0;
};

// The soft shadow below the officer's feet.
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

// Officer Tavik and his car on the map. Driving moves this component's object. The officer is always attached to this object,
// and the car only while the child drives: from TakeWheel() to the arrival at the reporter.
class TavikControlMap : public Singleton<TavikControlMap> {
public:
    Ref<Object> curve;                          // its children mark the officer's path to the car; the last one is his seat
    std::vector<Ref<Object>> treeCar;           // the officer's cars; each case uses one
    std::vector<std::shared_ptr<AnimatorGraph>> tavikAnimators;    // the officer's animator for each car in treeCar
    Ref<Object> Tavik;
    Ref<IdleCarPosiMap> idleCar;
    Ref<NavAgent> navTavik;                     // moves the officer when he is on foot

    Ref<NavAgent> agent;                        // moves the car, which the child drives
    Ref<Animator> tavikAnima, carAnima;
    Ref<CarControlMap> carControl;
    Ref<ReporterMap> reporter;                  // the reporter to whom the officer drove last
    Ref<BaseMoveToMap> baseMoveToMap;

    void KaiChang();                            // the opening: the officer runs to the car and gets in
    void MoveToReporter(Ref<Object> endPoint, Ref<Object> talk);    // parks at the reporter; ignores both arguments
    void TakeWheel();                           // lets the child drive; call when the officer sits in the car

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<TavikControlMap>& type);

private:
    Routine Board();
    Vec3 Beside(Vec3 place) const;              // returns where the officer lands when he hops out of the car towards `place`
    void OnStateEnter(Animator& anima, const StateInfo& info);
    void OnStateExit(Animator& anima, const StateInfo& info);
    Ref<TavikShadowMap> tavikShdow;
};

// Makes a character hop into the car or out of it.
void Hop(Ref<Object> who, Vec3 to);

// Moves a character along a path and turns him in walking direction. Call in each frame. share: the fraction of the path that
// he has walked, 0 to 1.
void WalkAlong(Object& walker, const ZRKTPath& way, float share);

}  // namespace police
