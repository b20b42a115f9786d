#pragma once

#include "audio/AudioChannel.h"

namespace quillo {

// Raises an event at each beat or bar of a playing sound. Beats are counted from the sound's position, not from a clock.
// Created by AudioChannel::PlayWithTempo, and destroyed with its sound.
class AudioTempo : public Component {
public:
    Event<int> OnTempo;    // passes the number of the new beat or bar; the first in the sound is 0

    void SetData(AudioRecord ad, float bpm, int meterType = 4, TriggerMode triggerMode = TriggerMode::EveryBar);
    const AudioRecord& CurrentData() const { return _audioData; }
    bool Disposed() const { return disposed; }

    // Call SyncTempo or SyncTime after changing the sound's position. The next event is for the beat or bar at that position;
    // if `offset` is false, for the following one.
    void SyncTempo(float time = -1);                // seconds; -1: the sound's current position
    void SyncTime(float t, bool offset = true);     // `t` in seconds
    // With the mode EveryBeat, moves the sound to the beat or bar for which OnTempo passes the number `num`. The mode EveryBar
    // is only for sounds whose OnTempo is raised at every beat: it moves the sound to bar `num`.
    void GoTo(int num, TriggerMode mode);

    AudioTempo& Pause(bool immediate = false) { return _audioData->Pause(immediate), *this; }
    AudioTempo& UnPause() { return _audioData->UnPause(), Synced(); }
    AudioTempo& Restart(float delay = 0) { return _audioData->ReStart(delay), Synced(); }
    AudioTempo& Play(float delay = 0) { return _audioData->Play(delay), Synced(); }
    AudioTempo& Stop(bool force = false) { return _audioData->Stop(force), *this; }
    void Dispose();

    void OnFrame() override;

private:
    AudioTempo& Synced() { return SyncTempo(), *this; }
    int CallsUntil(float seconds) const { return int(seconds / _triggerTime + 0.001f); }    // events in the first `seconds`
    float Position() const { return _audioData->IsLoaded() ? float(_audioData->Source()->Time()) : 0; }

    AudioRecord _audioData = AudioData::Empty();
    float _triggerTime = 1, _lastTime = 0;    // _triggerTime: seconds between events; _lastTime: the latest event's position
    float _position = 0;                      // the sound's position in the last frame
    int _meterType = 4;
    bool disposed = false;
};

}  // namespace quillo
