#pragma once

#include "parts/Singleton.h"
#include "world/Scene.h"

namespace police {

class AStarMap;

// Shows the way to the reporter, the character who called the police: a short trail on the road ahead of the car.
class ShowTipsByAStarMap : public Singleton<ShowTipsByAStarMap> {
public:
    std::shared_ptr<Template> TipPath;       // template of a trail piece; the piece's z axis points back to the car
    float twoTipsDis = 1;                    // metres from piece to piece
    std::vector<Ref<Object>> pathEffectList; // the pieces of the current trail
    Ref<AStarMap> aStar;

    void ShowTips(bool isUseSpecial);        // true: near the police station, ShowTipsMap shows the trail instead
    void ShowTips(Vec3 target);              // shows the trail to `target`; later calls keep this goal
    void Put(const Template& piece, Vec3 here, Vec3 next);    // adds a trail piece at `here`; `next`: the next point of the trail
    void Clear();
    // Returns the place to which the arrow above the car points: the end of the first trail piece ahead of the car. If no piece
    // is ahead, returns `goal`.
    Vec3 Ahead(Vec3 goal) const;
    // Returns the points of the trail, starting at the car. roadList: the cells of the route, from the goal back to the car.
    std::vector<Vec3> WayAhead(std::vector<Ref<Object>> roadList) const;

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<ShowTipsByAStarMap>& type);

private:
    Vec3 End(size_t number) const;           // of a trail piece
    bool IsAhead(size_t number) const;       // false: the car has passed this piece
    float AheadOfCar(const Object& piece, Vec3 place) const;    // metres along the piece
    bool ShowSpecialTips();                  // lets ShowTipsMap show the trail; false if ShowTipsMap has none near the car
    void tips(std::vector<Ref<Object>> roadList);    // roadList: the cells of the route, from the goal back to the car
    Routine Create(std::vector<Vec3> pathVector3s);
};

}  // namespace police
