#include "sound/Mixer.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>

#include "data/Resources.h"
#include "sound/Start.h"
#include "view/Camera.h"
#include "world/World.h"

namespace engine {

Mixer mixer;

struct Mixer::Parts {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<unsigned> idle;
};

Mixer::Mixer() = default;
Mixer::~Mixer() { Close(); }

bool Mixer::Open() {
    ALCdevice* device = alcLoopbackOpenDeviceSOFT(nullptr);
    if (!device) return false;
    const ALCint wanted[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, Rate, 0};
    ALCcontext* context = alcCreateContext(device, wanted);
    if (!context || !alcMakeContextCurrent(context)) return alcCloseDevice(device), false;
    parts = std::make_unique<Parts>();
    parts->device = device;
    parts->context = context;
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
    return true;
}

void Mixer::Close() {
    if (!parts) return;
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(parts->context);
    alcCloseDevice(parts->device);
    parts = nullptr;
}

void Mixer::Render(float* to, int frames) {
    if (parts && !suspended) alcRenderSamplesSOFT(parts->device, to, frames);
    else std::fill(to, to + frames * 2, 0.0f);
}

std::vector<float> Mixer::Render(int frames) {
    std::vector<float> mix(size_t(frames) * 2);
    Render(mix.data(), frames);
    return mix;
}

unsigned Mixer::Start(AudioClip& clip, double from, bool loop) {
    unsigned buffer = clip.Buffer();
    if (!parts || !buffer) return 0;
    unsigned voice = 0;
    if (!parts->idle.empty()) voice = parts->idle.back(), parts->idle.pop_back();
    else alGenSources(1, &voice);
    if (alGetError() != AL_NO_ERROR || !voice) return 0;    // more at once than the device can play
    alSourcei(voice, AL_BUFFER, int(buffer));
    alSourcei(voice, AL_LOOPING, loop);
    alSourcef(voice, AL_SEC_OFFSET, float(from));
    return voice;
}

void Mixer::Silence(unsigned& voice) {
    if (!voice || !parts) return;
    alSourceStop(voice);
    alSourcei(voice, AL_BUFFER, 0);
    parts->idle.push_back(std::exchange(voice, 0));
}

void Mixer::Place(unsigned voice, const AudioSource& source, float loudness) {
    alSourcef(voice, AL_GAIN, source.mute ? 0 : Clamp01(loudness) * volume);
    alSourcef(voice, AL_PITCH, std::max(source.pitch, 0.01f));
    bool placed = source.spatialBlend > 0.5f;
    Vec3 at = placed ? source.object->Position() : Vec3(0);
    alSourcei(voice, AL_SOURCE_RELATIVE, !placed);
    alSource3f(voice, AL_POSITION, at.x, at.y, -at.z);    // OpenAL's space is right-handed
    alSourcef(voice, AL_REFERENCE_DISTANCE, source.minDistance);
    alSourcef(voice, AL_MAX_DISTANCE, source.maxDistance);
    alSourcef(voice, AL_ROLLOFF_FACTOR, placed ? 1.0f : 0.0f);
}

// Brings what is heard in line with the source.
void Mixer::Sound(AudioSource& source) {
    bool sounds = source.state == AudioSource::State::Playing && source.delay <= 0 && source.clip;
    if (!sounds) return Silence(source.voice);
    if (!std::exchange(source.told, true) && onBegan) onBegan(*source.clip);
    if (!parts) return;
    if (!source.voice) {
        source.voice = Start(*source.clip, source.position, source.loop);
        if (!source.voice) return;    // still being decoded: the next frame tries again
        Place(source.voice, source, source.volume);
        alSourcePlay(source.voice);
        return;
    }
    Place(source.voice, source, source.volume);
}

void Mixer::Advance(float seconds) {
    if (suspended) return;
    if (parts) {
        Ref<Camera> camera = Camera::Main();
        Ref<AudioListener> listener = Find<AudioListener>();
        if (Object* ears = listener ? listener->object : camera ? camera->object : nullptr) {
            Vec3 at = ears->Position(), ahead = ears->Forward(), up = ears->Up();
            float way[] = {ahead.x, ahead.y, -ahead.z, up.x, up.y, -up.z};
            alListener3f(AL_POSITION, at.x, at.y, -at.z);
            alListenerfv(AL_ORIENTATION, way);
        }
    }
    for (size_t i = 0; i < sources.size(); i++) {
        AudioSource& source = *sources[i];
        if (source.state == AudioSource::State::Playing) {
            double left = seconds;
            if (source.delay > 0) {
                double waited = std::min(source.delay, left);
                source.delay = source.delay - waited < 1e-6 ? 0 : source.delay - waited;
                left -= waited;
            }
            if (source.delay <= 0) source.position += left * source.pitch;
            double length = source.clip ? source.clip->Length() : 0;
            if (source.position >= length - 1e-6 && source.delay <= 0) {
                if (source.loop && length > 0) source.position = std::fmod(source.position, length);
                else source.Stop();
            }
        }
        Sound(source);
        for (auto& shot : source.shots) {
            shot.left -= seconds * source.pitch;
            if (!shot.voice && (shot.voice = Start(*shot.clip, 0, false))) {
                Place(shot.voice, source, source.volume * shot.volume);
                alSourcePlay(shot.voice);
            }
            if (shot.left <= 0) Silence(shot.voice);
        }
        std::erase_if(source.shots, [](const auto& shot) { return shot.left <= 0; });
    }
}

// --- AudioSource ---

bool SoundEnd::Over() { return !source || (!source->IsPlaying() && !source->IsPaused()); }

void AudioSource::Describe(Type<AudioSource>& type) {
    type.Field("clip", &AudioSource::clip);
    type.Field("loop", &AudioSource::loop);
    type.Field("mute", &AudioSource::mute);
    type.Field("playOnAwake", &AudioSource::playOnAwake);
    type.Field("volume", &AudioSource::volume);
    type.Field("pitch", &AudioSource::pitch);
    type.Field("spatialBlend", &AudioSource::spatialBlend);
    type.Field("dopplerLevel", &AudioSource::dopplerLevel);
    type.Field("spread", &AudioSource::spread);
    type.Field("rolloffMode", &AudioSource::rolloffMode);
    type.Field("minDistance", &AudioSource::minDistance);
    type.Field("maxDistance", &AudioSource::maxDistance);
    type.Property("isPlaying", &AudioSource::IsPlaying);
    type.Property("time", &AudioSource::Time, &AudioSource::SetTime);
}

void AudioSource::OnEnabled() {
    mixer.sources.push_back(this);
    if (playOnAwake) Play();
}

void AudioSource::OnDisabled() {
    Stop();
    for (Shot& shot : shots) mixer.Silence(shot.voice);
    shots.clear();
    std::erase(mixer.sources, this);
}

void AudioSource::Play() { PlayDelayed(0); }

void AudioSource::PlayDelayed(float seconds) {
    if (!clip || !IsActive()) return;
    if (state != State::Playing) told = false;
    mixer.Silence(voice);
    state = State::Playing;
    delay = std::max(seconds, 0.0f);
    mixer.Sound(*this);
}

void AudioSource::PlayOneShot(std::shared_ptr<AudioClip> once, float loudness) {
    if (!once || !IsActive()) return;
    shots.push_back({once, 0, loudness, once->Length()});
    if (mixer.onBegan) mixer.onBegan(*once);
}

void AudioSource::Pause() {
    if (state != State::Playing) return;
    state = State::Paused;
    mixer.Silence(voice);
}

void AudioSource::UnPause() {
    if (state != State::Paused) return;
    state = State::Playing;
    mixer.Sound(*this);
}

void AudioSource::Stop() {
    state = State::Stopped;
    position = delay = 0;
    mixer.Silence(voice);
}

void AudioSource::SetTime(double seconds) {
    position = std::clamp(seconds, 0.0, clip ? clip->Length() : 0.0);
    if (state != State::Playing) return;
    mixer.Silence(voice);
    mixer.Sound(*this);
}

void StartSound() {
    for (const char* extension : {".ogg", ".wav", ".mp3"})
        resources.ReadsBytes<AudioClip>(extension, [](std::string bytes) { return AudioClip::FromBytes(std::move(bytes)); });
    world.At(Moment::Sound, [] { mixer.Advance(clocks.realFrame); });
}

}  // namespace engine
