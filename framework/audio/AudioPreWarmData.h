#pragma once

#include "audio/AudioChannel.h"

namespace quillo {

// A preloaded clip, with an object that is ready to play it.
class AudioPreWarmData {
public:
    explicit AudioPreWarmData(std::string key, bool isAsync = false) : Key(std::move(key)), IsLoading(isAsync) {}
    const std::string Key;
    bool IsLoading;                     // true until an asynchronous loader has finished
    std::shared_ptr<AudioClip> Clip;    // null if not loaded
    Ref<AudioSource> Source;
    bool IsEmpty() const { return !Clip; }

    void SetData(Ref<AudioSource> source, std::shared_ptr<AudioClip> clip);
    // Returns a new sound's record. The first one takes the prepared object; for later ones the channel creates new objects.
    AudioRecord CreateAudioData(AudioChannel& channel, int priority = 0);
    void Unload();    // destroys the prepared object if no sound has taken it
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
