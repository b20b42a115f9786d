/*
 * Loads all clips of a list, then plays them one at a time: when a sound completes, its callback
 * runs PlayNext, which starts the one at nextIndex. Stopping the sequence moves nextIndex and lets
 * the same callback do the rest.
 */
#include "audio/AudioSequence.h"

namespace quillo {

void AudioSequence::SetData(AudioChannel& on, std::vector<AudioPlayOptions> options) {
    if (disposed) return;
    channel = &on;
    playOptions = std::move(options);
}

Routine AudioSequence::Begin() {
    preWarmDataList = co_await LoadedAhead(*channel, playOptions);
    PlayNext();
}

void AudioSequence::PlayNext() {
    while (nextIndex < preWarmDataList.size()) {
        AudioPlayOptions options = playOptions[nextIndex];
        const AudioPreWarm& clip = preWarmDataList[nextIndex++];
        if (clip->IsEmpty()) {
            ULog::Error("无法加载及播放:" + clip->Key);
            continue;
        }
        options.PlayMode = AudioPlayMode::Multiple;
        currentAudio = channel->Play(clip, options);
        currentAudio->OnComplete(this, [this] { PlayNext(); });
        // With an empty record, the loop tries the next clip instead of waiting for a completion.
        if (!currentAudio->IsEmpty()) return;
    }
    if (AutoDispose) Dispose();
}

AudioSequence& AudioSequence::RestartSequence() {
    if (disposed || preWarmDataList.empty()) return *this;    // still loading
    currentAudio->DisposeAudio();
    nextIndex = 0;
    PlayNext();
    return *this;
}

AudioSequence& AudioSequence::StopSequence(StopStrategy strategy) {
    bool lastFollows = strategy == StopStrategy::PlayLastSound && nextIndex < playOptions.size();
    // Must be set before the sound stops, since its completion calls PlayNext. With five sounds, 4
    // plays the last one and 5 ends the sequence.
    nextIndex = playOptions.size() - (lastFollows ? 1 : 0);
    return StopCurrent(lastFollows || strategy == StopStrategy::StopImmeditate);
}

void AudioSequence::Dispose() {
    if (std::exchange(disposed, true)) return;
    StopRoutines();    // it may still be loading
    currentAudio->DisposeAudio();
    for (const AudioPreWarm& clip : preWarmDataList) clip->Unload();
    object->Destroy();
}

}  // namespace quillo
