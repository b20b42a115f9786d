#include "audio/AudioChannel.h"

#include <algorithm>

#include "audio/AudioMaster.h"
#include "audio/AudioPreWarmData.h"
#include "audio/AudioSequence.h"
#include "audio/AudioTempo.h"
#include "audio/MultiTrackAudio.h"
#include "audio/Subtitles.h"
#include "base/Text.h"
#include "core/VelmoCfg.h"

namespace quillo {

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
            auto count =
                std::count_if(auds.begin(), auds.end(), [&](const AudioRecord& r) { return r->Key() == options.Key; });
            if (count < options.MaxNumAllowed) return true;
            if (options.MaxNumPlayStrategy == AudioMaxNumPlayStrategy::PreventNewest) return false;
            DisposeAudio(GetAudio(options.Key));
            return true;
        }
    }
    return false;
}

static AudioPlayOptions OptionsOf(const std::string& key, AudioPlayMode mode, bool loop, int priority = 0) {
    return {.Key = key, .Loop = loop, .PlayMode = mode, .Priority = priority};
}

AudioRecord AudioChannel::Play(const std::string& key, AudioPlayMode mode, bool loop) {
    return Play(OptionsOf(key, mode, loop));
}
AudioRecord AudioChannel::Play(const std::string& key, int priority, bool loop) {
    return Play(OptionsOf(key, AudioPlayMode::Priority, loop, priority));
}
AudioRecord AudioChannel::Play(const AudioPlayOptions& options) { return LoadAndPlay(options, [](const AudioRecord&) {}); }

void AudioChannel::Play(const std::string& key, AudioPlayMode mode, Thing* owner, Played onComplete, bool loop) {
    Play(OptionsOf(key, mode, loop), owner, std::move(onComplete));
}
void AudioChannel::Play(const AudioPlayOptions& options, Thing* owner, Played onComplete) {
    LoadAndPlay(options, [owner = Ref<Thing>(owner ? owner : this), onComplete = std::move(onComplete)](const AudioRecord& record) {
        if (owner && onComplete) onComplete(record);
    });
}

AudioRecord AudioChannel::LoadAndPlay(const AudioPlayOptions& options, const Played& onComplete) {
    AudioRecord record = AudioData::Empty();
    if (IsAbleToPlay(options)) {    // before anything is loaded
        if (loader && loader->IsAsyncLoader()) {
            record = std::make_shared<AudioData>(options.Key, this, nullptr, options.Priority);
            auto play = [channel = Ref<AudioChannel>(this), options, record, onComplete](std::shared_ptr<AudioClip> clip) {
                bool wanted = channel && !record->Disposed();    // it may have been disposed of meanwhile
                onComplete(wanted ? channel->PlayLoaded(clip, options, record) : AudioData::Empty());
            };
            loader->Load(options.Key, play);
            return record;
        }
        record = PlayLoaded(loader ? loader->Load(options.Key) : nullptr, options);
    }
    onComplete(record);
    return record;
}

AudioRecord AudioChannel::PlayLoaded(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options,
                                     AudioRecord record) {
    if (clip) return PlayCore(clip, options, record);
    engineLog.Error("无法无法从路径:" + options.Key + "加载音频");
    if (record) DisposeAudio(record);
    return AudioData::Empty();
}

AudioRecord AudioChannel::Play(const std::shared_ptr<AudioClip>& clip, AudioPlayOptions options) {
    if (!clip) return AudioData::Empty();
    options.Key = clip->name;
    return PlayCore(clip, options);
}

AudioRecord AudioChannel::PlayCore(const std::shared_ptr<AudioClip>& clip, const AudioPlayOptions& options,
                                   AudioRecord record) {
    if (!IsAbleToPlay(options)) {
        if (record) DisposeAudio(record);
        return AudioData::Empty();
    }
    bool sideBySide =
        options.PlayMode == AudioPlayMode::Multiple || options.PlayMode == AudioPlayMode::MultipleIgnoreSameKey;
    if (!sideBySide && currentAudio) DisposeAudio(currentAudio);

    if (!record) record = std::make_shared<AudioData>(options.Key, this, nullptr, options.Priority);
    Ref<AudioSource> source = record->Source() ? record->Source() : AudioMaster::GetAudioSource(AudioMaster::Pool());
    source->clip = clip;
    source->loop = options.Loop;
    if (options.SpatialSettings.SpatialBlend > 0) options.SpatialSettings.ApplyTo(*source);
    source->volume = volume;
    source->mute = mute;
    record->Load(source);
    record->monitor->SetData(record);
    record->monitor->FadeOptions = options.FadeOptions;
    record->monitor->ReStart(options.Delay).UpdateImmediately();
    if (isPaused) source->Pause();
    if (VelmoCfgKeys::DisplayAudioSubtitles())
        Subtitles::Instance().ShowAudioSubtitles(Lower(record->Key().substr(record->Key().rfind('/') + 1)));
    if (!sideBySide) currentAudio = record;
    auds.push_back(record);
    AudioRelationship::Apply(*this, record);
    return record;
}

