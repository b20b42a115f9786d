#include "parts/PausePanel.h"

#include "parts/SceneLoader.h"
#include "sound/AudioSource.h"

namespace police {

void PausePanel::Describe(Type<PausePanel>& type) {
    type.Needs("panelCanvas", &PausePanel::panelCanvas);
    type.Needs("panel", &PausePanel::panel);
    type.Field("OnPause", &PausePanel::OnPause);
    type.Field("OnClose", &PausePanel::OnClose);
    type.Method<&PausePanel::Show>("Show");
    type.Method<&PausePanel::ShowDelay>("ShowDelay");
    type.Method<static_cast<void (PausePanel::*)()>(&PausePanel::Close)>("Close");
}

void PausePanel::Show() {
    if (shown) return;
    if (Ref<ControlUV> wipe = Find<ControlUV>(); wipe && wipe->Covers()) return ShowDelay(0.05f);    // it would hide the dialog
    delays.Cancel(opening);
    if (Ref<NumericCountdown> countdown = Find<NumericCountdown>()) countdown->StopCounting();
    shown = true;
    panelCanvas->object->SetActive(true);
    panel->SetLocalScale(Vec3(1));
    OnPause.Raise();
    for (Ref<AudioSource> source : FindAll<AudioSource>())
        if (source->IsPlaying()) source->Pause();
    lastTimeScale = std::exchange(clocks.scale, 0.0f);
    // The rest of this frame takes no time either, or the game could begin a sound or leave the scene behind the dialog.
    clocks.game -= clocks.frame;
    clocks.sinceScene -= clocks.frame;
    clocks.frame = 0;
}

void PausePanel::ShowDelay(float delay) {
    delays.Cancel(opening);
    opening = After(RealSeconds(delay), [this] { Show(); });
}

void PausePanel::Close(bool closeImmediately) {
    if (!shown || isCounting || (isClosing && !closeImmediately)) return;
    isClosing = true;
    delays.Cancel(closing);
    if (closeImmediately) HideDialog();
    else closing = After(RealSeconds(0.5), [this] { HideDialog(); });
}

void PausePanel::HideDialog() {
    panelCanvas->object->SetActive(false);
    Ref<NumericCountdown> countdown = Find<NumericCountdown>();
    if (!countdown) return Resume();
    isCounting = true;
    countdown->Finish.Add<&PausePanel::Resume>(this);
    countdown->StartCountdown(true);
}

void PausePanel::Resume() {
    if (Ref<NumericCountdown> countdown = Find<NumericCountdown>()) countdown->Finish.Remove<&PausePanel::Resume>(this);
    OnClose.Raise();
    for (Ref<AudioSource> source : FindAll<AudioSource>()) source->UnPause();
    shown = isClosing = isCounting = false;
    clocks.scale = lastTimeScale;
}

// Leaving a paused scene must not pause the next one.
void PausePanel::OnDestroyed() {
    clocks.scale = 1;
    Singleton::OnDestroyed();
}

}  // namespace police
