#pragma once

#include "chase/ParkourObstacle.h"
#include "ui/Rect.h"
#include "ui/Widgets.h"

namespace police::chase {

// Shows the swipe that the tutorial waits for: an arrow, and the picture of a finger that repeats the swipe.
class ParkourGuideScript : public Component {
public:
    struct GuideDirection {
        DragDirectionEnum Direction{};
        Vec3 ArrowRotation{0};                  // degrees
        Vec3 DragStartPos{0}, DragEndPos{0};    // the finger moves from DragStartPos to DragEndPos (local positions)
        static void Describe(Type<GuideDirection>& type);
    };
    Ref<Object> Finger;
    Ref<Object> ArrowImage;
    Ref<Image> GoImage;                  // the word "go!", shown at the end of the tutorial
    std::vector<GuideDirection> GuideList;

    void ShowGuide(DragDirectionEnum direction);
    void HideGuide();
    void ShowEndGuidTip();               // shows GoImage, then destroys this component's object
    static void Describe(Type<ParkourGuideScript>& type);
};

// The obstacles of the tutorial, in a child's first chase. Before each obstacle the officer stops until the child makes
// the correct swipe.
class ParkourGuideObstacleGroup : public Component {
public:
    std::vector<Ref<ParkourObstacle>> ObstacleGroup;
    std::vector<Ref<ColliderTrigger>> UpTrigger, LeftTrigger;
    std::vector<Ref<ColliderTrigger>> RightTrigger;    // for the swipe down, in spite of its name
    Ref<ColliderTrigger> ExitTrigger;

    void Init();
    void OnFirstFrame() override;
    static void Describe(Type<ParkourGuideObstacleGroup>& type);

private:
    Routine Bind();
    void GuideUp(const Collider& other);
    void GuideLeft(const Collider& other);
    void GuideRight(const Collider& other);    // shows the swipe down, in spite of its name
    void ExitGuide(const Collider& other);
};

}  // namespace police::chase
