/*
 * Runs the title phase: it waits for the splash screen to close, opens the plug-in's home page and
 * tells the plug-in when play begins. StartWelcomeScene creates an object whose coroutine does the
 * waiting, and EndWelcomeScene destroys it. The coroutine depends on CloseSplashScreen, which the
 * title scene's component calls; without that call the home page would not open.
 */
#include "shell/Welcome.h"

#include "bridge/OpenProtocol.h"
#include "bridge/QuibAndroid.h"
#include "core/VelmoCfg.h"
#include "shell/Ads.h"
#include "shell/QLAudio.h"
#include "shell/QuibIOS.h"

namespace quillo {

// Exists from StartWelcomeScene to EndWelcomeScene.
class QLWelcomePhase : public Component {
public:
    void OnFirstFrame() override { Start(StartWelcomeSceneCoroutine()); }

private:
    Routine StartWelcomeSceneCoroutine() {
        ULog::Error("StartWelcomeSceneCoroutine");
        while (!QLProductAppControl::splashScreenClosed) co_await NextFrame();
        co_await NextFrame();
        // The first phase opens the home page and later ones return to it. In those the splash
        // flag is still set, so they wait just one frame.
        if (std::exchange(QLProductAppControl::firstTimeAccess, false)) {
            QuibAndroid::CallStatic("initHomePage");
            ULog::Error("StartWelcomeScene 0");
        } else {
            QuibAndroid::CallStatic("goBackToHomePage");
            OpenProtocol::Invoke("business/addWelcomeUI");
            ULog::Info("StartWelcomeScene 1");
        }
        ShowInsertAD::Instance()->isWelcomeEntry = true;
        ShowNativeAD::Instance()->DelayInvoke();
    }
};

void QLProductAppControl::StartWelcomeScene(const QLProductWelcomeSceneOptions&) {
    // A second call during the phase stops here, so there is one phase object at a time.
    if (std::exchange(started, true)) return;
    Ref<Object> made = Object::Create("QLWelcomePhase");
    made->KeepAcrossScenes();
    phase = made->Add<QLWelcomePhase>();
}

void QLProductAppControl::EndWelcomeScene() {
    if (!std::exchange(started, false)) return;
    if (phase) phase->object->Destroy();
    QuibAndroid::CallStatic("intoGame");
    OpenProtocol::Invoke("business/removeWelcomeUI");
    ULog::Info("EndWelcomeScene");
    ShowNativeAD::Instance()->ResetAgeAdTimeEndWel();
}

void QLProductAppControl::CloseSplashScreen() {
    // Each title scene adds a new component that calls this. The test keeps later visits from
    // sending "intoGame" after the home page has opened.
    if (!firstTimeAccess) return;
    QuibAndroid::CallStatic("intoGame");
    splashScreenClosed = true;
}

void QLWelcomeScene::OnCreated() {
    ULog::Info("QLWelcomeScene");
    object->Add<QLWelcomeCloseSplashScreen>();
}

Routine QLWelcomeCloseSplashScreen::Close() {
    ULog::Info("QLWelcomeCloseSplashScreen");
    // The splash screen stays half a second longer outside the international channels, or where
    // NoQuilloAtAll holds. Otherwise it closes at once.
    if (!BasicEntryInternalExt::IsChannelInternational() || VelmoCfgKeys::NoQuilloAtAll()) co_await GameSeconds(0.5);
    CloseNow();
    Destroy(*this);
}

void WelcomeSceneAudio::PlayTapAudio() { QLAudio::Sfx().Play("Audio/tap"); }
void WelcomeSceneAudio::PlayLostWifiAudio() {
    if (!BasicEntryInternalExt::IsLanguageKindofChinese()) return;
    QLAudio::Voice().Play("Audio/这里还有好多好玩的");
    ShowToast(BasicEntryInternalExt::GetLanguage());
}
void WelcomeSceneAudio::ShowToast(const std::string& language) {
    const char* zh = "wifi未连接，请检查网络设置";
    // Only "zh" on iOS goes through QuibIOS. "zht" uses QuibAndroidExpand on either platform, and
    // other languages show nothing.
    if (language == "zh" && BasicEntry::IsIOSPlatform()) QuibIOS::ShowToast(zh);
    else if (language == "zh") QuibAndroidExpand::MakeText(zh, 2);
    if (language == "zht") QuibAndroidExpand::MakeText("wifi未連接，請檢查網絡設置", 2);
}

}  // namespace quillo
