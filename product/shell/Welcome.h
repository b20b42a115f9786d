#pragma once

#include "core/Singletons.h"

namespace quillo {

// The time on the title scene, in which the phone's plug-in may lay a home page over the game. Begins with the title and
// ends when the child plays.
class QLProductAppControl : public Thing, public LazyEasyAccess<QLProductAppControl> {
public:
    bool WelcomeSceneStarted() const { return started; }
    void StartWelcomeScene();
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

}  // namespace quillo
