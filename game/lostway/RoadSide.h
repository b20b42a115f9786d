#pragma once

#include "lostway/CollierManager.h"
#include "motion/Animator.h"
#include "physics/NavAgent.h"

namespace police {

// The truck that has lost its fruit, gone from the road while the child loads another.
class CarCallBack : public Component, public ICallBack {
public:
    Ref<Object> m_hideCar;
    void EngineCallBack() override { Show(false); }
    void OnBeginCallBack() override { Show(true); }
    static void Describe(Type<CarCallBack>& type) { type.Needs("m_hideCar", &CarCallBack::m_hideCar); }

private:
    void Show(bool isThere);
};

// The jam, and what draws the eye to it.
class TrafficCallBack : public Component, public ICallBack {
public:
    Ref<Object> m_cutSceneEffect, m_tipEffect, m_cars;
    void EngineCallBack() override { Show(false); }
    void OnBeginCallBack() override { Show(true); }
    static void Describe(Type<TrafficCallBack>& type);

private:
    void Show(bool isThere);
};

// The loaded truck drives off, and the child after it.
class FruitFinish : public Component {
public:
    Ref<Object> m_car;                       // the truck, hidden until then
    Ref<Object> m_endPosition;               // where it drives to
    float m_time = 3;                        // seconds until the child may drive again

    void ShowCar();

    void OnFrame() override;
    static void Describe(Type<FruitFinish>& type);

private:
    bool m_isBegin = false;
};

}  // namespace police
