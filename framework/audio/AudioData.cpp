#include "audio/AudioData.h"

#include "audio/AudioChannel.h"
#include "world/Clocks.h"

namespace quillo {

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

void AudioData::Load(Ref<AudioSource> src) {
    source = src;
    if (source->clip) length = float(source->clip->Length());
    monitor = source->Get<AudioMonitor>();
}

float AudioData::Volume() const { return IsLoaded() ? source->volume : -1; }
void AudioData::SetVolume(float volume) { if (IsLoaded()) source->volume = Clamp01(volume); }
void AudioData::Pause(bool immediate) { if (IsLoaded()) monitor->Pause(immediate); }
void AudioData::UnPause() { if (IsLoaded()) monitor->UnPause(); }
void AudioData::Play(float delay) { if (IsLoaded()) monitor->Play(delay); }
void AudioData::ReStart(float delay) { if (IsLoaded()) monitor->ReStart(delay); }
void AudioData::Stop(bool force, bool callComplete) { if (IsLoaded()) monitor->Stop(force, callComplete); }
void AudioData::MarkAsCrossSceneAudio() { if (IsLoaded()) source->object->KeepAcrossScenes(); }
void AudioData::DisposeAudio() { if (channel) channel->DisposeAudio(shared_from_this()); }

void AudioData::DisposeData() {
    key.clear();
    channel = nullptr;
    length = 0;
    source = nullptr;
    complete.Clear();
    disposed = true;
}

WaitForAudioComplete::WaitForAudioComplete(AudioRecord record) : data(std::move(record)) {
    data->OnComplete(data.get(), [over = over] { *over = true; });
}

// --- AudioMonitor ---

void AudioMonitor::Pause(bool immediate) {
    if (!aud) return;
    if (immediate) aud->Pause();
    else InitFadeOut([this] { aud->Pause(); });
}

void AudioMonitor::UnPause() {
    if (!aud) return;
    aud->UnPause();
    InitFadeIn();
}

void AudioMonitor::Play(float delay) {
    if (!aud) return;
    aud->PlayDelayed(delay);
    InitFadeIn();
}

void AudioMonitor::ReStart(float delay) {
    if (!aud) return;
    aud->SetTime(0);
    Play(delay);
}

void AudioMonitor::Stop(bool force, bool callComplete) {
    if (!aud) return;
    dontCallComplete = !callComplete;
    if (force) aud->Stop();
    else InitFadeOut([this] { aud->Stop(); });
}

void AudioMonitor::InitFadeIn() {
    if (std::exchange(fade.onComplete, nullptr)) {    // it was fading out, to halt
        fade.currentMode = FadeMode::None;
        aud->volume = fade.targetVolume;
    }
    if (!fadeOptions || fadeOptions->FadeInTime <= 0) return;
    fade = {FadeMode::FadeIn, fadeOptions->FadeInTime, 0, fadeOptions->FadeInVolume, fadeOptions->FadeInOption, nullptr};
    aud->volume = 0;    // not a moment at full volume before the first step
}

void AudioMonitor::InitFadeOut(std::function<void()> onComplete) {
    if (fadeOptions && fadeOptions->FadeOutTime > 0)
        fade = {FadeMode::FadeOut, fadeOptions->FadeOutTime, 0, aud->volume, fadeOptions->FadeOutOption, std::move(onComplete)};
    else if (onComplete) onComplete();
}

void AudioMonitor::FadeStep() {
    if (fade.currentMode == FadeMode::None) return;
    fade.currentFadeTime += clocks.frame;
    float p = Clamp01(fade.currentFadeTime / fade.fadeTime), share = p;
    if (auto ease = std::get_if<Ease>(&fade.option)) share = Eased(*ease, p);
    if (auto curve = std::get_if<Curve>(&fade.option)) share = curve->At(p);
    bool in = fade.currentMode == FadeMode::FadeIn;
    aud->volume = Clamp01(in ? fade.targetVolume * share : fade.targetVolume * (1 - share));
    if (p < 1) return;
    fade.currentMode = FadeMode::None;
    if (auto done = std::exchange(fade.onComplete, nullptr)) {
        done();
        aud->volume = fade.targetVolume;    // silent now, and heard again when it goes on
    }
}

void AudioMonitor::OnFrame() {
    if (!data || !aud) return;
    float left = aud->clip ? float(aud->clip->Length() - aud->Time()) : 0;
    if (!aud->loop && fadeOptions && fadeOptions->FadeOutTime > 0 && fade.currentMode != FadeMode::FadeOut && fadeOptions->FadeOutTime >= left)
        InitFadeOut(nullptr);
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
    if (!data || !record->autoDispose) return;
    data = nullptr;
    record->DisposeAudio();
}

void AudioMonitor::OnDestroyed() {
    if (AudioRecord record = std::exchange(data, nullptr)) record->DisposeAudio();
}

}  // namespace quillo
