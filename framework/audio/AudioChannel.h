#pragma once

#include <vector>

#include "audio/AudioData.h"
#include "audio/AudioLoaders.h"
#include "core/AppInitializer.h"

namespace quillo {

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

// A clip loaded ahead, with the sound object that will play it.
class AudioPreWarmData {
public:
    explicit AudioPreWarmData(std::string key) : Key(std::move(key)) {}
    const std::string Key;
    std::shared_ptr<AudioClip> Clip;    // null when there is none
    Ref<AudioSource> Source;
    bool IsEmpty() const { return !Clip; }
    void Unload();                      // gives the sound object back
};
using AudioPreWarm = std::shared_ptr<AudioPreWarmData>;

// A named road for sounds: decides whether a key may play now, and holds its live sounds together.
class AudioChannel {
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
    AudioRecord Play(const AudioPlayOptions& options);
    AudioRecord Play(const std::shared_ptr<AudioClip>& clip, AudioPlayOptions options);    // its key is the clip's name

    // A clip loaded ahead: no loader is asked again.
    AudioRecord Play(const AudioPreWarm& preWarmData, bool loop = false) { return Play(preWarmData, DefaultPlayMode, loop); }
    AudioRecord Play(const AudioPreWarm& preWarmData, AudioPlayMode mode, bool loop = false);
    AudioRecord Play(const AudioPreWarm& preWarmData, const AudioPlayOptions& options);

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
    AudioRecord PlayCore(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options, const std::string& key,
                         Ref<AudioSource> source = nullptr);

    std::vector<AudioRecord> auds;
    AudioRecord currentAudio;
    std::shared_ptr<IAudioLoader> loader;
    float volume = 1;
    bool mute = false, isPaused = false;
};

// All channels, and what they share.
class AudioMaster {
public:
    inline static std::shared_ptr<IAudioLoader> DefaultAudioLoader;
    inline static std::shared_ptr<IAudioLocalizedKey> LocalizedKey;

    static const std::vector<std::unique_ptr<AudioChannel>>& Channels() { return channels; }
    static AudioChannel* Get(const std::string& id);
    static AudioChannel& Create(const std::string& id, std::shared_ptr<IAudioLoader> audioLoader = nullptr,
                                AudioPlayMode defaultPlayMode = AudioPlayMode::IgnoreFromSameKey);
    static void Destroy(const std::string& id);
    static AudioRecord GetAudioData(const std::string& key);
    static AudioPreWarm LoadAudio(const std::string& key, std::shared_ptr<IAudioLoader> loader = nullptr);
    static void UnloadResources(const std::vector<std::string>& names);    // asks each loader once
    static void UnloadAllResources();

private:
    inline static std::vector<std::unique_ptr<AudioChannel>> channels;
};

struct AudioChannelHelper {
    static AudioChannel& CreateAssetBundleChannel(const std::string& id, AudioPlayMode mode = AudioPlayMode::IgnoreFromSameKey,
                                                  std::string codeName = "", std::shared_ptr<IAudioLoader> audioLoader = nullptr);
};

// Keeps the audio engine's object across scenes.
class MonoAudioMasterScript : public Component {
public:
    void OnCreated() override { object->KeepAcrossScenes(); }
};

class AudioMasterInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<AudioMasterInitializer>& type);
};

}  // namespace quillo
