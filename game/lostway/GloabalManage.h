#pragma once

#include "lostway/CutScene.h"
#include "parts/Singleton.h"

namespace police {

// Connects the stages of the lost-way case: the talk with the little hedgehog, the jigsaw, the way into the car, and
// the ride to his father.
class GloabalManage : public Singleton<GloabalManage> {
public:
    Ref<Object> m_colliderManager;           // the events of the ride; hidden until it begins
    Ref<CutScene> m_cutScene;
    int currentState = 0;                    // 1: both sit in the car

    void OnInitialEnter();                   // connects the events with GManager
    void ReplaceScene(std::function<void()> afterwards);    // starts the jigsaw; calls `afterwards` when it is solved
    void OnBackToCamera();                   // both sit in the car: the ride begins

    void AfterFindFather();                  // places the father

    void OnFirstFrame() override { OnInitialEnter(); }
    static void Describe(Type<GloabalManage>& type);

private:
    void OnInitialRideCar();
    std::function<void()> m_callBack;
};

}  // namespace police
