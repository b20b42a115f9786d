#include "sound/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "sound/Mixer.h"
#include "world/Clocks.h"

namespace engine {

// A sound counts as ended half a sample early, because frame times are rounded.
constexpr double Nearly = 0.5 / Mixer::Rate;

SoundEnd::SoundEnd(AudioSource& source) : source(&source), ends(source.ends) {}
bool SoundEnd::Over() { return !source || source->ends != ends || !(source->IsPlaying() || source->IsPaused()); }

void AudioSource::Describe(Type<AudioSource>& type) {
    type.Field("clip", &AudioSource::clip);
    type.Method<&AudioSource::Play>("Play");
    type.Field("loop", &AudioSource::loop);
    type.Field("mute", &AudioSource::mute);
    type.Field("playOnAwake", &AudioSource::playOnAwake);
    type.Field("volume", &AudioSource::volume);
    type.Field("spatialBlend", &AudioSource::spatialBlend);
    type.Field("dopplerLevel", &AudioSource::dopplerLevel);
    type.Field("spread", &AudioSource::spread);
    type.Field("rolloffMode", &AudioSource::rolloffMode);
    type.Field("minDistance", &AudioSource::minDistance);
    type.Field("maxDistance", &AudioSource::maxDistance);
    type.Property("isPlaying", &AudioSource::IsPlaying);
    type.Property("gain", &AudioSource::Gain);
    type.Property("time", &AudioSource::Time, &AudioSource::SetTime);
}

void AudioSource::PlayDelayed(float seconds) {
    if (!clip || !IsActive()) return;
    Advance();
    own.clip = clip;
    own.delay = std::max(seconds, 0.0f);
    own.told = false;
    paused = false;
}

void AudioSource::PlayOneShot(std::shared_ptr<AudioClip> once, float loudness) {
    if (!once || !IsActive()) return;
    Advance();
    shots.push_back({.clip = std::move(once), .volume = loudness});
}

void AudioSource::Pause() {
    Advance();
    paused = paused || IsPlaying();
}

void AudioSource::UnPause() {
    Advance();
    paused = false;
}

void AudioSource::FadeOut(float seconds) {
    Finish(seconds);
    for (Run& shot : shots) mixer.Release(shot.voice, true, seconds);
    shots.clear();
    paused = false;
}

void AudioSource::Finish(float fade) {
    if (own.clip) ends++;
    mixer.Release(own.voice, true, fade);
    own = {};
}

void AudioSource::SetTime(double seconds) {
    Advance();
    own.position = std::clamp(seconds, 0.0, clip ? clip->Length() : 0.0);
    own.unheard = 0;
    mixer.Release(own.voice, true);    // the next one starts from the new position
}

float AudioSource::Gain() const { return mute || !silencers.empty() ? 0 : Clamp01(volume) * presence * ducked; }

void AudioSource::OnEnabled() {
    mixer.sources.push_back(this);
    if (playOnAwake) Play();
}

void AudioSource::OnDisabled() {
    Stop();
    std::erase(mixer.sources, this);
}

void AudioSource::Advance() {
    double seconds = clocks.real - std::exchange(now, clocks.real);
    if (paused || mixer.suspended) return;
    if (own.clip && own.clip != clip) Finish();    // the clip was changed
    if (own.clip && !own.Advance(seconds, loop)) {
        mixer.Release(own.voice, false);
        Finish();
    }
    std::erase_if(shots, [&](Run& shot) {
        if (shot.Advance(seconds, false)) return false;
        mixer.Release(shot.voice, false);
        return true;
    });
}

bool AudioSource::Run::Advance(double seconds, bool loop) {
    double waited = std::min(delay, seconds);
    delay = delay - waited < Nearly ? 0 : delay - waited;
    position += seconds - waited;
    unheard += seconds - waited;
    double length = clip->Length();
    if (position < length - Nearly) return true;
    if (!loop || length == 0) return false;
    position = std::max(std::fmod(position + Nearly, length) - Nearly, 0.0);
    return true;
}

void AudioListener::OnEnabled() { mixer.listeners.push_back(this); }
void AudioListener::OnDisabled() { std::erase(mixer.listeners, this); }

}  // namespace engine
