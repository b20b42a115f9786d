#pragma once

#include "lostway/CollierManager.h"

namespace police {

// What stands on the road at a trigger: gone while the child sorts it out elsewhere.
class CarCallBack : public Component, public ICallBack {
public:
    Ref<Object> m_hideCar;
    void EngineCallBack() override { m_hideCar->SetActive(false); }
    void OnBeginCallBack() override { m_hideCar->SetActive(true); }
    static void Describe(Type<CarCallBack>& type) { type.Needs("m_hideCar", &CarCallBack::m_hideCar); }
};

// The loaded truck drives off, and the child after it.
class FruitFinish : public Component {
public:
    Ref<Object> m_car;                       // the truck, hidden until it is loaded
    Ref<Object> m_endPosition;               // where it drives to
    float m_time = 3;                        // seconds until the child may drive again

    void ShowCar();

    void OnLateFrame() override;
    static void Describe(Type<FruitFinish>& type);

private:
    bool m_isBegin = false;
};

}  // namespace police
