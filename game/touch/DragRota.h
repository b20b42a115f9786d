#pragma once

#include "parts/Singleton.h"

namespace police {

// Lets the child turn the object like a wheel, about its z axis, by moving a finger on it in circles.
class DragRota : public Component {
public:
    float rotaSpeed = 1;    // degrees that the object turns when the finger circles by one degree
    void OnFrame() override;
    static void Describe(Type<DragRota>& type) { type.Field("rotaSpeed", &DragRota::rotaSpeed); }

private:
    bool Touched(Vec3& fromMiddle) const;

    bool held = false;
    Vec3 oldPos{0}, oldRotation{0};
    float totalAngel = 0;
};

}  // namespace police
