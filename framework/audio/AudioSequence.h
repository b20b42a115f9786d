#pragma once

#include "audio/AudioPreWarmData.h"

namespace quillo {

// Plays a list of sounds on a channel, one after the other. Created by AudioChannel::PlaySequence.
class AudioSequence : public Component {
public:
    enum class StopStrategy {
        Normal,            // fades the current sound out and ends the sequence
        StopImmeditate,    // immediately ends the current sound and the sequence
        PlayLastSound      // cuts the current sound off and plays the last one of the list
    };

    void SetData(AudioChannel& channel, std::vector<AudioPlayOptions> playOptions);
    bool AutoDispose = false;    // true: destroys the sequence after the last sound
    bool Disposed() const { return disposed; }
    const AudioRecord& CurrentAudio() const { return currentAudio; }    // AudioData::Empty before the first sound

    AudioSequence& PauseCurrent(bool immediate = false) { return currentAudio->Pause(immediate), *this; }
    AudioSequence& UnPauseCurrent() { return currentAudio->UnPause(), *this; }
    AudioSequence& RestartCurrent(float delay = 0) { return currentAudio->ReStart(delay), *this; }
    AudioSequence& PlayCurrent(float delay = 0) { return currentAudio->Play(delay), *this; }
    AudioSequence& StopCurrent(bool force) { return currentAudio->Stop(force), *this; }    // the next sound follows
    AudioSequence& RestartSequence();
    AudioSequence& StopSequence(StopStrategy strategy);
    void Dispose();

    void OnFirstFrame() override { Start(Begin()); }

private:
    Routine Begin();
    void PlayNext();

    Ref<AudioChannel> channel;
    std::vector<AudioPlayOptions> playOptions;
    std::vector<AudioPreWarm> preWarmDataList;    // empty until the clips are loaded
    size_t nextIndex = 0;
    AudioRecord currentAudio = AudioData::Empty();
    bool disposed = false;
};

}  // namespace quillo
