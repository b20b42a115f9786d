#pragma once

#include <memory>
#include <optional>
#include <string>
#include <variant>

#include "core/ULog.h"
#include "motion/Curve.h"
#include "sound/AudioSource.h"
#include "world/Tween.h"

namespace quillo {

class AudioChannel;
class AudioData;
class AudioMonitor;
struct WaitForAudioLoaded;
struct WaitForAudioComplete;
using AudioRecord = std::shared_ptr<AudioData>;

using AudioFadeOption = std::variant<std::monostate, Ease, Curve>;    // std::monostate: linear
// Returns the progress of a fade, from 0 to 1. `p` is the elapsed part of the fade's time, also from 0 to 1.
float FadeShare(const AudioFadeOption& option, float p);

// How a sound fades in and out. Times in seconds; 0 or less: no fade.
struct AudioFadeOptions {
    AudioFadeOptions() : FadeInOption(Ease::Linear), FadeOutOption(Ease::Linear) {}
    AudioFadeOptions(float inTime, float outTime = 0, float fadeInVolume = 1)
        : FadeInTime(inTime), FadeInVolume(fadeInVolume), FadeOutTime(outTime) {}
    AudioFadeOptions(float inTime, AudioFadeOption in, float fadeInVolume, float outTime = 0, AudioFadeOption out = {})
        : FadeInTime(inTime), FadeInOption(std::move(in)), FadeInVolume(fadeInVolume), FadeOutTime(outTime),
          FadeOutOption(std::move(out)) {}

    float FadeInTime = 0;
    AudioFadeOption FadeInOption;
    float FadeInVolume = 1;
    float FadeOutTime = 0;
    AudioFadeOption FadeOutOption;
};

// Places a sound in space. Has no effect unless SpatialBlend is above 0.
struct AudioSpatialSettings {
    float SpatialBlend = 0, DopplerLevel = 0, Spread = 0;
    AudioSource::Rolloff RollOffMode = AudioSource::Rolloff::Logarithmic;
    float MinDistance = 0, MaxDistance = 0;
    void ApplyTo(AudioSource& aud) const;
};

// The handle of one playing sound, also called its record. Its functions have no effect before the clip is loaded and after the
// sound is disposed of. If the play mode refuses a sound or its clip can't be loaded, AudioChannel::Play returns Empty, which
// is always the same record.
class AudioData : public Thing, public std::enable_shared_from_this<AudioData> {
public:
    AudioData(std::string key, AudioChannel* channel, Ref<AudioSource> source, int priority);
    static const AudioRecord& Empty();

    const std::string& Key() const { return key; }
    AudioChannel* Channel() const { return channel.Get(); }
    float Length() const { return length; }
    const Ref<AudioSource>& Source() const { return source; }
    int Priority() const { return priority; }
    bool Disposed() const { return disposed; }
    bool IsEmpty() const { return key.empty(); }
    bool IsLoaded() const { return !disposed && !key.empty() && source && source->clip; }
    bool IsPlaying() const { return IsLoaded() && source->IsPlaying(); }
    bool IsLoop() const { return IsLoaded() && source->loop; }
    void SetLoop(bool loop) { if (IsLoaded()) source->loop = loop; }
    bool AutoDispose() const { return autoDispose; }        // true: disposes of the sound at its end
    void SetAutoDispose(bool on) { if (this != Empty().get()) autoDispose = on; }
    bool IsQualifiedForPooling() const { return isQualifiedForPooling; }    // false if the sound continues after a scene change

    // Calls `listener` when the sound has ended or was stopped. Has no effect on Empty.
    void OnComplete(Thing* owner, std::function<void()> listener) {
        if (this != Empty().get()) complete.Add(owner, std::move(listener));
    }

    void CompleteNow() { complete.Raise(); }    // calls the OnComplete listeners
    void ForgetListeners() { complete.Clear(); }

