#include "shell/QLAudio.h"

#include <algorithm>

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

void QLAudio::SetMuteAll(bool mute, bool exceptQLAudio) { Silence(nullptr, mute, exceptQLAudio); }

void QLAudio::Silence(const void* asker, bool mute, bool exceptQLAudio) {
    PauseAll(mute, asker);
    for (const auto& channel : AudioMaster::Channels())
        if (!exceptQLAudio || !channel->ID.starts_with(CHANNEL_PREFIX)) channel->SetMute(mute || !silenced.empty());
}

void QLAudio::PauseAll(bool isPause, const void* asker) {
    if (isPause) {
        for (Ref<AudioSource> source : FindAll<AudioSource>(true)) {
            auto known = std::ranges::find(silenced, source, &Silenced::source);
            if (known == silenced.end()) known = silenced.insert(known, {source, source->volume, {}});
            known->askers.insert(asker);
            source->volume = 0;
        }
        return;
    }
    std::erase_if(silenced, [asker](Silenced& each) {
        each.askers.erase(asker);
        if (each.askers.empty() && each.source) each.source->volume = each.volume;
        return each.askers.empty();
    });
}

}  // namespace quillo
