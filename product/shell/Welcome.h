#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Singletons.h"

namespace quillo {

// How a title was once told to begin and end. It may still be given; nothing comes of it.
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

// The time on the title scene, in which the phone's plug-in may lay a home page over the game. Begins with the title and
// ends when the child plays.
class QLProductAppControl : public Thing, public LazyEasyAccess<QLProductAppControl> {
public:
    bool WelcomeSceneStarted() const { return started; }
    void StartWelcomeScene(const QLProductWelcomeSceneOptions& options = {});
    void EndWelcomeScene();
    void Show() { StartWelcomeScene(); }
    void Hide() { EndWelcomeScene(); }
    void CloseSplashScreen();    // once a run

private:
    friend class QLWelcomePhase;
    inline static bool firstTimeAccess = true, splashScreenClosed = false;
    bool started = false;
    Ref<Component> phase;
};

// In the title scene: takes the phone's splash away.
class QLWelcomeScene : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<QLWelcomeScene>& type) { type.Order(-1000); }
};
class QLWelcomeCloseSplashScreen : public Component {
public:
    void OnFirstFrame() override { Start(Close()); }
    static void CloseNow() { QLProductAppControl::Ins().CloseSplashScreen(); }

private:
    Routine Close();
};

// Sounds of the title, and what it says when the network is gone, to those who read Chinese.
struct WelcomeSceneAudio {
    static void PlayTapAudio();
    static void PlayLostWifiAudio();
    static void ShowToast(const std::string& language);
};

}  // namespace quillo
