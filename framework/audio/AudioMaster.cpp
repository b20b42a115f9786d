/*
 * Holds the audio channels and relationships in lists, and supplies what a new sound needs: a
 * source object, from the pool if there is one, and a clip from a loader. AudioMasterInitializer
 * chooses the default loader by configuration; Create gives it to a channel that brings none, so
 * it has to be set before such channels are made. The first Create also sets up a host object,
 * whose marker is replaced at each change of the active scene; the old marker's destruction purges
 * the sound pool unless that pool spans scenes.
 */
#include "audio/AudioMaster.h"

#include <algorithm>

#include "clips/LegacyLoaders.h"
#include "core/VelmoCfg.h"
#include "world/World.h"

namespace quillo {

// --- Channels ---

AudioChannel* AudioMaster::Get(const std::string& id) {
    for (const auto& channel : channels)
        if (channel->ID == id) return channel.get();
    return nullptr;
}

AudioChannel& AudioMaster::Create(const std::string& id, std::shared_ptr<IAudioLoader> audioLoader, AudioPlayMode mode) {
    if (HasChannel(id)) throw ArgumentException("声道ID重复");
    if (channels.empty() && !Find("[AudioMaster]")) Object::Create("[AudioMaster]")->Add<MonoAudioMasterScript>();
    channels.emplace_back(new AudioChannel(id, audioLoader ? std::move(audioLoader) : DefaultAudioLoader, mode));
    // Channels are held by pointer, so the returned reference stays valid while the list grows,
    // until Destroy.
    return *channels.back();
}

void AudioMaster::Destroy(const AudioChannel* given) {
    auto found = std::ranges::find(channels, given, &std::unique_ptr<AudioChannel>::get);
    if (found == channels.end()) return;
    // Taken out of the list before Purge, so that look-ups made meanwhile no longer find it. The
    // channel is deleted when this function ends.
    std::unique_ptr<AudioChannel> channel = std::move(*found);
    channels.erase(found);
    channel->Purge();
}

// With the same key in two channels, the earlier one in the list wins.
AudioRecord AudioMaster::GetAudioData(const std::string& key) {
    for (const auto& channel : channels)
        if (AudioRecord record = channel->GetAudio(key)) return record;
    return nullptr;
}

// --- Relationships ---

std::vector<AudioMaster::Relationship> AudioMaster::GetRelationships(const std::string& key) {
    std::vector<Relationship> found;
    std::ranges::copy_if(relationships, std::back_inserter(found),
                         [&](const Relationship& r) { return r && r->Key == key; });
    return found;
}
std::vector<AudioMaster::Relationship> AudioMaster::GetRelationships(const AudioChannel& ch, const std::string& key) {
    std::vector<Relationship> found = GetRelationships(key);
    std::erase_if(found, [&](const Relationship& r) { return !r->ListensTo(ch); });
    return found;
}
void AudioMaster::RemoveRelationship(const std::string& key) {
    std::erase_if(relationships, [&](const Relationship& r) { return r && r->Key == key; });
}

// --- Sound objects and clips ---

Ref<AudioSource> AudioMaster::GetAudioSource(SceneObjectPool* pool) {
    Ref<Object> object = pool ? pool->Get() : Object::Create("Audio");
    Ref<AudioSource> source = object->Get<AudioSource>();
    if (!source) {
        object->name = "Audio";
        source = object->Add<AudioSource>();
    }
    // Added after the source, which AudioMonitor::OnCreated looks up. A pooled object may already
    // have both.
    if (!object->Get<AudioMonitor>()) object->Add<AudioMonitor>();
    return source;
}

AudioPreWarm AudioMaster::LoadAudio(const std::string& key, std::shared_ptr<IAudioLoader> loader) {
    if (!loader) loader = DefaultAudioLoader;
    bool isAsync = loader && loader->IsAsyncLoader();
    auto loaded = std::make_shared<AudioPreWarmData>(key, isAsync);
    // The callback holds `loaded` by value, because an asynchronous loader may call it after
    // LoadAudio has returned.
    auto take = [loaded](std::shared_ptr<AudioClip> clip) {
        if (!clip) engineLog.Error("无法无法从路径:" + loaded->Key + "加载音频");
        // A source is fetched only for a clip that loaded, so a failure takes no object from the
        // pool; SetData still runs, with two nulls.
        loaded->SetData(clip ? GetAudioSource(Pool()) : nullptr, clip);
    };
    if (isAsync) loader->Load(key, take);
    else take(loader ? loader->Load(key) : nullptr);
    return loaded;
}

// Channels created without a loader share the default one, so each loader is listed once and not
// asked to unload repeatedly.
static std::vector<IAudioUnload*> Unloaders() {
    std::vector<IAudioUnload*> all;
    for (const auto& channel : AudioMaster::Channels())
        if (auto unload = dynamic_cast<IAudioUnload*>(channel->AudioLoader().get());
            unload && std::ranges::find(all, unload) == all.end())
            all.push_back(unload);
    return all;
}

void AudioMaster::UnloadResources(const std::vector<std::string>& names) {
    for (IAudioUnload* loader : Unloaders()) loader->Unload(names);
}
void AudioMaster::UnloadAllResources() {
    for (IAudioUnload* loader : Unloaders()) loader->UnloadAll();
}

// --- The host object ---

void MonoAudioMasterScript::OnCreated() {
    object->KeepAcrossScenes();
    scenes.onActiveChanged.Add<&MonoAudioMasterScript::Mark>(this);
    // The event comes only with the next change, so the first marker is made here.
    Mark();
}

void MonoAudioMasterScript::Mark() {
    if (marker) marker->Destroy();
    marker = Object::Create("MonoAudioMasterDestroyScript");
    marker->Add<MonoAudioMasterDestroyScript>();
    // Kept so that it is Mark, not the unloading of its scene, that destroys it.
    marker->KeepAcrossScenes();
}

void MonoAudioMasterDestroyScript::OnDestroyed() {
    if (SceneObjectPool* pool = AudioMaster::Pool(); pool && !pool->CrossScenePool()) pool->Purge();
}

// --- Start-up ---

void AudioMaster::SetManifestManager(std::shared_ptr<AudioManifestManagerOld> manager) {
    if (ManifestManager()) throw InvalidOperationException("不允许重复设置ManifestManager");
    AudioManifestManagerOld::installed = std::move(manager);
}

AudioChannel& AudioChannelHelper::CreateAssetBundleChannel(const std::string& id, AudioPlayMode mode, std::string codeName,
                                                           std::shared_ptr<IAudioLoader> audioLoader) {
    if (codeName.empty()) codeName = VelmoCfgKeys::CodeName().value_or("");
    // A loader passed in takes precedence over both kinds chosen here.
    if (!audioLoader && VelmoCfgKeys::DisableAudioMasterV2())
        audioLoader = std::make_shared<QuibAssetBundleAudioLoaderOld>(codeName);
    if (!audioLoader)
        audioLoader = std::make_shared<QuibAssetBundleAudioLoader>(codeName.empty() ? std::nullopt : std::optional(codeName));
    // Id voice with code name police becomes police.voice, which is the id that Get expects.
    return AudioMaster::Create(codeName + "." + id, std::move(audioLoader), mode);
}

void AudioMasterInitializer::Describe(Type<AudioMasterInitializer>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-10});
}

void AudioMasterInitializer::Initialize() {
    // Resources mode is tested first and so overrides the other switch.
    if (VelmoCfgKeys::AudioMasterResourcesModeEnabled()) {
        AudioMaster::DefaultAudioLoader = std::make_shared<ResourceAudioLoader>();
    } else if (VelmoCfgKeys::DisableAudioMasterV2()) {
        AudioMaster::SetManifestManager(std::make_shared<AudioManifestManagerOld>());
        AudioMaster::DefaultAudioLoader = std::make_shared<QuibAssetBundleAudioLoaderOld>();
    } else {
        AudioMaster::DefaultAudioLoader = std::make_shared<QuibAssetBundleAudioLoader>();
    }
    AudioMaster::LocalizedKey = std::make_shared<QuibAudioLocalizedKey>();
}

}  // namespace quillo
