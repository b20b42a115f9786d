/*
 * Turns the position of a playing sound into numbered events. OnFrame compares the position with
 * _lastTime and raises OnTempo when at least _triggerTime lies between them; the sync methods and
 * GoTo move _lastTime to choose the next event.
 */
#include "audio/AudioTempo.h"

namespace quillo {

void AudioTempo::SetData(AudioRecord ad, float bpm, int meterType, TriggerMode triggerMode) {
    if (!ad) return Dispose();
    _audioData = std::move(ad);
    _meterType = meterType;
    // At 120 bpm a beat takes 0.5 seconds, and a bar of four beats takes 2.
    _triggerTime = (triggerMode == TriggerMode::EveryBar ? float(meterType) : 1.0f) * 60 / bpm;
    if (_audioData->IsLoaded()) SyncTempo();
}

void AudioTempo::SyncTempo(float time) { SyncTime(time == -1 ? Position() : time); }
void AudioTempo::SyncTime(float t, bool offset) {
    // At position 0 with `offset`, _lastTime is one interval below 0, so event 0 is still raised.
    _lastTime = _triggerTime * float(CallsUntil(t) - (offset ? 1 : 0));
    _position = Position();
}

void AudioTempo::GoTo(int num, TriggerMode mode) {
    float target = _triggerTime * float(num) * (mode == TriggerMode::EveryBar ? float(_meterType) : 1.0f);
    if (_audioData->IsLoaded()) _audioData->Source()->SetTime(target - 0.01f);
    SyncTempo(target);
}

void AudioTempo::OnFrame() {
    if (_audioData->Disposed()) return Dispose();
    if (!_audioData->IsPlaying()) return;
    if (Position() < _position) SyncTempo();    // a looping sound has started again
    _position = Position();
    float t = _position - 0.06f;                // no event before the beat is audible
    if (t - _lastTime < _triggerTime) return;
    // If a long frame passes several beats, only one event is raised, with the latest number.
    int number = CallsUntil(t);
    _lastTime = _triggerTime * float(number);
    OnTempo.Raise(number);
}

void AudioTempo::Dispose() {
    if (std::exchange(disposed, true)) return;
    _audioData->DisposeAudio();
    object->Destroy();
}

}  // namespace quillo
