#pragma once

#include "parts/Singleton.h"

namespace police {

// Turns about its own z axis with a finger that circles on it.
class DragRota : public Component {
public:
    float rotaSpeed = 1;    // degrees of turn for a degree of the finger's way around the middle
    void OnFrame() override;
    static void Describe(Type<DragRota>& type) { type.Field("rotaSpeed", &DragRota::rotaSpeed); }

private:
    bool Touched(Vec3& fromMiddle) const;

    bool held = false;
    Vec3 oldPos{0}, oldRotation{0};
    float totalAngel = 0;
};

}  // namespace police
