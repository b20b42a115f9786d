/*
 * Creates the effects and voice channels, and keeps the game silent as long as somebody asks for
 * it. SetMuteAll asks as nullptr through Silence. Silence lets PauseAll update the askers, then
 * sets the channels to match.
 */
#include "shell/QLAudio.h"

#include "world/Scene.h"

namespace quillo {

void QLAudio::Describe(Type<QLAudio>& type) {    // other modules call these by name
    type.FullName("Quillo.Product.QLAudio");
    type.Method<&QLAudio::SetMuteAll>("SetMuteAll");
    // A method pointer loses default arguments, so the call with one argument needs its own entry.
    type.Method("SetMuteAll", [](bool mute) { SetMuteAll(mute); });
}

void QLAudio::Init(std::shared_ptr<IAudioLoader> audioLoader) {
    if (!channels.empty()) return;
    std::string prefix = CHANNEL_PREFIX;
    // The order matters: Sfx() reads index 0 and Voice() index 1.
    channels.push_back(&AudioMaster::Create(prefix + "sfx", audioLoader, AudioPlayMode::Multiple));
    channels.push_back(&AudioMaster::Create(prefix + "voice", audioLoader, AudioPlayMode::IgnoreFromSameKey));
}

void QLAudio::SetMuteAll(bool mute, bool exceptQLAudio) { Silence(nullptr, mute, exceptQLAudio); }

void QLAudio::Silence(const void* asker, bool mute, bool exceptQLAudio) {
    PauseAll(mute, asker);
    // Depends on the whole set, not on mute: if A and B asked for silence and A ends its request,
    // B's still holds.
    bool silent = !silencers.empty();
    for (const auto& channel : AudioMaster::Channels())
        if (!silent || !exceptQLAudio || !channel->ID.starts_with(CHANNEL_PREFIX)) channel->SetMute(silent);
}

void QLAudio::PauseAll(bool isPause, const void* asker) {
    auto ask = [=](std::set<const void*>& silencers) {
        if (isPause) silencers.insert(asker);
        else silencers.erase(asker);
    };
    ask(silencers);
    for (Ref<AudioSource> source : FindAll<AudioSource>(true)) ask(source->silencers);
}

}  // namespace quillo
