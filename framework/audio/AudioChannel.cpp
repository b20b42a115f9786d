#include "audio/AudioChannel.h"

#include <algorithm>

#include "core/VelmoCfg.h"
#include "world/World.h"

namespace quillo {

namespace {

// A sound object: what plays, and what watches it.
Ref<AudioSource> NewSource() {
    Ref<Object> object = Object::Create("Audio");
    Ref<AudioSource> source = object->Add<AudioSource>();
    object->Add<AudioMonitor>();
    return source;
}

}  // namespace

void AudioPreWarmData::Unload() {
    if (Source) Source->object->Destroy();
}

void AudioChannel::SetVolume(float value) {
    value = Clamp01(value);
    if (value == volume) return;
    volume = value;
    for (const AudioRecord& record : auds) record->SetVolume(volume);
}

void AudioChannel::SetMute(bool value) {
    if (value == mute) return;
    mute = value;
    for (const AudioRecord& record : auds) record->SetMute(mute);
}

AudioRecord AudioChannel::GetAudio(const std::string& key) const {
    for (const AudioRecord& record : auds)
        if (record->Key() == key) return record;
    return nullptr;
}

bool AudioChannel::IsAbleToPlay(const AudioPlayOptions& options) {
    bool current = currentAudio && !currentAudio->IsEmpty() && currentAudio->Source();
    switch (options.PlayMode) {
        case AudioPlayMode::IgnoreFromAny: return !current;
        case AudioPlayMode::IgnoreFromSameKey: return !current || currentAudio->Key() != options.Key;
        case AudioPlayMode::Interrupt: return true;
        case AudioPlayMode::Priority: return !current || options.Priority < currentAudio->Priority();
        case AudioPlayMode::MultipleIgnoreSameKey: return !GetAudio(options.Key);
        case AudioPlayMode::Multiple: {
            if (options.MaxNumAllowed <= 0) return true;
            auto count = std::count_if(auds.begin(), auds.end(), [&](const AudioRecord& r) { return r->Key() == options.Key; });
            if (count < options.MaxNumAllowed) return true;
            if (options.MaxNumPlayStrategy == AudioMaxNumPlayStrategy::PreventNewest) return false;
            DisposeAudio(GetAudio(options.Key));
            return true;
        }
    }
    return false;
}

AudioRecord AudioChannel::Play(const std::string& key, AudioPlayMode mode, bool loop) {
    AudioPlayOptions options;
    options.Key = key;
    options.PlayMode = mode;
    options.Loop = loop;
    return Play(options);
}

AudioRecord AudioChannel::Play(const AudioPlayOptions& options) {
    if (!IsAbleToPlay(options)) return AudioData::Empty();    // before anything is loaded
    auto clip = loader ? loader->Load(options.Key) : nullptr;
    if (!clip) {
        engineLog.Error("无法无法从路径:" + options.Key + "加载音频");
        return AudioData::Empty();
    }
    return PlayCore(clip, options, options.Key);
}

AudioRecord AudioChannel::Play(const std::shared_ptr<AudioClip>& clip, AudioPlayOptions options) {
    if (!clip) return AudioData::Empty();
    options.Key = clip->name;
    return PlayCore(clip, options, options.Key);
}

AudioRecord AudioChannel::PlayCore(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options, const std::string& key,
                                   Ref<AudioSource> source) {
    if (!IsAbleToPlay(options)) {
        if (source) source->object->Destroy();
        return AudioData::Empty();
    }
    bool sideBySide = options.PlayMode == AudioPlayMode::Multiple || options.PlayMode == AudioPlayMode::MultipleIgnoreSameKey;
    if (!sideBySide && currentAudio) DisposeAudio(currentAudio);

    if (!source) source = NewSource();
    Object* object = source->object;
    source->clip = clip;
    source->loop = options.Loop;
    if (options.SpatialSettings.SpatialBlend > 0) options.SpatialSettings.ApplyTo(*source);
    source->volume = volume;
    source->mute = mute;
    Ref<AudioMonitor> monitor = object->Get<AudioMonitor>();
    auto record = std::make_shared<AudioData>(key, this, source, options.Priority);
    monitor->SetData(record);
    monitor->fadeOptions = options.FadeOptions;
    monitor->ReStart(options.Delay);
    if (isPaused) source->Pause();
    if (!sideBySide) currentAudio = record;
    auds.push_back(record);
    return record;
}

AudioRecord AudioChannel::Play(const AudioPreWarm& preWarmData, AudioPlayMode mode, bool loop) {
    AudioPlayOptions options;
    if (preWarmData) options.Key = preWarmData->Key;
    options.PlayMode = mode;
    options.Loop = loop;
    return Play(preWarmData, options);
}

AudioRecord AudioChannel::Play(const AudioPreWarm& preWarmData, const AudioPlayOptions& options) {
    if (!preWarmData || preWarmData->IsEmpty()) return AudioData::Empty();
    Ref<AudioSource> prepared = std::exchange(preWarmData->Source, nullptr);    // one play; the next makes its own
    return PlayCore(preWarmData->Clip, options, preWarmData->Key, prepared);
}

void AudioChannel::UnloadResources(const std::vector<std::string>& names) {
    if (auto unload = dynamic_cast<IAudioUnload*>(loader.get())) unload->Unload(names);
}
void AudioChannel::UnloadAllResources() {
    if (auto unload = dynamic_cast<IAudioUnload*>(loader.get())) unload->UnloadAll();
}

void AudioChannel::DisposeAudio(const AudioRecord& given) {
    AudioRecord record = given;    // the list may hold the last other one
    std::erase(auds, record);
    if (currentAudio == record) currentAudio = nullptr;
    if (record->monitor) record->monitor->SetData(nullptr);
    if (record->source) {
        record->source->Stop();
        record->source->object->Destroy();
    }
    record->DisposeData();
}

void AudioChannel::Pause(bool immediate) {
    for (const AudioRecord& record : std::vector(auds)) record->Pause(immediate);
    isPaused = true;
}

void AudioChannel::UnPause() {
    for (const AudioRecord& record : std::vector(auds)) record->UnPause();
    isPaused = false;
}

void AudioChannel::StopAll(bool force, bool callComplete) {
    for (const AudioRecord& record : std::vector(auds)) record->Stop(force, callComplete);
}

void AudioChannel::Purge() {
    while (!auds.empty()) DisposeAudio(auds.back());
}

// --- AudioMaster ---

AudioChannel* AudioMaster::Get(const std::string& id) {
    for (const auto& channel : channels)
        if (channel->ID == id) return channel.get();
    return nullptr;
}

AudioChannel& AudioMaster::Create(const std::string& id, std::shared_ptr<IAudioLoader> audioLoader, AudioPlayMode mode) {
    if (Get(id)) throw ArgumentException("声道ID重复");
    if (channels.empty() && !Find("[AudioMaster]")) Object::Create("[AudioMaster]")->Add<MonoAudioMasterScript>();
    channels.emplace_back(new AudioChannel(id, audioLoader ? std::move(audioLoader) : DefaultAudioLoader, mode));
    return *channels.back();
}

void AudioMaster::Destroy(const std::string& id) {
    auto found = std::find_if(channels.begin(), channels.end(), [&](const auto& channel) { return channel->ID == id; });
    if (found == channels.end()) return;
    std::unique_ptr<AudioChannel> channel = std::move(*found);
    channels.erase(found);
    channel->Purge();
}

AudioRecord AudioMaster::GetAudioData(const std::string& key) {
    for (const auto& channel : channels)
        if (AudioRecord record = channel->GetAudio(key)) return record;
    return nullptr;
}

AudioPreWarm AudioMaster::LoadAudio(const std::string& key, std::shared_ptr<IAudioLoader> loader) {
    if (!loader) loader = DefaultAudioLoader;
    auto loaded = std::make_shared<AudioPreWarmData>(key);
    loaded->Clip = loader ? loader->Load(key) : nullptr;
    if (loaded->Clip) loaded->Source = NewSource();
    else engineLog.Error("无法无法从路径:" + key + "加载音频");
    return loaded;
}

namespace {

std::vector<IAudioUnload*> Unloaders() {
    std::vector<IAudioUnload*> all;
    for (const auto& channel : AudioMaster::Channels())
        if (auto unload = dynamic_cast<IAudioUnload*>(channel->AudioLoader().get()); unload && std::ranges::find(all, unload) == all.end())
            all.push_back(unload);
    return all;
}

}  // namespace

void AudioMaster::UnloadResources(const std::vector<std::string>& names) {
    for (IAudioUnload* loader : Unloaders()) loader->Unload(names);
}
void AudioMaster::UnloadAllResources() {
    for (IAudioUnload* loader : Unloaders()) loader->UnloadAll();
}

// --- Start-up ---

AudioChannel& AudioChannelHelper::CreateAssetBundleChannel(const std::string& id, AudioPlayMode mode, std::string codeName,
                                                           std::shared_ptr<IAudioLoader> audioLoader) {
    if (codeName.empty()) codeName = VelmoCfgKeys::CodeName().value_or("");
    if (!audioLoader) audioLoader = std::make_shared<QuibAssetBundleAudioLoader>(codeName);
    return AudioMaster::Create(codeName + "." + id, std::move(audioLoader), mode);
}

void AudioMasterInitializer::Describe(Type<AudioMasterInitializer>& type) {
    type.Base<IAppInitializer>();
    type.Attribute(VelmoExecutionOrderAttribute{-10});
}

void AudioMasterInitializer::Initialize() {
    if (VelmoCfgKeys::AudioMasterResourcesModeEnabled()) AudioMaster::DefaultAudioLoader = std::make_shared<ResourceAudioLoader>();
    else AudioMaster::DefaultAudioLoader = std::make_shared<QuibAssetBundleAudioLoader>();
    AudioMaster::LocalizedKey = std::make_shared<QuibAudioLocalizedKey>();
}

}  // namespace quillo
