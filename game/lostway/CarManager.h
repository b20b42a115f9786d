#pragma once

#include "foundation/Singleton.h"
#include "view/Camera.h"

namespace police {

// The jam: the child parks four cars, each where its number stands.
class CarManager : public Component {
public:
    Ref<Camera> m_otherCamera;               // the view of it
    std::function<void()> m_callBack;        // when all are parked

    void OnInitialScene();                   // sets the cars out

    static void Describe(Type<CarManager>& type);
};

}  // namespace police
