#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// Stops the child from dragging a thing over the advertising banner at the top of the screen. One point of the thing, such as
// its top, must stay below the banner. Lengths are in pixels.
class BannerUtility : public HelperSingleton<BannerUtility> {
public:
    Vec2 BannerSize{0}, leftConnerBanner{0};    // leftConnerBanner is the lower left corner of the banner
    Vec2 Size{0};                               // vector from the thing's origin to the point that must stay below the banner
    // OffSetY: highest allowed y of the thing's origin. Scale: pixels per canvas unit.
    float OffSetY = 0, Scale = 1;
    bool IsHasCreat = false;                    // true after the first call of Initial

    // Finds the limit for CalculatorOffset. Call it in each frame of a drag, with world positions. relevantPosition: the point
    // that must stay below the banner. originPosition: the thing's origin.
    void Initial(Vec3 relevantPosition, Vec3 originPosition, Ref<Camera> camera);
    // Returns the y of dragScreenPosition, lowered if the thing would cover the banner.
    float CalculatorOffset(Vec2 dragScreenPosition) const;

private:
    void CreatBanner();
};

// Keeps the screen on while the game runs. To create it, call instance() once.
class KeepScreen : public Component {
public:
    static Ref<KeepScreen> instance();
    void DoSomeThings() { DebugBuild::Log("SleepTimeout.NeverSleep"); }
    void OnFirstFrame() override;
};

}  // namespace police
