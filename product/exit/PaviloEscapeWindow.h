#pragma once

#include <chrono>

#include "core/Singletons.h"
#include "exit/PaviloEscape.h"
#include "kit/AntiSpamClicker.h"
#include "ui/Text.h"

namespace quillo {

// The window that the back key opens: another app for whoever has played enough, or just the question whether to leave. It
// lies over every scene, on real time, and is made anew each time.
class PaviloEscapeWindow : public LegitSingletonBase<PaviloEscapeWindow> {
public:
    // The template's parts. The four that can be tapped have an AntiSpamClicker.
    Ref<Rect> selfWin;                       // the panel
    Ref<Text> titleLabel;
    Ref<Object> confirmBtn, exitBtn;         // each with its word in a child
    Ref<AntiSpamClicker> closeBtn;
    Ref<RawImage> contentImg;                // the app's picture, as large as its parent allows
    Ref<Rect> seperator;

    static void Open();                      // as it was made; the next two say what it shows
    void SetInfo(const PaviloEscapeData& info, std::shared_ptr<Texture> image);
    void ChangeToNoInfoMode();
    static void Close();
    static void LeaveTitle();                // it is gone at once, and so is the title
    static bool IsOpen() { return _instance && _instance->isOpen; }
    static Ref<PaviloEscapeWindow> Ins() { return _instance; }
    static void CreateInstance();

    void OpenWindow();
    void CloseWindow();
    static std::string OpeningDelay(float seconds);    // as the statistics call it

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
    inline static RealTime::time_point _startTime;    // of the last call of Open
    Mode currentMode = Question;
    bool isAnimating = false, isOpen = false;
    Ref<CanvasGroup> cg;
    std::optional<PaviloEscapeData> data;
    bool lastWelcomeSceneState = false;      // the phone's home page lay over the title, and comes back afterwards
};

}  // namespace quillo
