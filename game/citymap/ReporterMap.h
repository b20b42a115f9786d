#pragma once

#include "motion/Animator.h"
#include "physics/NavAgent.h"
#include "soundtrack/SoundManager.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police {

// Whoever has called the police, waiting where it happened. The officer's car sets off his reaction; the arrival of the
// case then lets him speak line after line, and walk off.
class ReporterMap : public Component {
public:
    Ref<Object> NPC;                          // the figure
    std::vector<Ref<Camera>> cameraObjs;      // views: the arrival, the talk, a second one
    Ref<Object> endPoint, talkPoint, doorPoint;    // where the car parks, the officer talks, and both walk off to
    Ref<Object> showEffect;                   // draws the eye to him; may carry a sound

    Ref<NavAgent> nav;
    Ref<Animator> anima;
    AudioRecord sound = AudioData::Empty();   // the line that he speaks

    static Ref<ReporterMap> OfVisit();        // missing until the opening has brought one

    void OnTrigger(const std::string& name);  // the officer's car is here
    float Talk();                             // speaks his next line; gives its seconds
    void Move2Point() { MoveTo(); }

    virtual void BeginTalk(int) {}            // speaks a line, by its number, into `sound`
    virtual void EndTalk(int) {}
    virtual void OnCarArrived() {}
    virtual void MoveTo() {}                  // leaves

    void OnFirstFrame() override;
    static void Describe(Type<ReporterMap>& type);

private:
    Routine SpeakLine();
    float soundLen = 3;
    int soundIndex = 0;
};

// A place that the car drives into, below a reporter.
class OnTriggerMap : public Component, public ContactListener {
public:
    void OnTriggerEnter(Collider& other) override;
};

// Whether that is the officer's car, and not somebody else's.
bool IsOfficersCar(const Collider& collider);

// Brings the reporter of the case to the map, and shows him when the opening flight comes to him.
class ReporterMannageMap : public Singleton<ReporterMannageMap> {
public:
    inline static int randomId = 0;           // of the two ways that the lost-way case can go
    Ref<Object> reporterObj;

    void LoadObj(const std::string& path);
    void SpawnMapThings(int id);              // the lost child's father in the reporter's place
    void SpawnObject(int id);

    void OnFirstFrame() override;
    static void Describe(Type<ReporterMannageMap>& type);

private:
    void show();
};

}  // namespace police
