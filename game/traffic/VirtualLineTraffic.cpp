#include "traffic/VirtualLineTraffic.h"

#include "traffic/RouteRibbon.h"

namespace police {

void VirtualLineTraffic::Describe(Type<VirtualLineTraffic>& type) {
    type.Needs("preObj", &VirtualLineTraffic::preObj);
    type.Field("append_distance", &VirtualLineTraffic::append_distance);
}

void VirtualLineTraffic::OnFirstFrame() {
    for (int i = 0; i < 50; i++) objList.push_back(preObj->Clone(object));
    Reset();
}

void VirtualLineTraffic::SetPosi(Vec3 start, Vec3 end) {
    std::vector<Vec3> positions = EvenSteps(std::array{start, end}, append_distance);
    for (size_t i = 0; i < objList.size(); i++) {
        objList[i]->SetActive(i < positions.size());
        if (i < positions.size()) objList[i]->SetPosition(positions[i]);
    }
}

void VirtualLineTraffic::Reset() {
    for (Ref<Object> dot : objList) dot->SetActive(false);
}

}  // namespace police
