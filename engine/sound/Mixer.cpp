#include "sound/Mixer.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <samplerate.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <mutex>

#include "base/Threads.h"
#include "view/Camera.h"
#include "world/World.h"

namespace engine {
namespace {

constexpr double Fading = 0.25;         // seconds after which a released voice is certainly silent
constexpr float FromAround = 1000;      // the radius of a sound without a direction
constexpr float SpeedOfSound = 343;
constexpr float FastestThing = 100;     // metres a second; a faster object was moved by a script
constexpr float Spreading = 1.41421356f;    // a sound from all around is softer by this factor in stereo

// Converts samples to the mixer's rate. OpenAL plays other rates slightly too slowly: tracks of one piece would drift apart.
std::vector<float> AtItsRate(const std::vector<float>& samples, size_t channels, int rate) {
    // Resamples as if the sound looped, so that loops have no seam.
    size_t frames = samples.size() / channels, before = size_t(rate) / 25;
    std::vector<float> round((frames + 2 * before) * channels);
    for (size_t i = 0; i < round.size(); i++) round[i] = samples[(i + (frames - before % frames) * channels) % samples.size()];
    double ratio = double(Mixer::Rate) / rate;
    std::vector<float> made(size_t(double(frames + 2 * before) * ratio + 1) * channels);
    SRC_DATA work{};
    work.data_in = round.data(), work.input_frames = long(round.size() / channels);
    work.data_out = made.data(), work.output_frames = long(made.size() / channels);
    work.src_ratio = ratio;
    if (src_simple(&work, SRC_SINC_FASTEST, int(channels)) != 0) return {};
    auto begin = made.begin() + std::lround(double(before) * ratio) * long(channels);
    return {begin, begin + std::lround(double(frames) * ratio) * long(channels)};
}

}  // namespace

Mixer& mixer = *new Mixer;

struct Mixer::Parts {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<ALuint> idle, starting;
    struct Released { ALuint voice; double until; float gain, fade; };    // fades from `gain` to 0 in `fade` seconds
    std::vector<Released> released;

