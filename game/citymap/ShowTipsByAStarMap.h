#pragma once

#include "parts/Singleton.h"
#include "world/Scene.h"

namespace police {

class AStarMap;

// Shows the way to the reporter: a short trail on the road ahead of the car.
class ShowTipsByAStarMap : public Singleton<ShowTipsByAStarMap> {
public:
    std::shared_ptr<Template> TipPath;       // a piece of the trail; its front looks back
    float twoTipsDis = 1;                    // metres from piece to piece
    std::vector<Ref<Object>> pathEffectList; // what lies on the road now
    Ref<AStarMap> aStar;

    void ShowTips(bool isUseSpecial);        // near the station, the older trail may take its place
    void ShowTips(Vec3 target);
    void Put(Vec3 here, Vec3 next);          // a piece of the trail
    void Clear();
    Vec3 Ahead(Vec3 goal) const;             // the end of the piece that the car follows; without one, the goal
    std::vector<Vec3> WayAhead(std::vector<Ref<Object>> roadList) const;    // where the trail goes on from the car

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ShowTipsByAStarMap>& type);

private:
    bool ShowSpecialTips();                  // false: not there
    void tips(std::vector<Ref<Object>> roadList);    // from the goal back to the car
    Routine Create(std::vector<Vec3> pathVector3s);
};

}  // namespace police
