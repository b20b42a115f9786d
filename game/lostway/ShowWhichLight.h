#pragma once

#include "foundation/Singleton.h"
#include "view/Camera.h"

namespace police {

// The lights of the crossing, by the road that they stand at.
enum class LightId { 前红绿, 左红绿, 右红绿, 后红绿 };
void Describe(EnumType<LightId>& type);

struct LightMessage {
    Ref<Object> m_light;                     // all of it
    Ref<Object> m_redLight, m_yellowLight, m_blueLight;    // its lamps; the last one lets the car go
    Ref<Camera> m_camera;                    // the view while it is red
    Ref<Object> m_midPosition, m_returnPos;  // where the car waits, and where it drives to
    static void Describe(Type<LightMessage>& type);
};

// The crossing: shows the light that the officer comes up to, and changes it.
class ShowWhichLight : public Singleton<ShowWhichLight> {
public:
    std::vector<LightMessage> m_lightList;   // by LightId
    LightId m_lightId{};                     // the one that the car faces

    const LightMessage& Now() const { return m_lightList.at(size_t(m_lightId)); }

    static void Describe(Type<ShowWhichLight>& type);
};

}  // namespace police
