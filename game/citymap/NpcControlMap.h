#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "physics/NavAgent.h"
#include "sound/AudioSource.h"
#include "world/Tween.h"

namespace police {

// Who strolls through the town today. They come with a new case and show when the opening flight reaches it.
class NpcControlMap : public Component {
public:
    Ref<Object> obj;                           // keeps their place while the scene is built
    std::vector<Ref<Object>> listObjs;
    void LoadObj(const std::string& name);     // shown with the next case
    void OnFirstFrame() override;
    static void Describe(Type<NpcControlMap>& type) { type.Field("obj", &NpcControlMap::obj); }

private:
    void CreateObj();
    void ShowObj();
};

// Strolls to one of some places, stands a while, and goes on.
class NpcPatrol : public Component {
public:
    Ref<Object> PointsParent;                  // whose children are the places
    float normalAgentSpeed = 1.2f;             // metres a second
    float idleTime = 4;                        // rounds of standing, about
    Ref<Object> cloth;                         // an outfit to put on

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<NpcPatrol>& type);

private:
    void GotoNextPoint();
    void Call();
    Ref<NavAgent> agent;
    Ref<Animator> animator;
    float nextIdleTimee = 4;                   // rounds, this time
};

// Flies up before the car, and comes back.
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
    CallId back = 0;                           // its return, while it is away
};

// Is heard now and then.
class PlayNPCSoundMap : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<PlayNPCSoundMap>& type) { type.Requires<AudioSource>(); }

private:
    float time = 0;
};

}  // namespace police
