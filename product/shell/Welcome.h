#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

// The types from here to QLProductWelcomeSceneOptions are options that older code passes to StartWelcomeScene. They have no
// effect.
struct IEndWelcomeSettings {
    virtual ~IEndWelcomeSettings() = default;
    virtual void End() = 0;
};
struct EndWelcomeSettingsSelfDestroy : IEndWelcomeSettings {
    void End() override {}
};
struct IAfterSceneInitSequence {
    virtual ~IAfterSceneInitSequence() = default;
    virtual int Order() const = 0;
    virtual bool IsInitComplete() const = 0;
    virtual void StartInitSequence() = 0;
    virtual void Dispose() = 0;
};
struct QLProductWelcomeSceneOptions {
    std::function<void()> AppStartTriggerAction, AfterWelcomeSceneInit;
    float StartDelay = 0;
    std::shared_ptr<IEndWelcomeSettings> EndSettings = std::make_shared<EndWelcomeSettingsSelfDestroy>();
    std::vector<std::shared_ptr<IAfterSceneInitSequence>> AfterInitSequences;
};

// The title phase: lasts from the title scene until the child starts to play. Meanwhile the phone's plug-in may show a home
// page over the game.
class QLProductAppControl : public Thing, public LazyEasyAccess<QLProductAppControl> {
public:
    bool WelcomeSceneStarted() const { return started; }    // true during the title phase
    void StartWelcomeScene(const QLProductWelcomeSceneOptions& options = {});
    void EndWelcomeScene();
    void Show() { StartWelcomeScene(); }
    void Hide() { EndWelcomeScene(); }
    void CloseSplashScreen();    // closes the phone's splash screen; ignored once the home page has opened

private:
    friend class QLWelcomePhase;
    inline static bool firstTimeAccess = true, splashScreenClosed = false;
    bool started = false;
    Ref<Component> phase;
};

// Component of the title scene. It closes the phone's splash screen.
class QLWelcomeScene : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<QLWelcomeScene>& type) { type.Order(-1000); }
};
// Added by QLWelcomeScene: waits for the right moment to close the splash screen.
class QLWelcomeCloseSplashScreen : public Component {
public:
    void OnFirstFrame() override { Start(Close()); }
    static void CloseNow() { QLProductAppControl::Ins().CloseSplashScreen(); }

private:
    Routine Close();
};

// Sounds of the title, and a notice that there is no Wi-Fi. PlayLostWifiAudio and ShowToast do nothing unless the language is
// Chinese.
struct WelcomeSceneAudio {
    static void PlayTapAudio();
    static void PlayLostWifiAudio();
    static void ShowToast(const std::string& language);
};

}  // namespace quillo
