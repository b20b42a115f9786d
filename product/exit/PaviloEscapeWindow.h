#pragma once

#include <chrono>

#include "core/Singletons.h"
#include "exit/PaviloEscape.h"
#include "kit/AntiSpamClicker.h"
#include "ui/Text.h"

namespace quillo {

// The exit window: recommends another app, or only asks whether to leave. It appears above every scene, even while the game is
// paused, and is created again for each opening.
class PaviloEscapeWindow : public LegitSingletonBase<PaviloEscapeWindow> {
public:
    // Parts of the window's template. A tap on confirmBtn or contentImg opens the recommended app; without a recommendation,
    // confirmBtn closes the window. exitBtn leaves the game, closeBtn closes the window.
    Ref<Rect> selfWin;                       // the panel
    Ref<Text> titleLabel;
    Ref<Object> confirmBtn, exitBtn;         // each has a Text in a child object
    Ref<AntiSpamClicker> closeBtn;
    Ref<RawImage> contentImg;                // the recommended app's picture, as large as its parent allows
    Ref<Rect> seperator;

    static void Open();                      // opens the empty window; then call SetInfo or ChangeToNoInfoMode to fill it
    void SetInfo(const PaviloEscapeData& info, std::shared_ptr<Texture> image);    // recommends this app
    void ChangeToNoInfoMode();               // only asks whether to leave
    static void Close();
    static void LeaveTitle();                // call when the title scene ends: closes the window without fading
    static bool IsOpen() { return _instance && _instance->isOpen; }
    static Ref<PaviloEscapeWindow> Ins() { return _instance; }
    static void CreateInstance();

    // Use Open() and Close() instead.
    void OpenWindow();
    void CloseWindow();
    static std::string OpeningDelay(float seconds);    // label in the statistics for the time that the window took to open

    static void Describe(Type<PaviloEscapeWindow>& type);

protected:
    void OnAwake() override;
    void OnDestroying() override;

private:
    enum Mode { Recommendation, Question };
    void Arrange(Mode mode);
    void Fade(float alpha, std::function<void()> atEnd);
    void Closed();
    void OnConfirm(Ref<Component> sender);
    void OpenApp() const;
    void OnExit();

    using RealTime = std::chrono::steady_clock;
    inline static RealTime::time_point _startTime;    // time of the last call of Open()
    Mode currentMode = Question;
    bool isAnimating = false, isOpen = false;
    Ref<CanvasGroup> cg;
    std::optional<PaviloEscapeData> data;
    // True if the window opened during the title scene. The home page that the phone's plug-in shows over the title is then
    // hidden while the window is open.
    bool lastWelcomeSceneState = false;
};

}  // namespace quillo
