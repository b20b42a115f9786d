/*
 * Carries a clip and its prepared source from loading to the first playback, and lets a routine
 * wait for several clips together.
 */
#include "audio/AudioPreWarmData.h"

#include <algorithm>

#include "audio/AudioMaster.h"

namespace quillo {

void AudioPreWarmData::SetData(Ref<AudioSource> source, std::shared_ptr<AudioClip> clip) {
    Source = source;
    Clip = std::move(clip);
    IsLoading = false;
}

AudioRecord AudioPreWarmData::CreateAudioData(AudioChannel& channel, int priority) {
    // After this, Source is null, so Unload leaves the playing sound alone.
    return std::make_shared<AudioData>(Key, &channel, std::exchange(Source, nullptr), priority);
}

void AudioPreWarmData::Unload() {
    if (Source) Source->object->Destroy();
}

LoadedAhead::LoadedAhead(const AudioChannel& channel, const std::vector<AudioPlayOptions>& options) {
    for (const AudioPlayOptions& sound : options) clips.push_back(AudioMaster::LoadAudio(sound.Key, channel.AudioLoader()));
}

LoadedAhead::~LoadedAhead() {
    for (const AudioPreWarm& data : clips) data->Unload();
}

bool LoadedAhead::Over() {
    // A clip that could not be loaded counts as ready, so a missing one doesn't block the routine.
    return std::ranges::all_of(
        clips, [](const AudioPreWarm& data) { return !data->IsLoading && (!data->Clip || data->Clip->IsDecoded()); });
}

}  // namespace quillo
