#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "physics/NavAgent.h"
#include "sound/AudioSource.h"
#include "world/Tween.h"

namespace police {

// Loads the characters who stroll through the town. When a case begins, the camera first flies to the place of the case; the
// characters appear when the camera arrives there.
class NpcControlMap : public Component {
public:
    Ref<Object> obj;                           // placeholder for scene authors; destroyed when the scene starts
    std::vector<Ref<Object>> listObjs;         // the loaded characters
    void LoadObj(const std::string& name);     // adds a character, hidden; name: path of his template
    void OnFirstFrame() override;
    static void Describe(Type<NpcControlMap>& type) { type.Field("obj", &NpcControlMap::obj); }

private:
    void CreateObj();
    void ShowObj();
};

// Makes a character walk to a random place, stand there for a while, and go on.
class NpcPatrol : public Component {
public:
    Ref<Object> PointsParent;                  // its children are the places
    float normalAgentSpeed = 1.2f;             // metres a second
    float idleTime = 4;                        // how long he stands, in loops of the idle animation, roughly
    Ref<Object> cloth;                         // an outfit that he puts on; may be null

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<NpcPatrol>& type);

private:
    void GotoNextPoint();
    void Call();
    Ref<NavAgent> agent;
    Ref<Animator> animator;
    float nextIdleTimee = 4;                   // idleTime for the current stop, varied at random
};

// A bird that flies away when the officer's car comes near, and returns later.
class BirdMap : public Component, public ContactListener {
public:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<BirdMap>&) {}

private:
    void Exit();
    void SetFlying(bool flies);                // false: sits
    Tween FlyTo(Vec3 place);
    Ref<Animator> anima;
    Vec3 oldPosi{0};                           // where the bird sits
    Tween flight;
    bool isFlying = false, isUnseen = false;
    CallId back = 0;                           // ID of the delayed call that lets the bird return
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
