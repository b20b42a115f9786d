#pragma once

#include "lostway/CutScene.h"
#include "parts/Singleton.h"

namespace police {

// Connects the stages of the lost-way case: the talk with the little hedgehog, the jigsaw, getting into the car, and the ride
// to his father.
class GloabalManage : public Singleton<GloabalManage> {
public:
    Ref<Object> m_colliderManager;           // the object with CollierManager; inactive until the ride begins
    Ref<CutScene> m_cutScene;
    int currentState = 0;                    // 1 when officer and hedgehog sit in the car, 0 before

    void OnInitialEnter();                   // sets CollierManager::m_callBack, which is never called
    void ReplaceScene(std::function<void()> afterwards);    // starts the jigsaw; calls `afterwards` when it is solved
    void OnBackToCamera();                   // begins the ride; call when officer and hedgehog sit in the car

    void AfterFindFather();                  // puts the hedgehog's father on the map

    void OnFirstFrame() override { OnInitialEnter(); }
    static void Describe(Type<GloabalManage>& type);

private:
    void OnInitialRideCar();
    std::function<void()> m_callBack;
};

}  // namespace police
