#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The game of the jam: the child parks four cars, each in the spot with its number.
class CarManager : public Component {
public:
    std::vector<Ref<Object>> m_spawnPos;     // where the cars wait
    std::vector<Vec3> referencePoint;        // by place: offset of the visible car from there
    std::vector<std::shared_ptr<Texture>> m_carTexture, m_carNum;    // by number: the car's paint and plate
    std::shared_ptr<Template> m_car;
    Ref<Camera> m_otherCamera;               // the view of the game
    std::function<void()> m_callBack, m_callBacks;    // called when all are parked, in this order

    void OnInitialScene();                   // creates the cars

    void OnDestroyed() override;
    static void Describe(Type<CarManager>& type);

private:
    void JudgeSuccess();                     // one more is parked
    int m_count = 0;
};

}  // namespace police
