/*
 * Keeps two records in one channel, the current piece and the one before it, and cross-fades their
 * volumes. Play puts the wanted piece first, StartFade notes the volumes at that moment, and
 * OnFrame counts the fade down while UpdateVolumes applies it. A piece that has faded out is
 * stopped but keeps its record, so that playing it again can reuse it.
 */
#include "audio/BGMPlayer.h"

namespace quillo {

void BGMPlayer::Describe(Type<BGMPlayer>& type) {
    type.FullName("Quillo.Velmo.BGMPlayer");
    type.Order(-100);
    type.Property("CurrentBGMKey", &BGMPlayer::CurrentBGMKey);
}

void BGMPlayer::OnAwake() {
    ch = &AudioMaster::Create("velmo.bgmplayer", nullptr, AudioPlayMode::Multiple);
    object->KeepAcrossScenes();
}

void BGMPlayer::OnDestroying() {
    AudioMaster::Destroy(ch.Get());
    bgms = {};
}

void BGMPlayer::SetVolume(float value) {
    volume = Clamp01(value);
    UpdateVolumes();
}

void BGMPlayer::CheckAudioChannel() {
    if (!ch) ch = &AudioMaster::Create("general.bgmplayer", AudioLoader, AudioPlayMode::Multiple);
    for (AudioRecord& record : bgms)
        if (record && !record->IsLoaded()) std::exchange(record, nullptr)->DisposeAudio();
}

void BGMPlayer::Play(const std::string& key, float fadeInTime) {
    static bool firstTimePlayBGM = true;
    // Only a time of 1, the default, is replaced; another fade time given by the caller is kept.
    if (std::exchange(firstTimePlayBGM, false) && fadeInTime == 1) fadeInTime = 0;    // the first music starts at once
    CheckAudioChannel();
    if (!bgms[0] || bgms[0]->Key() != key) {
        if (bgms[1] && bgms[1]->Key() == key) {
            // Going back to the previous piece while it still fades out lets it rise from its
            // current volume.
            std::swap(bgms[0], bgms[1]);
            if (!bgms[0]->IsPlaying()) {
                bgms[0]->ReStart();
                bgms[0]->SetVolume(0);
            }
        } else {
            AudioRecord record = ch->Play(key, true);
            record->MarkAsCrossSceneAudio();
            record->SetAutoDispose(false);
            record->SetVolume(0);
            // Only two pieces can sound together: starting a third one ends the oldest at once.
            if (bgms[1]) bgms[1]->DisposeAudio();
            bgms[1] = bgms[0];
            bgms[0] = record;
        }
    } else if (!bgms[0]->IsPlaying()) {
        bgms[0]->Play();
        fadeInTime = 0;
    }
    StartFade(fadeInTime, false);
}

void BGMPlayer::Play(float fadeInTime) {
    bool halted = bgms[0] && bgms[0]->IsLoaded() && bgms[0]->Source()->IsPaused();    // by a dialog, which will resume it
    if (bgms[0] && !bgms[0]->IsPlaying() && !halted) {
        bgms[0]->Play();
        bgms[0]->SetVolume(0);
    }
    StartFade(fadeInTime, false);
}

void BGMPlayer::Stop(float fadeOutTime) { StartFade(fadeOutTime, true); }

// Each piece fades from its current volume, so that it doesn't jump when a fade is interrupted.
void BGMPlayer::StartFade(float seconds, bool stopping) {
    isStopping = stopping;
    for (size_t i = 0; i < 2; i++) from[i] = bgms[i] ? std::max(bgms[i]->Volume(), 0.0f) : 0;
    // Never 0, because UpdateVolumes divides by it.
    fadeTime = std::max(seconds, ALMOST_ZERO);
    currentFadeTime = seconds > ALMOST_ZERO ? seconds : 0;
    if (seconds <= ALMOST_ZERO) UpdateVolumes();
}

void BGMPlayer::OnFrame() {
    if (currentFadeTime <= 0) return;
    currentFadeTime = std::max(currentFadeTime - clocks.frame, 0.0f);
    UpdateVolumes();
}

void BGMPlayer::UpdateVolumes() {
    // With 0.25 of 1 second left, the share is 0.75: a piece rising from 0 to 0.8 is at 0.6, and
    // one falling from 0.8 is at 0.2.
    float share = (fadeTime - currentFadeTime) / fadeTime;
    for (size_t i = 0; i < 2; i++) {
        if (!bgms[i] || !bgms[i]->IsPlaying()) continue;
        bool rises = i == 0 && !isStopping;
        bgms[i]->SetVolume(Lerp(from[i], rises ? volume : 0, share));
        if (!rises && bgms[i]->Volume() < ALMOST_ZERO && volume > 0) bgms[i]->Stop();
    }
}

}  // namespace quillo
