#pragma once

#include <set>

#include "audio/AudioMaster.h"
#include "sound/AudioSource.h"

namespace quillo {

// The product's audio channels, and muting while the phone covers the game.
class QLAudio {
public:
    static constexpr const char* CHANNEL_PREFIX = "QLAudio.";

    static void Init(std::shared_ptr<IAudioLoader> audioLoader);    // only the first call counts
    static AudioChannel& Sfx() { return *channels.at(0); }
    static AudioChannel& Voice() { return *channels.at(1); }

    static void SetMuteAll(bool mute, bool exceptQLAudio = true);
    // Mutes on behalf of `asker`, while SetMuteAll acts for the phone. Sound returns when all askers have released it.
    static void Silence(const void* asker, bool mute, bool exceptQLAudio = true);
    static void PauseAll(bool isPause, const void* asker = nullptr);    // leaves the channels as they are

    static void Describe(Type<QLAudio>& type);

private:
    inline static std::vector<AudioChannel*> channels;
    inline static std::set<const void*> silencers;
};

}  // namespace quillo
