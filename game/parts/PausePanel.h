#pragma once

#include "parts/NumericCountdown.h"

namespace police {

// A dialog that pauses the game: it stops game time and all sounds. When the dialog has closed, the scene's NumericCountdown
// (if any) runs, and then the game goes on.
class PausePanel : public Singleton<PausePanel> {
public:
    Ref<Canvas> panelCanvas;
    Ref<Object> panel;                    // the dialog itself, on panelCanvas
    Event<> OnPause, OnClose;             // OnPause: when the dialog opens; OnClose: when the game goes on

    void Show();                          // waits until no wipe covers the screen
    void ShowDelay(float delay);          // in real seconds; another call restarts the delay
    void Close() { Close(false); }        // waits half a second, so that the child sees the button move
    void Close(bool closeImmediately);
    bool Shown() const { return shown; }

    void OnDestroyed() override;
    static void Describe(Type<PausePanel>& type);

private:
    void HideDialog();
    void Resume();

    bool shown = false;                   // true from Show() until the game goes on
    bool isClosing = false;
    bool isCounting = false;              // true: the dialog has closed, and the countdown runs
    float lastTimeScale = 1;
    CallId opening = 0, closing = 0;
};

}  // namespace police