    float Volume() const;                    // -1 if the clip is not loaded
    void SetVolume(float volume);
    bool Mute() const;
    void SetMute(bool mute);

    // These functions return the record itself, as in voice.Play("ring")->MarkAsCrossSceneAudio()->Pause(). Pause and Stop
    // first fade out a sound with a fade-out time, unless `immediate` or `force` is true.
    AudioRecord Pause(bool immediate = false);
    AudioRecord UnPause();
    AudioRecord Play(float delay = 0);
    AudioRecord ReStart(float delay = 0);
    AudioRecord Stop(bool force = false, bool callComplete = true);
    AudioRecord MarkAsCrossSceneAudio();    // the sound continues when the scene changes
    void DisposeAudio();

    WaitForAudioLoaded WaitUntilLoad();
    WaitForAudioComplete WaitForComplete();

private:
    friend class AudioChannel;
    friend class AudioMonitor;
    template <class Act> AudioRecord IfLoaded(Act act);
    void Load(Ref<AudioSource> source);
    void DisposeData();

    std::string key;
    Ref<AudioChannel> channel;
    float length = 0;
    Ref<AudioSource> source;
    Ref<AudioMonitor> monitor;
    Event<> complete;
    int priority;
    bool disposed = false, autoDispose = true, isQualifiedForPooling = true;
};

// For routines: waits until the sound has ended or was stopped. Does not wait for AudioData::Empty.
struct WaitForAudioComplete : Wait {
    explicit WaitForAudioComplete(AudioRecord data);
    bool Over() override { return *over || data->IsEmpty() || data->Disposed(); }
    AudioRecord data;
    std::shared_ptr<bool> over = std::make_shared<bool>(false);
};

// For routines: waits until the sound's clip is loaded, or loading has failed.
struct WaitForAudioLoaded : Wait {
    explicit WaitForAudioLoaded(AudioRecord data) : data(std::move(data)) {}
    bool Over() override { return data->IsLoaded() || data->IsEmpty() || data->Disposed(); }
    AudioRecord data;
};

// Component on each sound's object. Fades the sound, detects its end and then disposes of the sound.
class AudioMonitor : public Component {
public:
    const AudioRecord& Data() const { return data; }    // the sound's record; null after disposal
    void SetData(AudioRecord record) { data = std::move(record); }
    std::optional<AudioFadeOptions> FadeOptions;

    AudioMonitor& Pause(bool immediate = false);
    AudioMonitor& UnPause();
    AudioMonitor& Play(float delay = 0);
    AudioMonitor& ReStart(float delay = 0);
    AudioMonitor& Stop(bool force = false, bool callComplete = true);
    float Volume() const { return aud ? aud->volume : -1; }
    void SetVolume(float volume) { if (aud) aud->volume = ownVolume = Clamp01(volume); }
    bool Mute() const { return aud && aud->mute; }
    void SetMute(bool mute) { if (aud) aud->mute = mute; }
    void MarkAsCrossSceneAudio() { object->KeepAcrossScenes(); }
    void UpdateImmediately() { OnFrame(); }

    void OnCreated() override { aud = Get<AudioSource>(); }
    void OnFrame() override;
    void OnDestroyed() override;

private:
    enum class FadeMode { None, FadeIn, FadeOut };
    using Halt = void (AudioSource::*)();    // called at the end of a fade: Pause or Stop, or null
    struct FadeData {
        FadeMode currentMode = FadeMode::None;
        float fadeTime = 0, currentFadeTime = 0, targetVolume = 0;
        AudioFadeOption currentFadeOption;
        Halt halt = nullptr;
    };
    void RestoreVolume();
    void InitFadeIn();
    void InitFadeOut(Halt halt);
    void FadeStep();
    void Complete();

    Ref<AudioSource> aud;
    AudioRecord data;
    FadeData fade;
    float ownVolume = 1;    // the volume before a fade, restored later
    bool dontCallComplete = false;
};

}  // namespace quillo
