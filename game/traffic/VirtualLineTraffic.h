#pragma once

#include "parts/Singleton.h"
#include "traffic/RouteRibbon.h"

namespace police {

// The dotted line between a car and the finger that drags it.
class VirtualLineTraffic : public Singleton<VirtualLineTraffic>, public StepDrawer {
public:
    Ref<Object> preObj;    // template of a dot

    void SetPosi(Vec3 start, Vec3 end);    // draws the line from the car to the finger
    void Reset();          // hides the line

    void OnFirstFrame() override;
    static void Describe(Type<VirtualLineTraffic>& type);

private:
    std::vector<Ref<Object>> objList;
};

}  // namespace police
