#pragma once

#include <vector>

#include "audio/AudioData.h"
#include "clips/AudioLoaders.h"

namespace quillo {

class AudioPreWarmData;
class AudioSequence;
class AudioTempo;
class MultiTrackAudio;
using AudioPreWarm = std::shared_ptr<AudioPreWarmData>;

// When a channel takes a new sound. One that is taken becomes the current sound and ends the one before, except in the two
// Multiple modes, where sounds run side by side.
enum class AudioPlayMode {
    IgnoreFromAny,            // none is current
    IgnoreFromSameKey,        // the current one has another key
    Interrupt,                // always
    Priority,                 // its priority is lower than the current one's
    Multiple,                 // always, within MaxNumAllowed of one key
    MultipleIgnoreSameKey     // none with its key is there
};
enum class AudioMaxNumPlayStrategy { StopOldest, PreventNewest };

struct AudioPlayOptions {
    std::string Key;
    bool Loop = false;
    AudioPlayMode PlayMode = AudioPlayMode::IgnoreFromAny;
    AudioSpatialSettings SpatialSettings;
    int Priority = 0;
    float Delay = 0;          // seconds
    int MaxNumAllowed = 0;    // 0: no limit
    AudioMaxNumPlayStrategy MaxNumPlayStrategy = AudioMaxNumPlayStrategy::StopOldest;
    std::optional<AudioFadeOptions> FadeOptions;
};

enum class TriggerMode { EveryBeat, EveryBar };    // when a tempo calls

struct MultiTrackAudioOptions {
    float targetVolume = 1;                        // of the track that is heard
    int initTrackIndex = 0;
    float fadeDuration = 1;                        // seconds; 0: at once
    AudioFadeOption fadeOption = Ease::Linear;
};

// A named road for sounds: decides whether a key may play now, and holds its live sounds together.
class AudioChannel : public Thing {
public:
    const std::string ID;
    AudioPlayMode DefaultPlayMode;

    const std::vector<AudioRecord>& AudioDataList() const { return auds; }
    const AudioRecord& CurrentAudio() const { return currentAudio; }    // may be null
    const std::shared_ptr<IAudioLoader>& AudioLoader() const { return loader; }
    float Volume() const { return volume; }
    void SetVolume(float volume);
    bool Mute() const { return mute; }
    void SetMute(bool mute);
    bool IsPaused() const { return isPaused; }

    AudioRecord Play(const std::string& key, bool loop = false) { return Play(key, DefaultPlayMode, loop); }
    AudioRecord Play(const std::string& key, AudioPlayMode mode, bool loop = false);
    AudioRecord Play(const std::string& key, int priority, bool loop = false);
    AudioRecord Play(const AudioPlayOptions& options);
    AudioRecord Play(const std::shared_ptr<AudioClip>& clip, AudioPlayOptions options);    // its key is the clip's name

    // Tell the record once its clip is there, with a loader that takes its time; Empty when nothing plays.
    using Played = std::function<void(const AudioRecord& record)>;
    void Play(const std::string& key, Thing* owner, Played onComplete, bool loop = false) {
        Play(key, DefaultPlayMode, owner, std::move(onComplete), loop);
    }
    void Play(const std::string& key, AudioPlayMode mode, Thing* owner, Played onComplete, bool loop = false);
    void Play(const AudioPlayOptions& options, Thing* owner, Played onComplete);

    // A clip loaded ahead: no loader is asked again.
    AudioRecord Play(const AudioPreWarm& preWarmData, bool loop = false) { return Play(preWarmData, DefaultPlayMode, loop); }
    AudioRecord Play(const AudioPreWarm& preWarmData, AudioPlayMode mode, bool loop = false);
    AudioRecord Play(const AudioPreWarm& preWarmData, int priority, bool loop = false);
    AudioRecord Play(const AudioPreWarm& preWarmData, const AudioPlayOptions& options);

    // One after the other, and then gone.
    Ref<AudioSequence> PlaySequence(const std::vector<std::string>& keys);
    Ref<AudioSequence> PlaySequence(std::vector<AudioPlayOptions> optionsList);
    // Calls with its number at each beat or bar of so many beats; bpm: beats a minute.
    using Beat = std::function<void(int number)>;
    Ref<AudioTempo> PlayWithTempo(const std::string& key, float bpm, Thing* owner, Beat onTempo, int meterType = 4,
                                  TriggerMode triggerMode = TriggerMode::EveryBar);
    Ref<AudioTempo> PlayWithTempo(const AudioPlayOptions& options, float bpm, Thing* owner, Beat onTempo, int meterType = 4,
                                  TriggerMode triggerMode = TriggerMode::EveryBar);
    // Tracks of one piece that run side by side; one is heard at a time.
    Ref<MultiTrackAudio> StartMultiTrack(const std::vector<std::string>& keys, const MultiTrackAudioOptions& options = {});
    Ref<MultiTrackAudio> StartMultiTrack(std::vector<AudioPlayOptions> optionsList,
                                         const MultiTrackAudioOptions& options = {});

    void UnloadResources(const std::string& name) { UnloadResources(std::vector{name}); }
    void UnloadResources(const std::vector<std::string>& names);
    void UnloadAllResources();

    AudioRecord GetAudio(const std::string& key) const;    // null when there is none
    void Pause(bool immediate = false);
    void UnPause();
    void StopAll(bool force = false, bool callComplete = true);
    void Purge();                                          // ends all at once, without completion
    void DisposeAudio(const AudioRecord& data);

private:
    friend class AudioMaster;
    AudioChannel(std::string id, std::shared_ptr<IAudioLoader> loader, AudioPlayMode mode)
        : ID(std::move(id)), DefaultPlayMode(mode), loader(std::move(loader)) {}
    bool IsAbleToPlay(const AudioPlayOptions& options);
    AudioRecord LoadAndPlay(const AudioPlayOptions& options, const Played& onComplete);
    AudioRecord PlayLoaded(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options,
                           AudioRecord record = nullptr);
    AudioRecord PlayCore(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options,
                         AudioRecord record = nullptr);

    std::vector<AudioRecord> auds;
    AudioRecord currentAudio;
    std::shared_ptr<IAudioLoader> loader;
    float volume = 1;
    bool mute = false, isPaused = false;
};

}  // namespace quillo
