#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// How one of the passengers comes to the belt.
struct PutDownData {
    Ref<Object> startPoint, targetPoint;     // where he comes from, and puts his suitcase down
    float startDelay = 0;                    // seconds before he comes
    float speed = 4;                         // seconds in which he walks away
    static void Describe(Type<PutDownData>& type);
};

// Three passengers bring their suitcases, one after the other, and go on.
class PutDownControlCheck : public Singleton<PutDownControlCheck> {
public:
    Event<> onComplete;                      // all are there, and the child's turn has come
    std::vector<PutDownData> data;           // the last one is the last to come
    Ref<Object> endPoint;
    std::vector<Ref<Animator>> npc;          // by the suitcase that each owns; see NPCImageCheck

    void OnFirstFrame() override;
    static void Describe(Type<PutDownControlCheck>& type);

private:
    void delay();                            // they set out
    Routine move(Ref<Animator> passenger, PutDownData way, int index);    // number 2 is the last to come
};

// A passenger who comes by himself, in a scene without the three.
class PutdownCheck : public Component {
public:
    std::vector<Ref<Object>> point;          // where he puts his suitcase down, and where he goes then
    float startDelay = 0;                    // seconds before he comes
    float animaDelay = 1.3f;                 // seconds that he stands there
    float speed = 4;                         // seconds in which he walks away

    void OnFirstFrame() override { Start(Bring()); }
    static void Describe(Type<PutdownCheck>& type);

private:
    Routine Bring();
};

// What a passenger carries: of all suitcases the one that he will put on the belt.
class HideCheck : public Component {
public:
    void Init(int index);
};

}  // namespace police
