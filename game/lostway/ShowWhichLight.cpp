#include "lostway/ShowWhichLight.h"

#include "citymap/ReporterMap.h"
#include "soundtrack/SoundManager.h"

namespace police {

void LightMessage::Describe(Type<LightMessage>& type) {
    type.Needs("m_light", &LightMessage::m_light);
    type.Needs("m_redLight", &LightMessage::m_redLight);
    type.Needs("m_yellowLight", &LightMessage::m_yellowLight);
    type.Needs("m_blueLight", &LightMessage::m_blueLight);
    type.Needs("m_camera", &LightMessage::m_camera);
    type.Needs("m_midPosition", &LightMessage::m_midPosition);
    type.Needs("m_returnPos", &LightMessage::m_returnPos);
}

void ShowWhichLight::Describe(Type<ShowWhichLight>& type) {
    type.Needs("m_lightList", &ShowWhichLight::m_lightList);
    type.Field("m_lightId", &ShowWhichLight::m_lightId);
    type.Method<&ShowWhichLight::ResetLightColor>("ResetLightColor");
}

static void Shine(const LightMessage& light, bool red, bool yellow, bool green) {
    light.m_redLight->SetActive(red);
    light.m_yellowLight->SetActive(yellow);
    light.m_blueLight->SetActive(green);
}

void ShowWhichLight::SwitchLTrafficight(LightId id) {
    m_lightId = id;
    for (const LightMessage& light : m_lightList) light.m_light->SetActive(&light == &Now());
}

void ShowWhichLight::ResetLightColor() { Shine(Now(), true, false, false); }
void ShowWhichLight::SetAllLightRed() {
    for (const LightMessage& light : m_lightList) Shine(light, true, false, false);
}
void ShowWhichLight::SetAllLightGreen() {
    for (const LightMessage& light : m_lightList) Shine(light, false, false, true);
}

void ShowWhichLight::SwitchWhichBlueLight() { Start(SwitchLightList()); }

Routine ShowWhichLight::SwitchLightList() {
    SoundManager& sounds = Sounds();
    Shine(Now(), false, false, false);
    sounds.PlaySceneSound("11016交通灯切换音效");
    co_await GameSeconds(1);
    Shine(Now(), false, true, false);
    sounds.PlaySceneSound("11016交通灯切换音效");
    co_await GameSeconds(1);
    sounds.PlaySceneSound("11006拼图成功结算音效");
    Shine(Now(), false, false, true);
}

void Colliderback::OnTriggerEnter(Collider& other) {
    if (IsOfficersCar(other)) ShowWhichLight::Instance()->SwitchLTrafficight(m_colliderType);
}

void TraffictLight::OnBeginCallBack() {
    Get<BoxCollider>()->SetEnabled(true);
    m_effect->SetActive(true);
    ShowWhichLight::Instance()->SetAllLightRed();
}

}  // namespace police
