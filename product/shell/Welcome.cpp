#include "shell/Welcome.h"

#include "bridge/OpenProtocol.h"
#include "bridge/QuibAndroid.h"
#include "core/VelmoCfg.h"
#include "shell/Ads.h"

namespace quillo {

// Runs while the title is there.
class QLWelcomePhase : public Component {
public:
    void OnFirstFrame() override { Start(StartWelcomeSceneCoroutine()); }

private:
    Routine StartWelcomeSceneCoroutine() {
        while (!QLProductAppControl::splashScreenClosed) co_await NextFrame();
        co_await NextFrame();
        if (std::exchange(QLProductAppControl::firstTimeAccess, false)) {
            QuibAndroid::CallStatic("initHomePage");
            ULog::Info("StartWelcomeScene 0");
        } else {
            QuibAndroid::CallStatic("goBackToHomePage");
            OpenProtocol::Invoke("business/addWelcomeUI");
            ULog::Info("StartWelcomeScene 1");
        }
        ShowInsertAD::Instance()->isWelcomeEntry = true;
        ShowNativeAD::Instance()->DelayInvoke();
    }
};

void QLProductAppControl::StartWelcomeScene() {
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
    if (!BasicEntryInternalExt::IsChannelInternational() || VelmoCfgKeys::NoQuilloAtAll()) co_await GameSeconds(0.5);
    CloseNow();
    Destroy(*this);
}

}  // namespace quillo
