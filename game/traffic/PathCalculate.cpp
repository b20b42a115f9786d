#include "traffic/PathCalculate.h"

namespace police {

void PathCalculate::Describe(Type<PathCalculate>& type) {
    type.Field("childParh", &PathCalculate::childParh);
    type.Field("isCreate", &PathCalculate::isCreate);
    type.Field("roadIndex", &PathCalculate::roadIndex);
}

void PathCalculate::OnCreated() {
    roadIndex = object->Parent() ? std::atoi(object->Parent()->name.c_str()) : 0;
    std::vector<Vec3> points;
    if (isCreate) {
        Vec3 first = object->Child(0)->LocalPosition(), last = object->Child(object->ChildCount() - 1)->LocalPosition();
        for (int i = 0; i < 100; i++)
            points.push_back(object->ToWorld({Lerp(first.x, last.x, float(i) / 100), first.y, first.z}));
    } else {
        for (const auto& point : object->Children()) points.push_back(point->Position());
    }
    path = Polyline(std::move(points));
}

}  // namespace police
