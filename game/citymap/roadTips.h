#pragma once

#include "parts/Singleton.h"
#include "physics/NavAgent.h"
#include "world/Scene.h"

namespace police {

// A right click with the mouse shows the way to the goal: a ghost (an object that drives by itself) goes ahead and leaves a
// trail. The next left click clears the trail.
class roadTips : public Component {
public:
    inline static bool tipIsClick = true;    // false: ignores right clicks
    Ref<Object> endPosition;                 // the goal
    std::shared_ptr<Template> road;          // template of the ghost and of each piece of the trail
    float TwoPointDis = 0.3f;                // metres between the pieces of the trail
    int totalPointCount = 7;                 // largest number of pieces in a trail
    Ref<Object> Tip2;                        // a hint for the player, hidden at the first right click

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<roadTips>& type);

private:
    void Ask();
    Routine getRoad();
    Ref<Object> Make(Vec3 place);

    std::vector<Ref<Object>> trail;          // the ghost, then the pieces of the trail
    bool isFindRoadIsEnd = true;             // true if no ghost is driving
};

}  // namespace police
