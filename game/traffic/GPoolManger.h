#pragma once

#include "parts/Singleton.h"

namespace police {

// Shows one of the objects in its list and hides the others.
class GPoolManger : public Component {
public:
    std::vector<Ref<Object>> game;
    void ChooseType(int id);    // id: the index in `game` of the object to show
    static void Describe(Type<GPoolManger>& type);
};

}  // namespace police
