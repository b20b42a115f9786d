#pragma once

#include "parts/NumericCountdown.h"

namespace police {

// Halts a game behind a dialog: its time, its countdown and all sounds. After the dialog the scene's countdown, if it has
// one, leads back into the game. All of this runs in real time, since the game's stands still.
class PausePanel : public Singleton<PausePanel> {
public:
    Ref<Canvas> panelCanvas;
    Ref<Object> panel;                    // the dialog's body
    Event<> OnPause, OnClose;             // the dialog opens; the game goes on

    void Show();
    void ShowDelay(float delay);          // a second call begins the wait anew
    void Close() { Close(false); }        // after half a second, in which the button is seen to move
    void Close(bool closeImmediately);
    bool Shown() const { return shown; }

    void OnDestroyed() override;
    static void Describe(Type<PausePanel>& type);

private:
    void HideDialog();
    void Resume();

    bool shown = false;                   // until the game goes on
    bool isClosing = false;
    bool isCounting = false;              // the dialog is gone, the countdown runs
    float lastTimeScale = 1;
    CallId opening = 0, closing = 0;
};

}  // namespace police
