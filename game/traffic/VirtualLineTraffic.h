#pragma once

#include "parts/Singleton.h"
#include "traffic/RouteRibbon.h"

namespace police {

// The dots between a car and the finger that draws its way.
class VirtualLineTraffic : public Singleton<VirtualLineTraffic>, public StepDrawer {
public:
    Ref<Object> preObj;    // one dot

    void SetPosi(Vec3 start, Vec3 end);
    void Reset();          // no line

    void OnFirstFrame() override;
    static void Describe(Type<VirtualLineTraffic>& type);

private:
    std::vector<Ref<Object>> objList;
};

}  // namespace police
