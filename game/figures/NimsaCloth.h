#pragma once

#include "parts/Utility.h"

namespace police {

// Puts an outfit on Nimsa.
class NimsaCloth : public Component {
public:
    Ref<Object> souce;
    void OnFirstFrame() override;
    static void Describe(Type<NimsaCloth>& type);
};

}  // namespace police
