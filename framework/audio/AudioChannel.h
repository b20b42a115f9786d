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
// Names in braces, such as {"a", "b"}. They need an overload of their own, because two literals also fit other parameter types.
using AudioNames = std::initializer_list<std::string>;

// Decides whether a channel plays a new sound. The new sound becomes the channel's current sound and ends the previous one,
// except in the two Multiple modes, where sounds play at the same time.
enum class AudioPlayMode {
    IgnoreFromAny,            // plays if the channel has no current sound
    IgnoreFromSameKey,        // plays unless the current sound has the same key
    Interrupt,                // always plays
    Priority,                 // plays if the channel has no current sound or a less important one
    Multiple,                 // plays; MaxNumAllowed can limit the sounds with the same key
    MultipleIgnoreSameKey     // plays unless any sound of the channel has the same key
};
// What happens in mode Multiple when too many sounds have the same key: the oldest one stops, or the new one is not played.
enum class AudioMaxNumPlayStrategy { StopOldest, PreventNewest };

struct AudioPlayOptions {
    std::string Key;
    bool Loop = false;
    AudioPlayMode PlayMode = AudioPlayMode::IgnoreFromAny;
    AudioSpatialSettings SpatialSettings;
    int Priority = 0;         // in mode Priority; lower is more important
    float Delay = 0;          // seconds
    int MaxNumAllowed = 0;    // in mode Multiple: maximum number of sounds with the same key; 0: no limit
    AudioMaxNumPlayStrategy MaxNumPlayStrategy = AudioMaxNumPlayStrategy::StopOldest;
    std::optional<AudioFadeOptions> FadeOptions;
};

enum class TriggerMode { EveryBeat, EveryBar };    // when AudioTempo raises its event

struct MultiTrackAudioOptions {
    float targetVolume = 1;                        // volume of the audible track
    int initTrackIndex = 0;
    float fadeDuration = 1;                        // seconds; 0: at once
    AudioFadeOption fadeOption = Ease::Linear;
};

// A named group of sounds. Decides whether a new sound may play, and controls all its sounds together. A sound's key says which
// clip to load, for example "am://police/voice/ring".
class AudioChannel : public Thing {
public:
    const std::string ID;
    AudioPlayMode DefaultPlayMode;

    const std::vector<AudioRecord>& AudioDataList() const { return auds; }
    const AudioRecord& CurrentAudio() const { return currentAudio; }    // null if the channel has no current sound
    const std::shared_ptr<IAudioLoader>& AudioLoader() const { return loader; }
    float Volume() const { return volume; }
    void SetVolume(float volume);
    bool Mute() const { return mute; }
    void SetMute(bool mute);
    bool IsPaused() const { return isPaused; }

    // Play a sound and return its record, or AudioData::Empty if the play mode refuses the sound.
    AudioRecord Play(const std::string& key, bool loop = false) { return Play(key, DefaultPlayMode, loop); }
    AudioRecord Play(const std::string& key, AudioPlayMode mode, bool loop = false);
    AudioRecord Play(const std::string& key, int priority, bool loop = false);
    AudioRecord Play(const AudioPlayOptions& options);
    AudioRecord Play(const std::shared_ptr<AudioClip>& clip, AudioPlayOptions options);    // the clip's name becomes the key

    // For channels with an asynchronous loader. Calls `onComplete` with the sound's record when the clip has been loaded, or
    // with AudioData::Empty if the sound does not play. There is no call after `owner` has been destroyed.
    using Played = std::function<void(const AudioRecord& record)>;
    void Play(const std::string& key, Thing* owner, Played onComplete, bool loop = false) {
        Play(key, DefaultPlayMode, owner, std::move(onComplete), loop);
    }
    void Play(const std::string& key, AudioPlayMode mode, Thing* owner, Played onComplete, bool loop = false);
    void Play(const AudioPlayOptions& options, Thing* owner, Played onComplete);

    // Plays a preloaded clip.
    AudioRecord Play(const AudioPreWarm& preWarmData, bool loop = false) { return Play(preWarmData, DefaultPlayMode, loop); }
    AudioRecord Play(const AudioPreWarm& preWarmData, AudioPlayMode mode, bool loop = false);
    AudioRecord Play(const AudioPreWarm& preWarmData, int priority, bool loop = false);
    AudioRecord Play(const AudioPreWarm& preWarmData, const AudioPlayOptions& options);

    // Plays sounds one after the other. The sequence then destroys itself.
    Ref<AudioSequence> PlaySequence(const std::vector<std::string>& keys);
    Ref<AudioSequence> PlaySequence(AudioNames keys) { return PlaySequence(std::vector(keys)); }
    Ref<AudioSequence> PlaySequence(std::vector<AudioPlayOptions> optionsList);
    // Plays a sound and calls `onTempo` with the number of each beat or bar. `bpm`: beats per minute. `meterType`: beats per
    // bar.
    using Beat = std::function<void(int number)>;
    Ref<AudioTempo> PlayWithTempo(const std::string& key, float bpm, Thing* owner, Beat onTempo, int meterType = 4,
                                  TriggerMode triggerMode = TriggerMode::EveryBar);
    Ref<AudioTempo> PlayWithTempo(const AudioPlayOptions& options, float bpm, Thing* owner, Beat onTempo, int meterType = 4,
                                  TriggerMode triggerMode = TriggerMode::EveryBar);
    // Plays several tracks of one piece at the same time. Only one is audible.
    Ref<MultiTrackAudio> StartMultiTrack(const std::vector<std::string>& keys, const MultiTrackAudioOptions& options = {});
    Ref<MultiTrackAudio> StartMultiTrack(AudioNames keys, const MultiTrackAudioOptions& options = {}) {
        return StartMultiTrack(std::vector(keys), options);
    }
    Ref<MultiTrackAudio> StartMultiTrack(std::vector<AudioPlayOptions> optionsList,
                                         const MultiTrackAudioOptions& options = {});

    // Release clips from memory, if the channel's loader keeps them. `name` is a group of clips: "voice" contains all clips
    // whose keys begin with "am://police/voice/".
    void UnloadResources(const std::string& name) { UnloadResources(std::vector{name}); }
    void UnloadResources(AudioNames names) { UnloadResources(std::vector(names)); }
    void UnloadResources(const std::vector<std::string>& names);
    void UnloadAllResources();

    AudioRecord GetAudio(const std::string& key) const;    // null if not found
    void Pause(bool immediate = false);                    // false: sounds with a fade-out time fade out first
    void UnPause();
    // `force`: stops without fading out. `callComplete`: calls the sounds' OnComplete listeners.
    void StopAll(bool force = false, bool callComplete = true);
    void Purge();                                          // immediately ends all sounds, without calling OnComplete listeners
    void DisposeAudio(const AudioRecord& data);            // immediately ends the sound, without calling OnComplete listeners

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
