/*
 * Publishes the advertisement functions under names by which other modules call them, without
 * including the classes behind them. Each entry forwards to the class that does the work.
 */
#include "ads/OmniApi.h"

#include "ads/PluginRewardVideo.h"
#include "shell/Ads.h"

namespace quillo {

void AdsOmniApi::Describe(Type<AdsOmniApi>& type) {
    using Video = PluginRewardVideo;
    using Rewarded = std::function<void(bool)>;
    using Closed = std::function<void()>;
    type.FullName("Quillo.Product.AdsOmniApi");
    type.Method("BannerADShow", [] { BannerAD::Show(); });
    type.Method("BannerADHide", [] { BannerAD::Hide(); });
    type.Method<&BannerAD::IsShown>("BannerADIsShown");
    type.Method<&Video::IsEnabled>("RewardVideoEnabled");
    type.Method<&Video::IsVideoADLoaded>("RewardVideoLoaded");
    // Registered twice under one name: a function pointer loses its default arguments, so this
    // form with three parameters supplies them, and the next takes all five.
    type.Method("RewardVideoShow", [](std::string scene, Rewarded rewarded, Closed closed) {
        Video::ShowVideoAD(scene, rewarded, closed);
    });
    type.Method<&Video::ShowVideoAD>("RewardVideoShow");
    type.Method<&Video::ReportAdAllow>("RewardVideoReportAllow");
    type.Method<&Video::ReportAdRejected>("RewardVideoReportReject");
    type.Method("InsertADShow", [] { ShowNativeAD::Instance()->ShowOlderAgeNative(); });
    type.Method("InsertVideoShow", [] { ShowInsertAD::Instance()->BeginShowInsertAD(); });
}

}  // namespace quillo
