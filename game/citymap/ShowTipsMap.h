#pragma once

#include "citymap/ReporterMap.h"
#include "world/Scene.h"

namespace police {

// The older way of showing where to drive: points laid by hand along some roads, one after another. It still serves near
// the station, and tells where the guide's hand shall slide.
class ShowTipsMap : public Singleton<ShowTipsMap> {
public:
    std::shared_ptr<Template> TipPath;
    std::vector<Ref<Object>> roadOfCase;     // two sets of roads; each case keeps one
    int pointNumber = 3;                     // of one hint

    void ShowTip();                          // while the child drives
    std::vector<Vec3> bubble_sort();         // the next points ahead of the car, no more than that
    Vec3 GetBackPos(int backIndex);          // a point of the first road so many behind the car

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<ShowTipsMap>& type);

private:
    using Road = std::vector<Vec3>;
    struct Place { size_t road, point; };
    std::vector<Place> Nearest() const;      // of each road the point that is nearest the car, the nearest first
    Routine ShowTipPoint();
    std::vector<Road> preList;               // each in its driving order
};

}  // namespace police
