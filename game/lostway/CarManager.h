#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The jam: the child parks four cars, each where its number stands.
class CarManager : public Component {
public:
    std::vector<Ref<Object>> m_spawnPos;     // where the cars wait
    std::vector<Vec3> referencePoint;        // by place: where a car's insides stand from its own place
    std::vector<std::shared_ptr<Texture>> m_carTexture, m_carNum;    // by number: paint, and what the plate shows
    std::shared_ptr<Template> m_car;
    Ref<Camera> m_otherCamera;               // the view of it
    std::function<void()> m_callBack, m_callBacks;    // when all are parked: the one, then the other

    void OnInitialScene();                   // sets the cars out

    void OnDestroyed() override;
    static void Describe(Type<CarManager>& type);

private:
    void JudgeSuccess();                     // one more is parked
    int m_count = 0;
};

}  // namespace police
