#pragma once

#include "audio/AudioChannel.h"

namespace quillo {

// A preloaded clip, with the sound object that will play it.
class AudioPreWarmData {
public:
    explicit AudioPreWarmData(std::string key, bool isAsync = false) : Key(std::move(key)), IsLoading(isAsync) {}
    const std::string Key;
    bool IsLoading;
    std::shared_ptr<AudioClip> Clip;    // null if not loaded
    Ref<AudioSource> Source;
    bool IsEmpty() const { return !Clip; }

    void SetData(Ref<AudioSource> source, std::shared_ptr<AudioClip> clip);
    // Uses up the sound object; later plays create new ones.
    AudioRecord CreateAudioData(AudioChannel& channel, int priority = 0);
    void Unload();    // destroys the unused sound object
};

struct WaitForAudioPreWarmDataLoaded : Wait {
    explicit WaitForAudioPreWarmDataLoaded(AudioPreWarm data) : data(std::move(data)) {}
    bool Over() override { return !data->IsLoading; }
    AudioPreWarm data;
};

// Loads the clips of several sounds, and waits until all can start at the same moment:
// clips = co_await LoadedAhead(channel, options).
struct LoadedAhead : Wait {
    LoadedAhead(const AudioChannel& channel, const std::vector<AudioPlayOptions>& options);
    bool Over() override;
    std::vector<AudioPreWarm> Result() { return std::move(clips); }
    std::vector<AudioPreWarm> clips;    // one for each of `options`; empty if loading failed
};

}  // namespace quillo
