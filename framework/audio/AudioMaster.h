#pragma once

#include "audio/AudioChannel.h"
#include "audio/AudioPreWarmData.h"
#include "audio/AudioRelationship.h"
#include "clips/LegacyManifest.h"
#include "core/AppInitializer.h"
#include "core/ObjectPool.h"

namespace quillo {

// Manages all channels, their shared settings, and the relationships: rules that change some sounds when another one starts.
class AudioMaster {
public:
    inline static std::shared_ptr<IAudioLoader> DefaultAudioLoader;
    inline static std::shared_ptr<IAudioLocalizedKey>& LocalizedKey = IAudioLocalizedKey::installed;
    static const std::shared_ptr<AudioManifestManagerOld>& ManifestManager() { return AudioManifestManagerOld::installed; }
    static void SetManifestManager(std::shared_ptr<AudioManifestManagerOld> manager);    // throws if already set

    static const std::vector<std::unique_ptr<AudioChannel>>& Channels() { return channels; }
    static AudioChannel* Get(const std::string& id);    // null if not found
    static bool HasChannel(const std::string& id) { return Get(id); }
    static AudioChannel& Create(const std::string& id, std::shared_ptr<IAudioLoader> audioLoader = nullptr,
                                AudioPlayMode defaultPlayMode = AudioPlayMode::IgnoreFromSameKey);
    static void Destroy(const std::string& id) { Destroy(Get(id)); }
    static void Destroy(const AudioChannel* channel);
    static AudioRecord GetAudioData(const std::string& key);    // a sound with this key in any channel; null if not found

    using Relationship = std::shared_ptr<AudioRelationship>;
    static const std::vector<Relationship>& Relationships() { return relationships; }
    static std::vector<Relationship> GetRelationships(const std::string& key);
    // Returns the relationships that react when a sound with the key `key` starts in the channel `ch`.
    static std::vector<Relationship> GetRelationships(const AudioChannel& ch, const std::string& key);
    static void AddRelationship(Relationship r) { relationships.push_back(std::move(r)); }
    static void RemoveRelationship(const std::string& key);

    // There is no pool: SetPool has no effect. Each sound has its own object, which is destroyed with the sound.
    static SceneObjectPool* Pool() { return nullptr; }
    static void SetPool(SceneObjectPool*) {}
    static Ref<AudioSource> GetAudioSource(SceneObjectPool* pool = nullptr);

    // Loads a clip, to play it later without delay. A null `loader` means DefaultAudioLoader.
    static AudioPreWarm LoadAudio(const std::string& key, std::shared_ptr<IAudioLoader> loader = nullptr);
    // Release clips in the loaders of all channels. AudioChannel::UnloadResources explains the names.
    static void UnloadResources(const std::string& name) { UnloadResources(std::vector{name}); }
    static void UnloadResources(AudioNames names) { UnloadResources(std::vector(names)); }
    static void UnloadResources(const std::vector<std::string>& names);
    static void UnloadAllResources();

private:
    inline static std::vector<std::unique_ptr<AudioChannel>> channels;
    inline static std::vector<Relationship> relationships;
};

// Destroys the MonoAudioMasterDestroyScript at each scene change, and creates a new one. This should empty AudioMaster::Pool,
// but has no effect, since there is no pool.
class MonoAudioMasterScript : public Component {
public:
    void OnCreated() override;

private:
    void Mark();
    Ref<Object> marker;
};

// Empties AudioMaster::Pool when destroyed. Has no effect, since there is no pool.
class MonoAudioMasterDestroyScript : public Component {
public:
    void OnDestroyed() override;
    static void Describe(Type<MonoAudioMasterDestroyScript>& type) { type.Order(1000); }
};

struct AudioChannelHelper {
    // Creates a channel for the sounds in a game's asset bundles. `codeName` stands for the game, for example "police". If it
    // is empty, the configuration's code name is used. `audioLoader` replaces the loader for asset bundles.
    static AudioChannel& CreateAssetBundleChannel(
        const std::string& id, AudioPlayMode mode = AudioPlayMode::IgnoreFromSameKey, std::string codeName = "",
        std::shared_ptr<IAudioLoader> audioLoader = nullptr);
};

class AudioMasterInitializer : public IAppInitializer {
public:
    void Initialize() override;
    static void Describe(Type<AudioMasterInitializer>& type);
};

}  // namespace quillo
