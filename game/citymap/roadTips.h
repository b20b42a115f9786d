#pragma once

#include "parts/Singleton.h"
#include "physics/NavAgent.h"
#include "world/Scene.h"

namespace police {

// Shows the way to whoever plays with a mouse: on a click of its right button a ghost sets off to the goal and leaves a trail,
// which the next left click clears.
class roadTips : public Component {
public:
    inline static bool tipIsClick = true;    // may be asked
    Ref<Object> endPosition;                 // the goal
    std::shared_ptr<Template> road;          // a piece of the trail; one of them drives ahead as the ghost
    float TwoPointDis = 0.3f;                // metres from one place that the ghost remembers to the next
    int totalPointCount = 7;                 // pieces
    Ref<Object> Tip2;                        // a hint that is seen until the first trail

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<roadTips>& type);

private:
    void Ask();
    Routine getRoad();
    Ref<Object> Make(Vec3 place);

    std::vector<Ref<Object>> trail;          // the ghost first
    bool isFindRoadIsEnd = true;             // no ghost is on its way
};

}  // namespace police
