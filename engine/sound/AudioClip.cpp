#include "sound/AudioClip.h"

#include <AL/al.h>
#include <AL/alext.h>
#include <sndfile.h>

#include <condition_variable>
#include <cstring>
#include <mutex>

#include "base/Threads.h"
#include "sound/Mixer.h"

namespace engine {

struct AudioClip::Decoding {
    std::string bytes;
    std::vector<float> samples;
    std::mutex lock;
    std::condition_variable finished;
    bool done = false;
};

namespace {

// libsndfile reads from memory through these.
struct Memory { const std::string* bytes; sf_count_t at = 0; };
SF_VIRTUAL_IO Access = {
    [](void* m) { return sf_count_t(static_cast<Memory*>(m)->bytes->size()); },
    [](sf_count_t offset, int from, void* m) {
        auto memory = static_cast<Memory*>(m);
        sf_count_t base = from == SEEK_CUR ? memory->at : from == SEEK_END ? sf_count_t(memory->bytes->size()) : 0;
        return memory->at = std::clamp<sf_count_t>(base + offset, 0, sf_count_t(memory->bytes->size()));
    },
    [](void* to, sf_count_t count, void* m) {
        auto memory = static_cast<Memory*>(m);
        count = std::min(count, sf_count_t(memory->bytes->size()) - memory->at);
        std::memcpy(to, memory->bytes->data() + memory->at, size_t(count));
        memory->at += count;
        return count;
    },
    [](const void*, sf_count_t, void*) { return sf_count_t(0); },
    [](void* m) { return static_cast<Memory*>(m)->at; }};

}  // namespace

AudioClip::AudioClip(int channels, int rate, std::vector<float> samples) : channels(channels), rate(rate) {
    SetSamples(std::move(samples));
}

AudioClip::~AudioClip() {
    if (buffer && mixer.IsOpen()) alDeleteBuffers(1, &buffer);
}

std::shared_ptr<AudioClip> AudioClip::FromBytes(std::string bytes) {
    Memory memory{&bytes};
    SF_INFO info{};
    SNDFILE* file = sf_open_virtual(&Access, SFM_READ, &info, &memory);
    if (!file) return nullptr;
    sf_close(file);
    if (info.frames <= 0 || info.frames > 600 * 48000 || info.channels < 1 || info.channels > 2) return nullptr;
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->channels = info.channels;
    clip->rate = info.samplerate;
    clip->frames = int(info.frames);
    auto work = clip->decoding = std::make_shared<Decoding>();
    work->bytes = std::move(bytes);
    size_t count = size_t(info.frames) * size_t(info.channels);
    RunOnWorker([work, count] {
        std::vector<float> samples(count);
        Memory memory{&work->bytes};
        SF_INFO info{};
        if (SNDFILE* file = sf_open_virtual(&Access, SFM_READ, &info, &memory)) {
            sf_readf_float(file, samples.data(), info.frames);
            sf_close(file);
        }
        std::lock_guard guard(work->lock);
        work->samples = std::move(samples);
        work->bytes.clear();
        work->done = true;
        work->finished.notify_all();
    });
    return clip;
}

bool AudioClip::IsDecoded() const {
    std::lock_guard guard(decoding->lock);
    return decoding->done;
}

const std::vector<float>& AudioClip::Samples() const {
    std::unique_lock guard(decoding->lock);
    decoding->finished.wait(guard, [&] { return decoding->done; });
    return decoding->samples;
}

void AudioClip::SetSamples(std::vector<float> samples) {
    frames = int(samples.size()) / channels;
    decoding = std::make_shared<Decoding>();
    decoding->samples = std::move(samples);
    decoding->done = true;
    if (buffer && mixer.IsOpen()) alDeleteBuffers(1, &buffer);
    buffer = 0;
}

unsigned AudioClip::Buffer() {
    if (buffer || !mixer.IsOpen() || !IsDecoded()) return buffer;
    alGenBuffers(1, &buffer);
    const auto& samples = decoding->samples;
    alBufferData(buffer, channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32, samples.data(),
                 ALsizei(samples.size() * sizeof(float)), rate);
    return buffer;
}

}  // namespace engine
