#pragma once

#include "lostway/CollierManager.h"
#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The lights of the crossing, by the road that they stand at.
enum class LightId { 前红绿, 左红绿, 右红绿, 后红绿 };

struct LightMessage {
    Ref<Object> m_light;                     // all of it
    Ref<Object> m_redLight, m_yellowLight, m_blueLight;    // its lamps; the last one lets the car go
    Ref<Camera> m_camera;                    // the view while it is red; shown, it brings a sun of its own
    Ref<Object> m_midPosition, m_returnPos;  // where the car waits, and where it drives to
    static void Describe(Type<LightMessage>& type);
};

// The crossing: shows the light that the officer comes up to, and changes it.
class ShowWhichLight : public Singleton<ShowWhichLight> {
public:
    std::vector<LightMessage> m_lightList;   // by LightId
    LightId m_lightId{};                     // the one that the car faces

    Ref<Camera> SwitchCamara() const { return Now().m_camera; }
    Vec3 ReturnWhichMidVector3() const { return Now().m_midPosition->Position(); }
    Quat ReturnWhichMidRotate() const { return Now().m_midPosition->Rotation(); }
    Vec3 ReturnVector3() const { return Now().m_returnPos->Position(); }
    void SwitchLTrafficight(LightId id);
    void SwitchWhichBlueLight();             // from red to green, by way of yellow
    void ResetLightColor();                  // back to red, for the next try
    void SetAllLightRed();
    void SetAllLightGreen();

    static void Describe(Type<ShowWhichLight>& type);

private:
    const LightMessage& Now() const { return m_lightList.at(size_t(m_lightId)); }
    Routine SwitchLightList();
};

// On a road that leads to the crossing: tells which light the officer will see.
class Colliderback : public Component, public ContactListener {
public:
    LightId m_colliderType{};
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<Colliderback>& type) { type.Needs("m_colliderType", &Colliderback::m_colliderType); }
};

// The place before the crossing where the light stops the officer. While it is there, the lights are red.
class TraffictLight : public Component, public ICallBack {
public:
    Ref<Object> m_effect;                    // marks it

    void OnCreated() override { ShowWhichLight::Instance()->SetAllLightRed(); }
    void EngineCallBack() override { m_effect->SetActive(false); }
    void OnBeginCallBack() override;
    static void Describe(Type<TraffictLight>& type) { type.Needs("m_effect", &TraffictLight::m_effect); }
};

}  // namespace police
