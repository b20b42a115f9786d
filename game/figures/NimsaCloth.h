#pragma once

#include "parts/Utility.h"

namespace police {

// On the model of officer Nisha: dresses her in an outfit.
class NimsaCloth : public Component {
public:
    Ref<Object> souce;    // model of the outfit
    void OnFirstFrame() override;
    static void Describe(Type<NimsaCloth>& type);
};

}  // namespace police
