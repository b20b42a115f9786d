#pragma once

#include "lostway/CollierManager.h"
#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The traffic lights of the crossing: ahead, left, right, behind.
enum class LightId { 前红绿, 左红绿, 右红绿, 后红绿 };

struct LightMessage {
    Ref<Object> m_light;                     // the whole traffic light
    Ref<Object> m_redLight, m_yellowLight, m_blueLight;    // the lamps; m_blueLight is the green one
    // The camera used while the car waits. Its object also lights the scene, and must be active for that.
    Ref<Camera> m_camera;
    Ref<Object> m_midPosition, m_returnPos;  // `m_midPosition`: where the car waits; `m_returnPos`: where it drives at green
    static void Describe(Type<LightMessage>& type);
};

// The crossing: shows only the traffic light that the officer drives up to, and switches it.
class ShowWhichLight : public Singleton<ShowWhichLight> {
public:
    std::vector<LightMessage> m_lightList;   // the traffic lights, by LightId
    LightId m_lightId{};                     // the traffic light that the car faces

    Ref<Camera> SwitchCamara() const { return Now().m_camera; }    // the camera of the current light
    Vec3 ReturnWhichMidVector3() const { return Now().m_midPosition->Position(); }
    Quat ReturnWhichMidRotate() const { return Now().m_midPosition->Rotation(); }
    Vec3 ReturnVector3() const { return Now().m_returnPos->Position(); }
    void SwitchLTrafficight(LightId id);     // makes this traffic light the current one, and hides the others
    void SwitchWhichBlueLight();             // switches the current light from red to yellow to green
    void ResetLightColor();                  // switches the current light back to red
    void SetAllLightRed();
    void SetAllLightGreen();

    static void Describe(Type<ShowWhichLight>& type);

private:
    const LightMessage& Now() const { return m_lightList.at(size_t(m_lightId)); }
    Routine SwitchLightList();
};

// A trigger on a road to the crossing: selects the traffic light of that road.
class Colliderback : public Component, public ContactListener {
public:
    LightId m_colliderType{};
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<Colliderback>& type) { type.Needs("m_colliderType", &Colliderback::m_colliderType); }
};

// The trigger before the crossing where the traffic light stops the officer. All lights are red until he has crossed.
class TraffictLight : public Component, public ICallBack {
public:
    Ref<Object> m_effect;                    // marks the trigger on the road

    void OnCreated() override { ShowWhichLight::Instance()->SetAllLightRed(); }
    void EngineCallBack() override { m_effect->SetActive(false); }
    void OnBeginCallBack() override;
    static void Describe(Type<TraffictLight>& type) { type.Needs("m_effect", &TraffictLight::m_effect); }
};

}  // namespace police
