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

std::vector<Vec3> PathCalculate::GetPathByPosi(Vec3 point, CarDirection carDir) const {
    const std::vector<Vec3>& all = GetPath();
    int nearest = NearlyIndexInPath(point), count = int(all.size());
    std::vector<Vec3> rest;
    if (carDir == CarDirection::right) {
        for (int i = nearest + 2; i < count; i++) rest.push_back(all[size_t(i)]);
        if (rest.size() < 2) rest.insert(rest.end(), {all.end()[-1], all.end()[-2]});
    } else {
        for (int i = nearest - 2; i > 0; i--) rest.push_back(all[size_t(i)]);
        if (rest.size() < 2) rest.insert(rest.end(), {all[0], all[1]});
    }
    return rest;
}

}  // namespace police
