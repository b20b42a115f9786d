/*
 * Works out where the banner lies at the top centre of the screen and how high a dragged thing may
 * go. Initial has to run before CalculatorOffset, because it sets the banner's corner, Size and
 * the limit OffSetY that the other method reads.
 */
#include "touch/BannerUtility.h"

#include "base/Text.h"
#include "core/BasicEntry.h"
#include "device/Window.h"
#include "ui/Canvas.h"

namespace police {

void BannerUtility::Initial(Vec3 relevantPosition, Vec3 originPosition, Ref<Camera> camera) {
    // At 320 dpi the banner is 5 + 2 * 320 = 645 pixels wide and 2 * 50 = 100 pixels high.
    BannerSize = Vec2(5 + screen.dpi / 160 * 320, screen.dpi / 160 * 50);
    if (!std::exchange(IsHasCreat, true)) CreatBanner();
    Size = Vec2(camera->ToScreen(relevantPosition) - camera->ToScreen(originPosition));
    leftConnerBanner = {float(screen.width / 2) - BannerSize.x / 2, float(screen.height) - BannerSize.y};
    OffSetY = leftConnerBanner.y - Size.y;
}

void BannerUtility::CreatBanner() {
    if (Ref<Canvas> canvas = Find<Canvas>()) Scale = float(screen.height) / canvas->reference.y;
    DebugBuild::LogError("--------------" + ToText(BannerSize.x) + " " + ToText(BannerSize.y) + " ScreenWidth" +
                         std::to_string(screen.width) + "Height: " + std::to_string(screen.height));
}

// With the banner's lower edge at 1820 and a Size.y of 60, the limit is 1760. A y of 1800 becomes
// 1760 under the banner, but stays 1800 beside it or on a channel other than A005.
float BannerUtility::CalculatorOffset(Vec2 p) const {
    if (p.y <= OffSetY || BasicEntryInternalExt::Channel() != QuibChannel::A005) return p.y;
    bool left = p.x <= float(screen.width) / 2;
    bool under = left ? leftConnerBanner.x <= Size.x + p.x : p.x - Size.x <= leftConnerBanner.x + BannerSize.x;
    return under ? OffSetY : p.y;
}

Ref<KeepScreen> KeepScreen::instance() {
    static Ref<KeepScreen> made;
    if (!made) {
        Ref<Object> keeper = Object::Create("KeepScreen");
        keeper->KeepAcrossScenes();
        made = keeper->Add<KeepScreen>();
    }
    return made;
}

void KeepScreen::OnFirstFrame() { Window::KeepAwake(); }

}  // namespace police
