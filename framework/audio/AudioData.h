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
class AudioMonitor;

// How a sound comes in and goes. A time of 0 or less: no fade.
struct AudioFadeOptions {
    using Option = std::variant<std::monostate, Ease, Curve>;    // none: linear

    AudioFadeOptions() : FadeInOption(Ease::Linear), FadeOutOption(Ease::Linear) {}
    AudioFadeOptions(float inTime, float outTime = 0, float fadeInVolume = 1)
        : FadeInTime(inTime), FadeInVolume(fadeInVolume), FadeOutTime(outTime) {}
    AudioFadeOptions(float inTime, Option in, float fadeInVolume, float outTime = 0, Option out = {})
        : FadeInTime(inTime), FadeInOption(std::move(in)), FadeInVolume(fadeInVolume), FadeOutTime(outTime), FadeOutOption(std::move(out)) {}

    float FadeInTime = 0;
    Option FadeInOption;
    float FadeInVolume = 1;
    float FadeOutTime = 0;
    Option FadeOutOption;
};

// Places a sound in space; applied only with a SpatialBlend above 0.
struct AudioSpatialSettings {
    float SpatialBlend = 0, DopplerLevel = 0, Spread = 0;
    AudioSource::Rolloff RollOffMode = AudioSource::Rolloff::Logarithmic;
    float MinDistance = 0, MaxDistance = 0;
    void ApplyTo(AudioSource& aud) const;
};

// One playing sound: the caller's handle. Once it is disposed of, every operation does nothing. A refused or failed play
// gives Empty, one record that all of them share.
class AudioData : public Thing, public std::enable_shared_from_this<AudioData> {
public:
    AudioData(std::string key, AudioChannel* channel, Ref<AudioSource> source, int priority);
    static const std::shared_ptr<AudioData>& Empty();

    const std::string& Key() const { return key; }
    AudioChannel* Channel() const { return channel; }
    float Length() const { return length; }
    const Ref<AudioSource>& Source() const { return source; }
    int Priority() const { return priority; }
    bool Disposed() const { return disposed; }
    bool IsEmpty() const { return key.empty(); }
    bool IsLoaded() const { return !disposed && !key.empty() && source && source->clip; }
    bool IsPlaying() const { return IsLoaded() && source->IsPlaying(); }
    bool IsLoop() const { return IsLoaded() && source->loop; }
    void SetLoop(bool loop) { if (IsLoaded()) source->loop = loop; }
    bool AutoDispose() const { return autoDispose; }
    void SetAutoDispose(bool on) { if (this != Empty().get()) autoDispose = on; }

    // Raised when the sound has come to its end, or was stopped. Nobody hears it of Empty.
    void OnComplete(Thing* owner, std::function<void()> listener) { if (this != Empty().get()) complete.Add(owner, std::move(listener)); }

    void CompleteNow() { complete.Raise(); }         // tells its listeners now
    void ForgetListeners() { complete.Clear(); }

    float Volume() const;                    // -1 when it is not loaded
    void SetVolume(float volume);
    bool Mute() const { return IsLoaded() && source->mute; }
    void SetMute(bool mute) { if (IsLoaded()) source->mute = mute; }
    void Pause(bool immediate = false);
    void UnPause();
    void Play(float delay = 0);
    void ReStart(float delay = 0);
    void Stop(bool force = false, bool callComplete = true);
    void MarkAsCrossSceneAudio();
    void DisposeAudio();

private:
    friend class AudioChannel;
    friend class AudioMonitor;
    void Load(Ref<AudioSource> source);
    void DisposeData();

    std::string key;
    AudioChannel* channel;
    float length = 0;
    Ref<AudioSource> source;
    Ref<AudioMonitor> monitor;
    Event<> complete;
    int priority;
    bool disposed = false, autoDispose = true;
};

using AudioRecord = std::shared_ptr<AudioData>;

// For routines: over once the sound has completed, and at once for a record that never plays.
struct WaitForAudioComplete : Wait {
    explicit WaitForAudioComplete(AudioRecord data);
    bool Over() override { return *over || data->IsEmpty() || data->Disposed(); }
    AudioRecord data;
    std::shared_ptr<bool> over = std::make_shared<bool>(false);
};

// On the sound's own object: fades it, notices its end, and disposes of it.
class AudioMonitor : public Component {
public:
    void SetData(AudioRecord record) { data = std::move(record); }
    std::optional<AudioFadeOptions> fadeOptions;

    void Pause(bool immediate);
    void UnPause();
    void Play(float delay);
    void ReStart(float delay);
    void Stop(bool force, bool callComplete);

    void OnCreated() override { aud = Get<AudioSource>(); }
    void OnFrame() override;
    void OnDestroyed() override;

private:
    friend class AudioChannel;
    enum class FadeMode { None, FadeIn, FadeOut };
    struct FadeData {
        FadeMode currentMode = FadeMode::None;
        float fadeTime = 0, currentFadeTime = 0, targetVolume = 0;
        AudioFadeOptions::Option option;
        std::function<void()> onComplete;
    };
    void InitFadeIn();
    void InitFadeOut(std::function<void()> onComplete);
    void FadeStep();
    void Complete();

    Ref<AudioSource> aud;
    AudioRecord data;
    FadeData fade;
    bool dontCallComplete = false;
};

}  // namespace quillo
