#pragma once

#include <string>

#include "shell/AdRecords.h"

namespace quillo {

// What the maker's statistics hear of the features that all its apps share: each operation tells that one was shown or
// tapped. Which event that is, and when, stands in the catalogue in the .cpp.
struct UmengEventStorage {
    using Text = const std::string&;
    using Ad = const QuibAdvertismentData&;

    // The copyright screen, and why it appeared: the network, or what was switched off.
    static void CopyRightEvent(Text state);
    static void CopyRightAppearReason_International(Text net, Text var);
    static void CopyRightAppearReason_Domestic(Text net, Text var, Text handwriteState);

    // The button to the game about trains.
    static void RailoCarVerifyPassEvent();
    static void RailoCarClickTimesEvent();
    static void RailoCarButtonExposureEvent();

    // Packages for the children's chart of the store. The ID of an advertisement counts before its package's name.
    static void SelfChannel_KidsVersion_Click(Text state, Text ID, Text packetName);
    static void SelfChannel_KidsVersion_Exposure(Text state, Text ID, Text packetName);

    // The logo in the lower left.
    static void LeftLogoClickEventUmeng(Ad data);
    static void LeftLogoClickEventUmeng_International(Ad data);
    static void LeftLogoExposureInternational(Ad data);
    static void LeftLogoExposureDomestic(Ad data);
    static void Console_LeftExposureUmeng(Ad data);
    static void Console_Left_UninstallApk_Exposure(Ad data, Text state);

    // What to play and to learn next, by the key of that app.
    static void ScoutHatExposure(Text nextAppId);
    static void ScoutHatClick(Text nextAppId);
    static void ScoutHat_TixiPageExposure(Text nextAppId);
    static void NextLearnTarget_Click(Text nextAppId);
    static void NextLearnTarget_Install_Btn_Click(Text nextAppId);
    static void NextLearnTarget_Open_Btn_Click(Text nextAppId);
    static void SendUM4LearnSystemRecomend(Text state);

    static void StartUpPic_Exposure(Text defaultPicADkey);
};

}  // namespace quillo
