#include "traffic/VirtualLineTraffic.h"

namespace police {

void VirtualLineTraffic::Describe(Type<VirtualLineTraffic>& type) {
    type.Base<StepDrawer>();
    type.Needs("preObj", &VirtualLineTraffic::preObj);
}

void VirtualLineTraffic::OnFirstFrame() {
    for (int i = 0; i < 50; i++) objList.push_back(preObj->Clone(object));
    Reset();
}

void VirtualLineTraffic::SetPosi(Vec3 start, Vec3 end) {
    Clear();
    for (Vec3 point : {start, end}) execute_step_drawing_sub(point);
    for (size_t i = 0; i < objList.size(); i++) {
        objList[i]->SetActive(i < positions.size());
        if (i < positions.size()) objList[i]->SetPosition(positions[i]);
    }
}

void VirtualLineTraffic::Reset() {
    for (Ref<Object> dot : objList) dot->SetActive(false);
}

}  // namespace police
