#pragma once

#include "audio/AudioPreWarmData.h"

namespace quillo {

// Tracks of one piece that run side by side, so that the piece changes its dress without losing the beat: one is heard, the
// others go on in silence. AudioChannel::StartMultiTrack makes it.
class MultiTrackAudio : public Component {
public:
    void SetData(AudioChannel& channel, std::vector<AudioPlayOptions> playOptionsList,
                 const MultiTrackAudioOptions& options = {});

    void SwitchTrack(int trackIndex);    // fades over to it; one that isn't there changes nothing
    void SyncTracks();                   // puts all where the heard one is

    // What fades away goes on from where it was; Stop begins anew.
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
    Action fadeComplete;                         // for every track, once all have faded away
    float currentFadeTime = 0;
    size_t currentTrackIndex = 0;
    PlayState playState = PlayState::NotPlaying;
    bool disposed = false;
};

}  // namespace quillo
