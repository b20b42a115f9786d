#pragma once

#include "citymap/ReporterMap.h"
#include "world/Scene.h"

namespace police {

// Shows the way to the reporter, the character who called the police, while the car is near the police station. The trail
// follows points that scene authors placed on the roads. The tutorial's hand, which shows how to drive, slides along these
// points too. In the rest of the city, ShowTipsByAStarMap shows the way.
class ShowTipsMap : public Singleton<ShowTipsMap> {
public:
    std::shared_ptr<Template> TipPath;       // template of a trail piece, as in ShowTipsByAStarMap
    std::vector<Ref<Object>> roadOfCase;     // two sets of roads; OnCreated() destroys the set that the case doesn't use
    int pointNumber = 3;                     // largest number of points in a trail

    void ShowTip();                          // shows a trail; does nothing unless the child can drive
    std::vector<Vec3> bubble_sort();         // the next points ahead of the car, pointNumber at most
    // Returns a point of the first road (the first child object): `backIndex` points before the point nearest to the car.
    Vec3 GetBackPos(int backIndex);

    void OnCreated() override;
    void OnFirstFrame() override;
    static void Describe(Type<ShowTipsMap>& type);

private:
    using Road = std::vector<Vec3>;
    struct Place { size_t road, point; };
    std::vector<Place> Nearest() const;      // for each road, the point nearest to the car; sorted by distance
    Routine ShowTipPoint();
    std::vector<Road> preList;               // the points of each road, in driving order
};

}  // namespace police
