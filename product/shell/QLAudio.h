#pragma once

#include <set>

#include "audio/AudioMaster.h"
#include "sound/AudioSource.h"

namespace quillo {

// The product's own channels, and silence while something of the phone covers the game.
class QLAudio {
public:
    static constexpr const char* CHANNEL_PREFIX = "QLAudio.";

    static void Init(std::shared_ptr<IAudioLoader> audioLoader);    // the first one stays
    static AudioChannel& Sfx() { return *channels.at(0); }
    static AudioChannel& Voice() { return *channels.at(1); }

    static void SetMuteAll(bool mute, bool exceptQLAudio = true);
    // The same for one who needs it apart from the phone. It is silent until the last asker has had enough, however often each
    // of them has asked.
    static void Silence(const void* asker, bool mute, bool exceptQLAudio = true);
    static void PauseAll(bool isPause, const void* asker = nullptr);    // the sources alone

    static void Describe(Type<QLAudio>& type);

private:
    inline static std::vector<AudioChannel*> channels;
    inline static std::set<const void*> silencers;
};

}  // namespace quillo
