/*
 * Carries out what is asked of a sound's record and follows the sound to its end. Calls on
 * AudioData pass through IfLoaded to the AudioMonitor on the sound's object, which acts on the
 * source at once or sets up a fade. OnFrame advances that fade, starts the closing fade-out and
 * looks for the end, where Complete raises the record's event and has the channel dispose of the
 * record. Fades share `fade` and ownVolume, so a new one takes over from the one it interrupts.
 */
#include "audio/AudioData.h"

#include "audio/AudioChannel.h"
#include "world/Clocks.h"

namespace quillo {

float FadeShare(const AudioFadeOption& option, float p) {
    if (auto ease = std::get_if<Ease>(&option)) return Eased(*ease, p);
    if (auto curve = std::get_if<Curve>(&option)) return curve->At(p);
    return p;
}

void AudioSpatialSettings::ApplyTo(AudioSource& aud) const {
    aud.spatialBlend = SpatialBlend;
    aud.dopplerLevel = DopplerLevel;
    aud.spread = Spread;
    aud.rolloffMode = RollOffMode;
    aud.minDistance = MinDistance;
    aud.maxDistance = MaxDistance;
}

// --- AudioData ---

AudioData::AudioData(std::string key, AudioChannel* channel, Ref<AudioSource> source, int priority)
    : key(std::move(key)), channel(channel), priority(priority) {
    if (source) Load(source);
}

const AudioRecord& AudioData::Empty() {
    static const AudioRecord empty = std::make_shared<AudioData>("", nullptr, nullptr, 0);
    return empty;
}

// The source must not be null and its object must already carry an AudioMonitor: IsLoaded checks
// the clip but not the monitor, which the functions below then use directly.
void AudioData::Load(Ref<AudioSource> src) {
    source = src;
    if (source->clip) {
        source->clip->name = key;
        length = float(source->clip->Length());
    }
    monitor = source->Get<AudioMonitor>();
}

float AudioData::Volume() const { return IsLoaded() ? monitor->Volume() : -1; }
void AudioData::SetVolume(float volume) { if (IsLoaded()) monitor->SetVolume(volume); }
bool AudioData::Mute() const { return IsLoaded() && monitor->Mute(); }
void AudioData::SetMute(bool mute) { if (IsLoaded()) monitor->SetMute(mute); }


template <class Act> AudioRecord AudioData::IfLoaded(Act act) {
    if (IsLoaded()) act(*monitor);
    return shared_from_this();
}
AudioRecord AudioData::Pause(bool immediate) { return IfLoaded([=](AudioMonitor& sound) { sound.Pause(immediate); }); }
AudioRecord AudioData::UnPause() { return IfLoaded([](AudioMonitor& sound) { sound.UnPause(); }); }
AudioRecord AudioData::Play(float delay) { return IfLoaded([=](AudioMonitor& sound) { sound.Play(delay); }); }
AudioRecord AudioData::ReStart(float delay) { return IfLoaded([=](AudioMonitor& sound) { sound.ReStart(delay); }); }
AudioRecord AudioData::Stop(bool force, bool callComplete) {
    return IfLoaded([=](AudioMonitor& sound) { sound.Stop(force, callComplete); });
}
AudioRecord AudioData::MarkAsCrossSceneAudio() {
    return IfLoaded([this](AudioMonitor& sound) {
        sound.MarkAsCrossSceneAudio();
        isQualifiedForPooling = false;
    });
}
void AudioData::DisposeAudio() { if (channel) channel->DisposeAudio(shared_from_this()); }

// Listeners are dropped without being called. Setting `disposed` makes IsLoaded false and ends
// both kinds of wait.
void AudioData::DisposeData() {
    key.clear();
    channel = nullptr;
    length = 0;
    source = nullptr;
    complete.Clear();
    disposed = true;
}

WaitForAudioLoaded AudioData::WaitUntilLoad() { return WaitForAudioLoaded(shared_from_this()); }
WaitForAudioComplete AudioData::WaitForComplete() { return WaitForAudioComplete(shared_from_this()); }

WaitForAudioComplete::WaitForAudioComplete(AudioRecord record) : data(std::move(record)) {
    // The listener holds the shared flag instead of `this`, so the wait may be copied or moved
    // before the sound ends.
    data->OnComplete(data.get(), [over = over] { *over = true; });
}

// --- AudioMonitor ---

AudioMonitor& AudioMonitor::Pause(bool immediate) {
    if (!aud) return *this;
    if (immediate) aud->Pause();
    else if (fade.halt != &AudioSource::Stop) InitFadeOut(&AudioSource::Pause);
    return *this;
}

AudioMonitor& AudioMonitor::UnPause() {
    if (!aud) return *this;
    aud->UnPause();
    if (fade.currentMode != FadeMode::FadeOut || fade.halt == &AudioSource::Pause) InitFadeIn();    // not when stopping
    return *this;
}

AudioMonitor& AudioMonitor::Play(float delay) {
    if (!aud) return *this;
    aud->PlayDelayed(delay);
    if (aud->Time() == 0) RestoreVolume();    // the sound was kept after it had faded out or been stopped
    InitFadeIn();
    return *this;
}

AudioMonitor& AudioMonitor::ReStart(float delay) {
    if (!aud) return *this;
    aud->SetTime(0);
    return Play(delay);
}

AudioMonitor& AudioMonitor::Stop(bool force, bool callComplete) {
    if (!aud) return *this;
    dontCallComplete = !callComplete;
    if (force) aud->Stop();
    else InitFadeOut(&AudioSource::Stop);
    return *this;
}

void AudioMonitor::RestoreVolume() {
    // ownVolume counts only while a fade mode is set; otherwise it could overwrite a volume set on
    // the source itself.
    if (std::exchange(fade.currentMode, FadeMode::None) != FadeMode::None) aud->volume = ownVolume;
    dontCallComplete = false;
}

void AudioMonitor::InitFadeIn() {
    if (std::exchange(fade.halt, nullptr)) RestoreVolume();    // it was fading out to a pause or stop
    if (!FadeOptions || FadeOptions->FadeInTime <= 0) return;
    // Captured only when no fade is active: halfway through a linear fade-out from 0.8 the source
    // stands at 0.4, which must not become the volume to restore.
    if (fade.currentMode == FadeMode::None) ownVolume = aud->volume;
    fade = {FadeMode::FadeIn, FadeOptions->FadeInTime, 0, FadeOptions->FadeInVolume, FadeOptions->FadeInOption, nullptr};
    aud->volume = 0;    // otherwise it starts at full volume until the first step
}

void AudioMonitor::InitFadeOut(Halt halt) {
    // A delayed sound is halted at once, since OnFrame skips delayed sources and the fade would
    // not advance.
    if (!FadeOptions || FadeOptions->FadeOutTime <= 0 || aud->IsDelayed()) {
        if (halt) (aud.Get()->*halt)();
        return;
    }
    if (fade.currentMode == FadeMode::None) ownVolume = aud->volume;
    fade = {FadeMode::FadeOut, FadeOptions->FadeOutTime, 0, aud->volume, FadeOptions->FadeOutOption, halt};
}

void AudioMonitor::FadeStep() {
    if (fade.currentMode == FadeMode::None) return;
    fade.currentFadeTime += clocks.frame;
    float p = Clamp01(fade.currentFadeTime / fade.fadeTime), share = FadeShare(fade.currentFadeOption, p);
    bool in = fade.currentMode == FadeMode::FadeIn;
    // With targetVolume 0.8 and 0.5 s of a linear 2 s fade gone, p is 0.25: a fade-in gives 0.2
    // and a fade-out 0.6. fadeTime is above 0 here, as both Init functions return early otherwise.
    aud->volume = Clamp01(in ? fade.targetVolume * share : fade.targetVolume * (1 - share));
    if (p < 1) return;
    // A fade-out without a halt keeps its mode at the end, so that the volume stays down and
    // OnFrame does not start another one.
    if (in) fade.currentMode = FadeMode::None;
    if (Halt halt = std::exchange(fade.halt, nullptr)) {
        fade.currentMode = FadeMode::None;
        (aud.Get()->*halt)();
        // Set after the halt, or the sound would return to its own volume before it stops.
        aud->volume = ownVolume;    // for when it plays again
    }
}

void AudioMonitor::OnFrame() {
    if (!data || !aud || aud->IsDelayed() || (aud->IsPaused() && !fade.halt)) return;    // no fade while delayed or paused
    float left = aud->clip ? float(aud->clip->Length() - aud->Time()) : 0;
    // A 10 s clip with a 2 s fade-out begins it at 8 s. The halt is null because the clip ends by
    // itself.
    if (!aud->loop && FadeOptions && FadeOptions->FadeOutTime > 0 && fade.currentMode != FadeMode::FadeOut &&
        FadeOptions->FadeOutTime >= left) {
        if (fade.currentMode == FadeMode::FadeIn && fade.currentFadeTime == 0) aud->volume = ownVolume;    // too short for both
        InitFadeOut(nullptr);
    }
    FadeStep();
    if (!data || !aud) return;
    bool nearlyOver = !aud->loop && aud->IsPlaying() && aud->Time() > 0 && left < 0.05f;
    bool stopped = !aud->IsPlaying() && !aud->IsPaused() && aud->Time() == 0;    // a paused sound has not ended
    if (nearlyOver || stopped) Complete();
}

void AudioMonitor::Complete() {
    AudioRecord record = data;
    if (!record || record->disposed) return;
    if (!dontCallComplete) record->complete.Raise();
    // Checked after the listeners, as one of them may have led to `data` being cleared or turned
    // autoDispose off.
    if (!data || !record->autoDispose) return;
    // Cleared first so that OnDestroyed finds no record and does not dispose of it again.
    data = nullptr;
    record->DisposeAudio();
}

void AudioMonitor::OnDestroyed() {
    if (AudioRecord record = std::exchange(data, nullptr)) record->DisposeAudio();
}

}  // namespace quillo
