#pragma once

#include <string>

#include "shell/AdRecords.h"

namespace quillo {

// Reports to the company's statistics when a feature is shown or tapped. All apps of the company share these features. The
// catalogue in the .cpp lists the events and their conditions. A parameter `state` is a Chinese label for the report.
struct UmengEventStorage {
    using Text = const std::string&;
    using Ad = const QuibAdvertismentData&;

    // Reports that the copyright screen appeared, and why: there is no Wi-Fi, or advertisements at the start are switched off,
    // or else the reason in `state`.
    static void CopyRightEvent(Text state);
    // Called by CopyRightEvent to report the reason. `net` is the network's label, `var` is "关闭自媒体" if advertisements are
    // switched off.
    static void CopyRightAppearReason_International(Text net, Text var);
    static void CopyRightAppearReason_Domestic(Text net, Text var, Text handwriteState);

    // Report events of the button that opens the train game.
    static void RailoCarVerifyPassEvent();
    static void RailoCarClickTimesEvent();
    static void RailoCarButtonExposureEvent();

    // Report that an advertisement was tapped or shown. Only iOS packages made for children send these reports. state: the
    // advertisement's place on the screen. ID: the advertisement's ID; if it is empty, packetName is reported instead.
    static void SelfChannel_KidsVersion_Click(Text state, Text ID, Text packetName);
    static void SelfChannel_KidsVersion_Exposure(Text state, Text ID, Text packetName);

    // Report that the advertisement's logo in the lower left corner of the title was tapped or shown.
    static void LeftLogoClickEventUmeng(Ad data);
    static void LeftLogoClickEventUmeng_International(Ad data);
    static void LeftLogoExposureInternational(Ad data);
    static void LeftLogoExposureDomestic(Ad data);
    // Call this when the logo appears: it also calls the two functions above.
    static void Console_LeftExposureUmeng(Ad data);
    // Reports that the logo was shown for an app that is downloaded, but not installed.
    static void Console_Left_UninstallApk_Exposure(Ad data, Text state);

    // Report events of the recommendations of what to play or learn next. nextAppId: identifier of the recommended app.
    static void ScoutHatExposure(Text nextAppId);
    static void ScoutHatClick(Text nextAppId);
    static void ScoutHat_TixiPageExposure(Text nextAppId);
    static void NextLearnTarget_Click(Text nextAppId);
    static void NextLearnTarget_Install_Btn_Click(Text nextAppId);
    static void NextLearnTarget_Open_Btn_Click(Text nextAppId);
    static void SendUM4LearnSystemRecomend(Text state);

    // Reports that the app started with its own picture, not with an advertisement. defaultPicADkey: the picture's name.
    static void StartUpPic_Exposure(Text defaultPicADkey);
};

}  // namespace quillo
