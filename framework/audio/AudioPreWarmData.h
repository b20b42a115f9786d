#pragma once

#include "audio/AudioChannel.h"

namespace quillo {

// A clip loaded ahead, with the sound object that will play it.
class AudioPreWarmData {
public:
    explicit AudioPreWarmData(std::string key, bool isAsync = false) : Key(std::move(key)), IsLoading(isAsync) {}
    const std::string Key;
    bool IsLoading;
    std::shared_ptr<AudioClip> Clip;    // null when there is none
    Ref<AudioSource> Source;
    bool IsEmpty() const { return !Clip; }

    void SetData(Ref<AudioSource> source, std::shared_ptr<AudioClip> clip);
    // Takes the sound object; the next play makes its own.
    AudioRecord CreateAudioData(AudioChannel& channel, int priority = 0);
    void Unload();    // gives the sound object back
};

struct WaitForAudioPreWarmDataLoaded : Wait {
    explicit WaitForAudioPreWarmDataLoaded(AudioPreWarm data) : data(std::move(data)) {}
    bool Over() override { return !data->IsLoading; }
    AudioPreWarm data;
};

// Loads what several plays need, with the channel's loader, and is over once all of it can begin to sound at the same
// moment: clips = co_await LoadedAhead(channel, options).
struct LoadedAhead : Wait {
    LoadedAhead(const AudioChannel& channel, const std::vector<AudioPlayOptions>& options);
    bool Over() override;
    std::vector<AudioPreWarm> Result() { return std::move(clips); }
    std::vector<AudioPreWarm> clips;    // one for each; some may be empty
};

}  // namespace quillo
