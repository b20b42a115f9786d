#pragma once

#include "audio/AudioPreWarmData.h"

namespace quillo {

// Plays a list of sounds on a channel, one after the other. AudioChannel::PlaySequence makes it.
class AudioSequence : public Component {
public:
    enum class StopStrategy {
        Normal,            // the current sound fades out and is the last one
        StopImmeditate,    // it is cut off
        PlayLastSound      // it is cut off, and the last one of the list follows
    };

    void SetData(AudioChannel& channel, std::vector<AudioPlayOptions> playOptions);
    bool AutoDispose = false;    // after the last sound
    bool Disposed() const { return disposed; }
    const AudioRecord& CurrentAudio() const { return currentAudio; }    // Empty before the first

    AudioSequence& PauseCurrent(bool immediate = false) { return currentAudio->Pause(immediate), *this; }
    AudioSequence& UnPauseCurrent() { return currentAudio->UnPause(), *this; }
    AudioSequence& RestartCurrent(float delay = 0) { return currentAudio->ReStart(delay), *this; }
    AudioSequence& PlayCurrent(float delay = 0) { return currentAudio->Play(delay), *this; }
    AudioSequence& StopCurrent(bool force) { return currentAudio->Stop(force), *this; }    // the next one follows
    AudioSequence& RestartSequence();
    AudioSequence& StopSequence(StopStrategy strategy);
    void Dispose();

    void OnFirstFrame() override { Start(Begin()); }

private:
    Routine Begin();
    void PlayNext();

    Ref<AudioChannel> channel;
    std::vector<AudioPlayOptions> playOptions;
    std::vector<AudioPreWarm> preWarmDataList;    // one for each, once they are loaded
    size_t nextIndex = 0;
    AudioRecord currentAudio = AudioData::Empty();
    bool disposed = false;
};

}  // namespace quillo