    std::mutex rendering;               // held while mixing, opening and closing
    std::mutex forgetting;
    std::vector<ALuint> forgotten;      // buffers, deleted once no voice uses them
};

// The current sound of a source.
struct Mixer::Manner {
    float gain = 1, pitch = 1, radius = FromAround;
    Vec3 direction{0, 0, 1};            // seen from the listener
};

Mixer::Mixer() : parts(new Parts) {}
Mixer::~Mixer() = default;

bool Mixer::Open() {
    std::lock_guard guard(parts->rendering);
    ALCdevice* device = alcLoopbackOpenDeviceSOFT(nullptr);
    if (!device) return false;
    const ALCint wanted[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                             ALC_FREQUENCY, Rate, ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    ALCcontext* context = alcCreateContext(device, wanted);
    if (!context || !alcMakeContextCurrent(context)) {
        if (context) alcDestroyContext(context);
        alcCloseDevice(device);
        return false;
    }
    parts->device = device;
    parts->context = context;
    static int atTheEnd = std::atexit([] { mixer.Close(); });    // OpenAL complains about a device left open
    return open = atTheEnd == 0;
}

void Mixer::Close() {
    if (!open.exchange(false)) return;
    FinishWorkers();    // they may be creating buffers
    for (AudioSource* source : sources) {
        source->own.voice = 0;
        for (Run& shot : source->shots) shot.voice = 0;
    }
    std::lock_guard guard(parts->rendering);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(parts->context);
    alcCloseDevice(parts->device);
}

void Mixer::Render(float* to, int frames) {
    std::lock_guard guard(parts->rendering);
    if (open && !suspended) alcRenderSamplesSOFT(parts->device, to, frames);
    else std::fill_n(to, frames * 2, 0.0f);
}

std::vector<float> Mixer::Render(int frames) {
    std::vector<float> mix(size_t(frames) * 2);
    Render(mix.data(), frames);
    return mix;
}

unsigned Mixer::Keep(int channels, int rate, const std::vector<float>& samples) {
    if (rate != Rate && !samples.empty())
        if (auto made = AtItsRate(samples, size_t(channels), rate); !made.empty()) return Keep(channels, Rate, made);
    std::vector<int16_t> narrow(samples.size());    // half the memory, with no audible difference
    std::transform(samples.begin(), samples.end(), narrow.begin(),
                   [](float sample) { return int16_t(std::lrint(std::clamp(sample, -1.0f, 1.0f) * 32767)); });
    ALuint buffer = 0;
    if (!open) return buffer;
    alGenBuffers(1, &buffer);
    ALenum format = channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
    alBufferData(buffer, format, narrow.data(), ALsizei(narrow.size() * 2), rate);
    return buffer;
}

void Mixer::Forget(unsigned buffer) {
    if (!buffer || !open) return;
    std::lock_guard guard(parts->forgetting);
    parts->forgotten.push_back(buffer);
}

void Mixer::Release(unsigned& voice, bool hush, float fade) {
    if (!voice || !open) return;
    float gain = 0;
    if (fade > 0) alGetSourcef(voice, AL_GAIN, &gain);
    else if (hush) alSourcef(voice, AL_GAIN, 0);    // cutting it off would click
    parts->released.push_back({std::exchange(voice, 0), clocks.real + fade + Fading, gain, fade});
}

void Mixer::Advance() {
    for (AudioSource* source : sources) source->Advance();
}

std::optional<float> Mixer::LoudnessOf(const std::string& speaker) const {
    std::optional<float> loudness;
    auto hear = [&](const Run& run) {
        if (run.clip && run.delay <= 0 && run.clip->Speaker() == speaker)
            loudness = std::max(loudness.value_or(0), run.clip->LoudnessAt(run.position));
    };
    for (const AudioSource* source : sources) {
        if (source->paused) continue;
        hear(source->own);
        for (const Run& shot : source->shots) hear(shot);
    }
    return loudness;
}

void Mixer::Update() {
    if (open) {
        std::erase_if(parts->released, [&](const Parts::Released& released) {
            float left = float(released.until - Fading - clocks.real);
            if (released.fade > 0) alSourcef(released.voice, AL_GAIN, released.gain * std::max(left, 0.0f) / released.fade);
            if (clocks.real < released.until) return false;
            alSourceStop(released.voice);
            alSourcei(released.voice, AL_BUFFER, 0);
            parts->idle.push_back(released.voice);
            return true;
        });
        std::lock_guard guard(parts->forgetting);
        std::erase_if(parts->forgotten, [](ALuint buffer) {
            alGetError();
            alDeleteBuffers(1, &buffer);
            return alGetError() == AL_NO_ERROR;    // fails while a voice still plays it
        });
        alDeferUpdatesSOFT();
        alListenerf(AL_GAIN, volume * Spreading);
    }
    for (AudioSource* source : sources) {
        if (!source->IsPlaying() && !source->IsPaused()) continue;
        Manner manner = MannerOf(*source);
        if (source->own.clip) Follow(source->own, *source, manner);
        for (Run& shot : source->shots) Follow(shot, *source, manner);
    }
    if (!open) return;
    alProcessUpdatesSOFT();
    // All at once, so that tracks of one piece stay in step.
    if (!parts->starting.empty()) alSourcePlayv(ALsizei(parts->starting.size()), parts->starting.data());
    parts->starting.clear();
}

// Updates the voice of a playback, and starts it if necessary.
void Mixer::Follow(Run& run, const AudioSource& source, const Manner& manner) {
    if (source.paused || run.delay > 0 || world.CoveredBy()) return Release(run.voice, true);
    if (!std::exchange(run.told, true) && onBegan) onBegan(*run.clip);
    if (!open) return;

    bool stereo = run.clip->Channels() == 2;
    bool swells = false;
    if (!run.voice) {
        unsigned buffer = run.clip->Buffer();
        if (!buffer) return;    // the next frame tries again
        if (parts->idle.empty()) {
            ALuint made = 0;
            alGenSources(1, &made);
            if (!made) return;    // more at once than the device can play
            parts->idle.push_back(made);
        }
        run.voice = parts->idle.back();
        parts->idle.pop_back();
        // Equal waves add up: twenty cookies that crack at once would drown every voice.
        auto isSame = [buffer](ALuint voice) {
            ALint plays = 0;
            alGetSourcei(voice, AL_BUFFER, &plays);
            return unsigned(plays) == buffer;
        };
        float before = source.spatialBlend > 0 ? 0 : float(std::ranges::count_if(parts->starting, isSame));
        run.share = 1 / ((1 + before) * (1 + before));
        parts->starting.push_back(run.voice);
        // A sound that is slightly late, because it was being decoded, still starts from its beginning.
        double from = std::max(run.unheard < Fading ? run.position - run.unheard : run.position, 0.0);
        swells = from > 0;    // fades in during one frame: starting in the middle would click
        alSourcei(run.voice, AL_BUFFER, int(buffer));
        alSourcef(run.voice, AL_SEC_OFFSET, float(from));
        alSourcei(run.voice, AL_SOURCE_RELATIVE, AL_TRUE);
        alSourcef(run.voice, AL_ROLLOFF_FACTOR, 0);
        alSourcei(run.voice, AL_DIRECT_CHANNELS_SOFT, stereo);
    }
    run.unheard = 0;
    float gain = swells ? 0 : manner.gain * run.volume * run.share;
    alSourcei(run.voice, AL_LOOPING, source.loop && &run == &source.own);
    alSourcef(run.voice, AL_GAIN, stereo ? gain / Spreading : gain);
    alSourcef(run.voice, AL_PITCH, manner.pitch);
    alSourcef(run.voice, AL_SOURCE_RADIUS, manner.radius);
    alSource3f(run.voice, AL_POSITION, manner.direction.x, manner.direction.y, -manner.direction.z);    // right-handed
}

Mixer::Manner Mixer::MannerOf(AudioSource& source) {
    Manner manner;
    manner.gain = source.Gain();
    float blend = Clamp01(source.spatialBlend);
    if (blend == 0) return manner;
    Ref<Camera> camera = listeners.empty() ? Camera::Main() : nullptr;
    Object* ears = !listeners.empty() ? listeners.back()->object : camera ? camera->object : nullptr;
    if (!ears) return manner;

    Vec3 way = glm::inverse(ears->Rotation()) * (source.object->Position() - ears->Position());
    float distance = glm::length(way);
    float nearest = std::max(source.minDistance, 0.01f), farthest = std::max(source.maxDistance, nearest + 0.01f);
    float counts = std::clamp(distance, nearest, farthest);
    bool linear = source.rolloffMode == AudioSource::Rolloff::Linear;
    manner.gain *= Lerp(1, linear ? (farthest - counts) / (farthest - nearest) : nearest / counts, blend);

    if (distance > 0.01f) manner.direction = way / distance;
    float width = Radians(Lerp(360, std::clamp(source.spread, 0.0f, 360.0f), blend));
    manner.radius = width <= Pi ? std::sin(width / 2) : std::min(Pi / (2 * Pi - width), FromAround);

    float before = std::exchange(source.distance, distance);
    float speed = before < 0 || clocks.realFrame <= 0 ? 0 : (distance - before) / clocks.realFrame;
    if (std::abs(speed) > FastestThing) speed = 0;
    manner.pitch = SpeedOfSound / std::max(SpeedOfSound + speed * source.dopplerLevel * blend, SpeedOfSound / 2);
    return manner;
}

}  // namespace engine
