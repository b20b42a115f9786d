#pragma once

#include "lostway/CollierManager.h"
#include "view/Renderers.h"

namespace police {

// In the lost-way case, small games interrupt the ride. During a small game, CarCallBack and TrafficCallBack hide the
// vehicles on the road nearby.
class CarCallBack : public Component, public ICallBack {
public:
    Ref<Object> m_hideCar;
    void EngineCallBack() override { m_hideCar->SetActive(false); }
    void OnBeginCallBack() override { m_hideCar->SetActive(true); }
    void OnFrame() override;                 // debug builds: key H makes the vehicle drive off
    static void Describe(Type<CarCallBack>& type) { type.Needs("m_hideCar", &CarCallBack::m_hideCar); }
};
class TrafficCallBack : public Component, public ICallBack {
public:
    Ref<Object> m_cutSceneEffect, m_tipEffect, m_cars;
    void EngineCallBack() override { Show(false); }
    void OnBeginCallBack() override { Show(true); }
    static void Describe(Type<TrafficCallBack>& type);

private:
    void Show(bool isShown);
};

// Base class for short scenes on the road, during which the child can't drive.
class RoadShow : public Component {
public:
    void OnLateFrame() override;

protected:
    void Show(float seconds, std::function<void()> then = nullptr);    // stops the ride for `seconds`, then calls `then`
    bool m_isBegin = false;
};

// ShowCar() makes the loaded fruit truck drive off. Then the child can drive on.
class FruitFinish : public RoadShow {
public:
    Ref<Object> m_car;                       // the truck, hidden until it is loaded
    Ref<Object> m_endPosition;               // where the truck drives to
    float m_time = 3;                        // seconds until the child may drive again

    void ShowCar();
    static void Describe(Type<FruitFinish>& type);
};

// ShowCar() shows fruit on the road, which soon vanishes in a puff.
class CarBlock : public RoadShow {
public:
    Ref<Object> m_rubbishFruit, m_effect;
    float m_beginTime = 0.4f;                // seconds until the fruit vanishes
    float m_time = 1.8f;                     // seconds until the child may drive again

    virtual void ShowCar();
    static void Describe(Type<CarBlock>& type);
};
class CarBlocks : public CarBlock {          // like CarBlock, but the puff is visible from the beginning
public:
    void ShowCar() override;
    static void Describe(Type<CarBlocks>& type) { type.Base<CarBlock>(); }
};

// Marks where a car stands, for scene authors.
class CarPosition : public Component {};

// A house that is transparent while the officer drives behind it.
class HideHouse : public Component, public ContactListener {
public:
    Ref<MeshRenderer> m_house, m_door;
    Colour alpha{1, 1, 1, 0.3f};

    void HideStillHouse();                   // makes the house transparent permanently

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    static void Describe(Type<HideHouse>& type);

private:
    void Paint(Colour colour);
    bool m_isStillHide = false;
};

}  // namespace police
