#pragma once

#include "audio/AudioPreWarmData.h"

namespace quillo {

// Plays several versions of one piece at the same time. One track is audible, the others are silent, so that the music can
// switch between them without losing the beat. Created by AudioChannel::StartMultiTrack.
class MultiTrackAudio : public Component {
public:
    void SetData(AudioChannel& channel, std::vector<AudioPlayOptions> playOptionsList,
                 const MultiTrackAudioOptions& options = {});

    void SwitchTrack(int trackIndex);    // makes this track the audible one, with a cross-fade; ignores an invalid index
    void SyncTracks();                   // moves all tracks to the position of the audible one; a paused piece goes on

    // All tracks fade out before a pause or stop, unless `immediate` or `force` is true. After Stop, Play starts from the
    // beginning.
    MultiTrackAudio& Pause(bool immediate = false);
    MultiTrackAudio& UnPause();
    MultiTrackAudio& Restart(float delay = 0);
    MultiTrackAudio& Play(float delay = 0);
    MultiTrackAudio& Stop(bool force = false);

    float Volume() const { return tracks.empty() ? 0 : tracks[currentTrackIndex]->Volume(); }
    void SetVolume(float volume);
    bool Mute() const { return !tracks.empty() && tracks[0]->Mute(); }
    void SetMute(bool mute);
    bool Disposed() const { return disposed; }
    void Dispose();

    void OnFirstFrame() override { Start(Begin()); }
    void OnFrame() override;

private:
    enum class PlayState { NotPlaying, Playing, Stopping };
    using Action = std::function<void(AudioData& track)>;
    Routine Begin();
    void Halt(bool immediate);
    MultiTrackAudio& GoOn(const Action& action);
    void StartFade();
    void FadeStep();
    void Finish();
    bool IsFading() const { return currentFadeTime < options.fadeDuration; }

    Ref<AudioChannel> channel;
    std::vector<AudioPlayOptions> playOptionsList;
    std::vector<AudioRecord> tracks;
    MultiTrackAudioOptions options;
    Action fadeComplete;                         // pauses or stops a track after its fade-out
    float currentFadeTime = 0;
    size_t currentTrackIndex = 0;
    PlayState playState = PlayState::NotPlaying;
    bool disposed = false;
};

}  // namespace quillo
