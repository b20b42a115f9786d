#pragma once

#include "parts/Utility.h"

namespace police {

// Puts an outfit on Nisha.
class NimsaCloth : public Component {
public:
    Ref<Object> souce;    // model of the outfit
    void OnFirstFrame() override;
    static void Describe(Type<NimsaCloth>& type);
};

}  // namespace police
