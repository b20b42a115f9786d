#pragma once

#include "foundation/Singleton.h"
#include "view/Camera.h"

namespace police {

// The fruit truck: the child loads the crates that fell off it.
class FruitManager : public Singleton<FruitManager> {
public:
    Ref<Camera> m_fruitCamera;               // the view of it
    std::function<void()> m_callBack;        // when all are loaded

    void OnPreInitial();                     // begins

    static void Describe(Type<FruitManager>& type);
};

}  // namespace police
