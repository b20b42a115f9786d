#pragma once

#include <set>

#include "audio/AudioMaster.h"
#include "sound/AudioSource.h"

namespace quillo {

// The product's two audio channels, for effects and for voices. Also mutes the game while a page of the phone covers it.
class QLAudio {
public:
    static constexpr const char* CHANNEL_PREFIX = "QLAudio.";

    static void Init(std::shared_ptr<IAudioLoader> audioLoader);    // creates the channels: call before Sfx() and Voice()
    static AudioChannel& Sfx() { return *channels.at(0); }
    static AudioChannel& Voice() { return *channels.at(1); }

    static void SetMuteAll(bool mute, bool exceptQLAudio = true);
    // Mutes or unmutes the game on behalf of `asker`. The sound comes back when every asker has unmuted the game. SetMuteAll
    // does the same on behalf of the phone. exceptQLAudio: new sounds on the channels Sfx and Voice are audible.
    static void Silence(const void* asker, bool mute, bool exceptQLAudio = true);
    // PauseAll(true, asker) silences all existing AudioSource components until PauseAll(false, asker). New sounds are audible.
    static void PauseAll(bool isPause, const void* asker = nullptr);

    static void Describe(Type<QLAudio>& type);

private:
    inline static std::vector<AudioChannel*> channels;
    inline static std::set<const void*> silencers;
};

}  // namespace quillo
