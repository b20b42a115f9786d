#include "shell/QLAudio.h"

#include "world/Scene.h"

namespace quillo {

void QLAudio::Describe(Type<QLAudio>& type) {    // other modules call these by name
    type.FullName("Quillo.Product.QLAudio");
    type.Method<&QLAudio::SetMuteAll>("SetMuteAll");
    type.Method("SetMuteAll", [](bool mute) { SetMuteAll(mute); });
}

void QLAudio::Init(std::shared_ptr<IAudioLoader> audioLoader) {
    if (!channels.empty()) return;
    std::string prefix = CHANNEL_PREFIX;
    channels.push_back(&AudioMaster::Create(prefix + "sfx", audioLoader, AudioPlayMode::Multiple));
    channels.push_back(&AudioMaster::Create(prefix + "voice", audioLoader, AudioPlayMode::IgnoreFromSameKey));
}

void QLAudio::SetMuteAll(bool mute, bool exceptQLAudio) {
    PauseAll(mute);
    for (const auto& channel : AudioMaster::Channels())
        if (!exceptQLAudio || !channel->ID.starts_with(CHANNEL_PREFIX)) channel->SetMute(mute);
}

void QLAudio::PauseAll(bool isPause) {
    if (!isPause) {
        for (auto& [source, volume] : std::exchange(silenced, {}))
            if (source) source->volume = volume;
        return;
    }
    if (!silenced.empty()) return;    // silent already
    for (Ref<AudioSource> source : FindAll<AudioSource>(true))
        silenced.emplace_back(source, std::exchange(source->volume, 0.0f));
}

}  // namespace quillo
