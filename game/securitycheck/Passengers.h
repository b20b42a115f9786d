#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"

namespace police {

// How a passenger comes to the luggage belt.
struct PutDownData {
    Ref<Object> startPoint, targetPoint;     // where he starts (startPoint) and puts his suitcase down (targetPoint)
    float startDelay = 0;                    // seconds before he comes
    float speed = 4;                         // seconds that his walk away from the belt takes
    static void Describe(Type<PutDownData>& type);
};

// Three passengers bring their suitcases to the luggage belt, one after the other, and walk on.
class PutDownControlCheck : public Singleton<PutDownControlCheck> {
public:
    Event<> onComplete;                      // raised when all suitcases are on the belt
    std::vector<PutDownData> data;           // how each passenger comes, in the order of their arrival
    Ref<Object> endPoint;                    // the place to which all walk in the end
    std::vector<Ref<Animator>> npc;          // the passengers, in reverse order of arrival; element i owns suitcase i

    void OnFirstFrame() override;
    static void Describe(Type<PutDownControlCheck>& type);

private:
    void delay();                            // starts all passengers, each with his own delay
    Routine move(Ref<Animator> passenger, PutDownData way, int index);    // index: his turn, from 0
};

// A single passenger who brings a suitcase to the belt, for scenes without PutDownControlCheck.
class PutdownCheck : public Component {
public:
    std::vector<Ref<Object>> point;          // two places: where he puts his suitcase down, and where he goes next
    float startDelay = 0;                    // seconds before he comes
    float animaDelay = 1.3f;                 // seconds that he stands at the belt
    float speed = 4;                         // seconds that his walk away from the belt takes

    void OnFirstFrame() override { Start(Bring()); }
    static void Describe(Type<PutdownCheck>& type);

private:
    Routine Bring();
};

// The suitcases in a passenger's arms. Only the one that he will put on the belt is visible.
class HideCheck : public Component {
public:
    void Init(int index);                    // shows only the suitcase with the name of LuggageCheck::threeBox[index]
    void PutDown();                          // moves it from his arms to its place on the belt, within a second

private:
    Ref<Object> onBelt;                      // the same suitcase on the belt, hidden until this one stands there
};

}  // namespace police
