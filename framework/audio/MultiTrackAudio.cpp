/*
 * Plays several tracks at the same time with one of them heard, so that switching tracks is only a
 * cross-fade. Begin loads the clips and starts them all silently; from then on StartFade, OnFrame
 * and FadeStep move the volumes. Pause and Stop store an action in fadeComplete, and Finish
 * applies it to the tracks after the fade-out. During loading, a set fadeComplete tells Begin that
 * the tracks were halted before they existed.
 */
#include "audio/MultiTrackAudio.h"

#include "world/Clocks.h"

namespace quillo {

void MultiTrackAudio::SetData(AudioChannel& on, std::vector<AudioPlayOptions> list, const MultiTrackAudioOptions& given) {
    channel = &on;
    playOptionsList = std::move(list);
    options = given;
}

Routine MultiTrackAudio::Begin() {
    std::vector<AudioPreWarm> clips = co_await LoadedAhead(*channel, playOptionsList);
    for (size_t i = 0; i < clips.size(); i++) {
        AudioPlayOptions sound = playOptionsList[i];
        sound.FadeOptions.reset();    // this class fades the tracks itself
        sound.PlayMode = AudioPlayMode::Multiple;
        tracks.push_back(channel->Play(clips[i], sound));
        tracks.back()->SetVolume(0);
        tracks.back()->SetAutoDispose(false);
    }
    if (fadeComplete) Finish();    // paused or stopped before it began
    else playState = PlayState::Playing;
    // SwitchTrack ignores an index outside the list, so the fade must be started here too.
    StartFade();
    SwitchTrack(options.initTrackIndex);
}

// --- Fades ---

void MultiTrackAudio::StartFade() {
    currentFadeTime = 0;
    if (!IsFading()) FadeStep();    // no fade
}

void MultiTrackAudio::OnFrame() {
    if (tracks.empty() || !IsFading()) return;
    currentFadeTime += clocks.frame;
    FadeStep();
}

void MultiTrackAudio::FadeStep() {
    float p = IsFading() ? currentFadeTime / options.fadeDuration : 1;
    float risen = FadeShare(options.fadeOption, p) * options.targetVolume;
    for (size_t i = 0; i < tracks.size(); i++) {
        bool heard = playState == PlayState::Playing && i == currentTrackIndex;
        float now = tracks[i]->Volume();
        // The heard track never falls and the others never rise, so an interrupted fade doesn't
        // jump. With a target of 0.8 and `risen` at 0.2, a silent new track goes to 0.2 and the
        // old one from 0.8 to 0.6.
        tracks[i]->SetVolume(heard ? std::max(now, risen) : std::min(now, options.targetVolume - risen));
    }
    if (p >= 1 && fadeComplete) Finish();
}

void MultiTrackAudio::Finish() {
    if (tracks.empty()) return;    // Begin does it, once they are loaded
    for (const AudioRecord& track : tracks) fadeComplete(*track);
    fadeComplete = nullptr;
    currentFadeTime = options.fadeDuration;
    playState = PlayState::NotPlaying;
}

void MultiTrackAudio::SwitchTrack(int trackIndex) {
    if (trackIndex < 0 || size_t(trackIndex) >= tracks.size()) return;
    currentTrackIndex = size_t(trackIndex);
    StartFade();
}

void MultiTrackAudio::SetVolume(float volume) {
    options.targetVolume = Clamp01(volume);
    if (!tracks.empty())
        tracks[currentTrackIndex]->SetVolume(IsFading() ? std::min(Volume(), options.targetVolume) : options.targetVolume);
}

void MultiTrackAudio::SetMute(bool mute) {
    for (const AudioRecord& track : tracks) track->SetMute(mute);
}

// --- All tracks together ---

MultiTrackAudio& MultiTrackAudio::Pause(bool immediate) {
    fadeComplete = [](AudioData& track) { track.Pause(true); };
    // During a fade-out that Stop began, this only changes how it ends: the tracks are paused
    // instead of stopped.
    if (playState == PlayState::Playing) Halt(immediate);
    return *this;
}
MultiTrackAudio& MultiTrackAudio::Stop(bool force) {
    fadeComplete = [](AudioData& track) { track.Stop(true); };
    Halt(force);
    return *this;
}
void MultiTrackAudio::Halt(bool immediate) {
    if (immediate) return Finish();
    playState = PlayState::Stopping;
    StartFade();
}

MultiTrackAudio& MultiTrackAudio::UnPause() {
    return GoOn([](AudioData& track) { track.UnPause(); });
}
MultiTrackAudio& MultiTrackAudio::Play(float delay) {
    return GoOn([=](AudioData& track) { track.Play(delay); });
}
MultiTrackAudio& MultiTrackAudio::Restart(float delay) {
    // GoOn does nothing in the state Playing, so the state is reset to let a restart through.
    playState = PlayState::NotPlaying;
    return GoOn([=](AudioData& track) { track.ReStart(delay); });
}
MultiTrackAudio& MultiTrackAudio::GoOn(const Action& action) {
    if (playState == PlayState::Playing) return *this;
    // Cancels a pending halt. While the tracks are still loading this is enough, since Begin then
    // starts them as usual.
    fadeComplete = nullptr;
    if (tracks.empty()) return *this;
    for (const AudioRecord& track : tracks) action(*track);
    playState = PlayState::Playing;
    StartFade();
    return *this;
}

void MultiTrackAudio::SyncTracks() {
    if (tracks.empty() || !tracks[currentTrackIndex]->IsLoaded()) return;
    // Read once before the loop, so that all tracks get the same time.
    double time = tracks[currentTrackIndex]->Source()->Time();
    for (const AudioRecord& track : tracks) {
        if (track->IsLoaded()) track->Source()->SetTime(time);
        track->Play();
    }
    if (playState == PlayState::NotPlaying) Play();
}

void MultiTrackAudio::Dispose() {
    if (std::exchange(disposed, true)) return;
    StopRoutines();    // it may still be loading
    for (const AudioRecord& track : tracks) track->DisposeAudio();
    object->Destroy();
}

}  // namespace quillo
