#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// The game of the traffic jam: the child parks four cars, each in the spot with its number.
class CarManager : public Component {
public:
    std::vector<Ref<Object>> m_spawnPos;     // where the cars wait
    std::vector<Vec3> referencePoint;        // for each place in m_spawnPos: how far the car is shifted from that place
    // Textures by the car's number: `m_carTexture` for the car's body, `m_carNum` for the number plate.
    std::vector<std::shared_ptr<Texture>> m_carTexture, m_carNum;
    std::shared_ptr<Template> m_car;
    std::vector<Ref<Animator>> friends;      // they look on, and cheer when all cars are parked
    Ref<Camera> m_otherCamera;               // the camera that shows the game
    std::function<void()> m_callBack, m_callBacks;    // called in this order after the praise for a won game

    void OnInitialScene();                   // creates the cars

    void OnDestroyed() override;
    static void Describe(Type<CarManager>& type);

private:
    void JudgeSuccess();                     // called when a car is parked; the last one ends the game
    int m_count = 0;
};

}  // namespace police
