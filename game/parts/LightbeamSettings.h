#pragma once

#include "memory/Prelude.h"
#include "world/Scene.h"

namespace police {

// The shape of a light cone, for example that of a torch.
class LightbeamSettings : public Table {
public:
    float RadiusTop = 1, RadiusBottom = 5, Length = 10;
    int Subdivisions = 25, SubdivisionsHeight = 6;
    static void Describe(Type<LightbeamSettings>& type);
};

}  // namespace police
