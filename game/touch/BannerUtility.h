#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// Stops the child from dragging a thing over the advertising banner at the top of the screen. Lengths are in pixels.
class BannerUtility : public HelperSingleton<BannerUtility> {
public:
    Vec2 BannerSize{0}, leftConnerBanner{0};    // size of the banner; its lower left corner
    Vec2 Size{0};                               // vector from the thing's origin to its point that must stay below the banner
    float OffSetY = 0, Scale = 1;               // highest allowed y of the thing's origin; pixels per canvas unit
    bool IsHasCreat = false;

    // Call in each frame of a drag. relevantPosition: the thing's point that must stay below the banner; originPosition: its
    // origin.
    void Initial(Vec3 relevantPosition, Vec3 originPosition, Ref<Camera> camera);
    // Returns the y of dragScreenPosition, lowered if the thing would cover the banner.
    float CalculatorOffset(Vec2 dragScreenPosition) const;

private:
    void CreatBanner();
};

// Keeps the screen on while the game runs.
class KeepScreen : public Component {
public:
    static Ref<KeepScreen> instance();
    void DoSomeThings() { DebugBuild::Log("SleepTimeout.NeverSleep"); }
    void OnFirstFrame() override;
};

}  // namespace police
