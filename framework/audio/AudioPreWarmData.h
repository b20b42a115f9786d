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
    // Creates a sound's record. The first sound uses the prepared object; the channel creates objects for later ones.
    AudioRecord CreateAudioData(AudioChannel& channel, int priority = 0);
    void Unload();    // destroys the prepared object if no sound has taken it
};

struct WaitForAudioPreWarmDataLoaded : Wait {
    explicit WaitForAudioPreWarmDataLoaded(AudioPreWarm data) : data(std::move(data)) {}
    bool Over() override { return !data->IsLoading; }
    AudioPreWarm data;
};

// For routines: loads the clips of several sounds and waits until all are ready to play.
//
//     clips = co_await LoadedAhead(channel, options);
struct LoadedAhead : Wait {
    LoadedAhead(const AudioChannel& channel, const std::vector<AudioPlayOptions>& options);
    ~LoadedAhead() override;    // unloads the clips if the routine was stopped while it waited
    bool Over() override;
    std::vector<AudioPreWarm> Result() { return std::move(clips); }
    std::vector<AudioPreWarm> clips;    // one for each of `options`; IsEmpty() if its clip is missing
};

}  // namespace quillo
