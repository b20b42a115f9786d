#pragma once

#include "bridge/QuibAndroid.h"
#include "world/Component.h"

namespace quillo {

// The same functions as QuibAndroid, for iOS. iOS has no plug-in: most calls do nothing and return an empty value.
class QuibIOS : public Component {
public:
    using Text = const std::string&;
    static constexpr QuibAndroidRetired::Silent RegisterReceiveMemoryWarnningNotification{}, StartWithTalkingData{}, StartWithUmeng{},
        SetDataWithKeyAndValue{}, PlayBoxVideo{}, WriteShowTime{}, ShowAppStore{}, AddAdWebView{}, AddAdVideoView{}, ShowVerify{},
        ShowKidVerify{}, ShowParentCenter{}, ShowRest{}, SetKeychainValue{}, DeleteKeychain{}, ShowAdView{}, HideAdView{},
        JumpYouTubeChannel{}, AddQuilloWebView{}, SetStatusBarHidden{}, ShowToast{}, ChangeEnterRest{}, Eventid{};
    static constexpr QuibAndroidRetired::Wordless GetAdvertisementData{}, GetKeychainValue{}, GetSelfAppleId{};

    static bool IsAppInstalled(Text) { return !phone.inEditor; }
    static std::string GetQLAdStateForKey(Text key);    // returns "1" (on) for every feature switch
    static void PlayVideoList(Text url);                // plays nothing, but mutes the game
};

}  // namespace quillo
