#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "physics/NavAgent.h"
#include "sound/AudioSource.h"
#include "world/Tween.h"

namespace police {

// Loads the characters who stroll through the town in a case, and shows them when the opening flight reaches the case.
class NpcControlMap : public Component {
public:
    Ref<Object> obj;                           // a placeholder for scene authors; destroyed at the start
    std::vector<Ref<Object>> listObjs;
    void LoadObj(const std::string& name);     // adds a stroller, hidden
    void OnFirstFrame() override;
    static void Describe(Type<NpcControlMap>& type) { type.Field("obj", &NpcControlMap::obj); }

private:
    void CreateObj();
    void ShowObj();
};

// Walks to a random place, stands there for a while, and goes on.
class NpcPatrol : public Component {
public:
    Ref<Object> PointsParent;                  // its children are the places
    float normalAgentSpeed = 1.2f;             // metres a second
    float idleTime = 4;                        // idle loops per stop, roughly
    Ref<Object> cloth;                         // an outfit to put on

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<NpcPatrol>& type);

private:
    void GotoNextPoint();
    void Call();
    Ref<NavAgent> agent;
    Ref<Animator> animator;
    float nextIdleTimee = 4;                   // idle loops at this stop
};

// A bird that flies up before the car, and comes back later.
class BirdMap : public Component, public ContactListener {
public:
    void OnFirstFrame() override;
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<BirdMap>&) {}

private:
    void Exit();
    Tween FlyTo(Vec3 place);
    Ref<Animator> anima;
    Vec3 oldPosi{0};                           // where it sits
    Tween flight;
    CallId back = 0;                           // the scheduled return
};

// Plays the object's sound every few seconds.
class PlayNPCSoundMap : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<PlayNPCSoundMap>& type) { type.Requires<AudioSource>(); }

private:
    float time = 0;
};

}  // namespace police
