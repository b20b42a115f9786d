#pragma once

#include <optional>

#include "motion/Animator.h"
#include "physics/NavAgent.h"
#include "soundtrack/SoundManager.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police {

// The reporter: the character who called the police and waits for the officer. He reacts when the officer's car arrives.
// Then the case's talk (Arrivals.h) makes him speak line by line, and walk off.
class ReporterMap : public Component {
public:
    Ref<Object> NPC;                          // the reporter's visible figure, which walks
    std::vector<Ref<Camera>> cameraObjs;      // camera views. 0: the arrival, 1: the talk; others depend on the case
    // endPoint: where the officer's car parks.
    // talkPoint: where the officer stands during the talk.
    // doorPoint: where officer and reporter go after the talk.
    Ref<Object> endPoint, talkPoint, doorPoint;
    Ref<Object> showEffect;                   // highlights the reporter until the officer's car arrives

    Ref<NavAgent> nav;
    Ref<Animator> anima;
    AudioRecord sound = AudioData::Empty();   // the voice clip of his current line

    static Ref<ReporterMap> OfVisit();        // returns the map's reporter; null if there is none

    void OnTrigger(const std::string& name);  // call when the officer's car arrives; ignores the name
    float Talk();                             // speaks his next line; returns its length in seconds
    void Move2Point() { MoveTo(); }

    virtual void BeginTalk(int) {}            // a subclass plays the line of this number and sets `sound`
    virtual void EndTalk(int) {}              // called when the line of this number has ended
    virtual void OnCarArrived() {}
    virtual void MoveTo() {}                  // called when the reporter walks off, so that a subclass can open a door for him

    void OnFirstFrame() override;
    static void Describe(Type<ReporterMap>& type);

private:
    Routine SpeakLine();
    float soundLen = 3;
    int soundIndex = 0;
};

// A trigger area near a reporter. When the officer's car enters the area, calls OnTrigger() of that reporter. This component
// must be on a child object of the reporter's object.
class OnTriggerMap : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
};

bool IsOfficersCar(const Collider& collider);

// Loads the reporter of the case. When the case begins, the camera first flies to the place of the case; the reporter appears
// when the camera arrives there.
class ReporterMannageMap : public Singleton<ReporterMannageMap> {
public:
    inline static int randomId = 0;           // lost-way case: the place where the hedgehog's father waits, 0 or 1
    Ref<Object> reporterObj;                  // the loaded reporter; hidden until the camera arrives

    void LoadObj(const std::string& path);    // loads reporterObj from the template of this path
    void SpawnMapThings(int id);              // lost-way case: replaces the lost hedgehog with his father; ignores id
    void SpawnObject(int id);                 // lost-way case: only adds the hedgehog's father; ignores id
    int NextPlace();                          // lost-way case: returns the randomId that SpawnObject() will choose

    void OnFirstFrame() override;
    static void Describe(Type<ReporterMannageMap>& type);

private:
    void show();
    std::optional<int> nextPlace;
};

}  // namespace police
