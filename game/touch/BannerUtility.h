#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"

namespace police {

// Keeps what is dragged out from under the banner at the top of the screen. Lengths are pixels.
class BannerUtility : public HelperSingleton<BannerUtility> {
public:
    Vec2 BannerSize{0}, leftConnerBanner{0};    // of the strip; its lower left corner
    Vec2 Size{0};                               // from the dragged thing's origin to its reference
    float OffSetY = 0, Scale = 1;               // the highest place below the strip
    bool IsHasCreat = false;

    void Initial(Vec3 relevantPosition, Vec3 originPosition, Ref<Camera> camera);
    float CalculatorOffset(Vec2 dragScreenPosition) const;    // the height to drag to

private:
    void CreatBanner();
};

// The screen stays on while the game runs.
class KeepScreen : public Component {
public:
    static Ref<KeepScreen> instance();
    void DoSomeThings() { DebugBuild::Log("SleepTimeout.NeverSleep"); }
    void OnFirstFrame() override;
};

}  // namespace police
