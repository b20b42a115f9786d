#pragma once

#include "citymap/ReporterMap.h"
#include "world/Scene.h"

namespace police {

// An older trail, from points that were placed by hand along some roads. It is still used near the station, and for the
// tutorial's hand.
class ShowTipsMap : public Singleton<ShowTipsMap> {
public:
    std::shared_ptr<Template> TipPath;
    std::vector<Ref<Object>> roadOfCase;     // two sets of roads; OnCreated destroys the one that the case doesn't use
    int pointNumber = 3;                     // points per hint

    void ShowTip();                          // only while the child drives
    std::vector<Vec3> bubble_sort();         // the next points ahead of the car, pointNumber at most
    Vec3 GetBackPos(int backIndex);          // the point that is backIndex points behind the car, on the first road

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<ShowTipsMap>& type);

private:
    using Road = std::vector<Vec3>;
    struct Place { size_t road, point; };
    std::vector<Place> Nearest() const;      // the nearest point of each road to the car, sorted by distance
    Routine ShowTipPoint();
    std::vector<Road> preList;               // points in driving order
};

}  // namespace police