AudioRecord AudioChannel::Play(const AudioPreWarm& preWarmData, AudioPlayMode mode, bool loop) {
    return Play(preWarmData, OptionsOf(preWarmData ? preWarmData->Key : "", mode, loop));
}
AudioRecord AudioChannel::Play(const AudioPreWarm& preWarmData, int priority, bool loop) {
    return Play(preWarmData, OptionsOf(preWarmData ? preWarmData->Key : "", AudioPlayMode::Priority, loop, priority));
}
AudioRecord AudioChannel::Play(const AudioPreWarm& preWarmData, const AudioPlayOptions& options) {
    if (!preWarmData || preWarmData->IsEmpty()) return AudioData::Empty();
    return PlayCore(preWarmData->Clip, options, preWarmData->CreateAudioData(*this, options.Priority));
}

// --- Several sounds together ---

static std::vector<AudioPlayOptions> OptionsOf(const std::vector<std::string>& keys, bool loop) {
    std::vector<AudioPlayOptions> list;
    for (const std::string& key : keys) list.push_back(OptionsOf(key, AudioPlayMode::IgnoreFromAny, loop));
    return list;
}

Ref<AudioSequence> AudioChannel::PlaySequence(const std::vector<std::string>& keys) {
    return PlaySequence(OptionsOf(keys, false));
}
Ref<AudioSequence> AudioChannel::PlaySequence(std::vector<AudioPlayOptions> optionsList) {
    Ref<AudioSequence> sequence = Object::Create("AudioSequence")->Add<AudioSequence>();
    sequence->SetData(*this, std::move(optionsList));
    sequence->AutoDispose = true;
    return sequence;
}

Ref<AudioTempo> AudioChannel::PlayWithTempo(const std::string& key, float bpm, Thing* owner, Beat onTempo, int meterType,
                                            TriggerMode triggerMode) {
    return PlayWithTempo(OptionsOf(key, DefaultPlayMode, false), bpm, owner, std::move(onTempo), meterType, triggerMode);
}
Ref<AudioTempo> AudioChannel::PlayWithTempo(const AudioPlayOptions& options, float bpm, Thing* owner, Beat onTempo,
                                            int meterType, TriggerMode triggerMode) {
    AudioRecord record = Play(options);
    Ref<AudioTempo> tempo = Object::Create("AudioTempo")->Add<AudioTempo>();
    tempo->SetData(record, bpm, meterType, triggerMode);
    tempo->OnTempo.Add(owner ? owner : tempo.Get(), std::move(onTempo));
    return tempo;
}

Ref<MultiTrackAudio> AudioChannel::StartMultiTrack(const std::vector<std::string>& keys,
                                                   const MultiTrackAudioOptions& options) {
    return StartMultiTrack(OptionsOf(keys, true), options);
}
Ref<MultiTrackAudio> AudioChannel::StartMultiTrack(std::vector<AudioPlayOptions> optionsList,
                                                   const MultiTrackAudioOptions& options) {
    Ref<MultiTrackAudio> tracks = Object::Create("MultiTrackAudio")->Add<MultiTrackAudio>();
    tracks->SetData(*this, std::move(optionsList), options);
    return tracks;
}

// --- All its sounds ---

void AudioChannel::UnloadResources(const std::vector<std::string>& names) {
    if (auto unload = dynamic_cast<IAudioUnload*>(loader.get())) unload->Unload(names);
}
void AudioChannel::UnloadAllResources() {
    if (auto unload = dynamic_cast<IAudioUnload*>(loader.get())) unload->UnloadAll();
}

void AudioChannel::DisposeAudio(const AudioRecord& given) {
    if (!given || given == AudioData::Empty()) return;
    AudioRecord record = given;    // keeps it alive: `given` may be in the list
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

}  // namespace quillo
