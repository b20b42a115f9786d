#pragma once

#include <chrono>

#include "core/Singletons.h"
#include "exit/PaviloEscape.h"
#include "kit/AntiSpamClicker.h"
#include "ui/Text.h"

namespace quillo {

// The exit window: recommends another app, or only asks whether to leave. It covers every scene, runs on real time, and is
// created again for each opening.
class PaviloEscapeWindow : public LegitSingletonBase<PaviloEscapeWindow> {
public:
    // The template's parts. The four that can be tapped have an AntiSpamClicker.
    Ref<Rect> selfWin;                       // the panel
    Ref<Text> titleLabel;
    Ref<Object> confirmBtn, exitBtn;         // each with a Text below it
    Ref<AntiSpamClicker> closeBtn;
    Ref<RawImage> contentImg;                // the app's picture, fitted into its parent
    Ref<Rect> seperator;

    static void Open();                      // then call one of the next two to fill it
    void SetInfo(const PaviloEscapeData& info, std::shared_ptr<Texture> image);
    void ChangeToNoInfoMode();
    static void Close();
    static void LeaveTitle();                // closes without fading when the title scene ends
    static bool IsOpen() { return _instance && _instance->isOpen; }
    static Ref<PaviloEscapeWindow> Ins() { return _instance; }
    static void CreateInstance();

    void OpenWindow();
    void CloseWindow();
    static std::string OpeningDelay(float seconds);    // the statistics' label for a delay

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
    bool lastWelcomeSceneState = false;      // closing shows the phone's home page again
};

}  // namespace quillo
