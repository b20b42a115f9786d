#include "sound/AudioClip.h"

#include <sndfile.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstring>

#include "base/Log.h"
#include "base/Threads.h"
#include "sound/Mixer.h"

namespace engine {

// Shared by the clip and a worker thread. Only the worker's results change after the start.
struct AudioClip::Sound {
    std::string bytes;             // the file; empty if created from samples
    std::vector<float> samples;
    std::vector<float> loudness;   // `Steps` values a second; complete if isMeasured
    std::atomic<bool> isMeasured = false;
    std::atomic<unsigned> buffer = 0;
    std::atomic<bool> inWork = false;

    ~Sound() { mixer.Forget(buffer); }
    std::vector<float> Decode() const;
};

namespace {

// Lets libsndfile read a file in memory.
class SoundFile {
public:
    explicit SoundFile(const std::string& bytes) : bytes(bytes) {
        SF_VIRTUAL_IO access = {
            [](void* self) { return sf_count_t(static_cast<SoundFile*>(self)->bytes.size()); },
            [](sf_count_t offset, int from, void* self) { return static_cast<SoundFile*>(self)->Seek(offset, from); },
            [](void* to, sf_count_t count, void* self) { return static_cast<SoundFile*>(self)->Read(to, count); },
            [](const void*, sf_count_t, void*) { return sf_count_t(0); },
            [](void* self) { return static_cast<SoundFile*>(self)->at; }};
        file = sf_open_virtual(&access, SFM_READ, &info, this);
    }
    SoundFile(const SoundFile&) = delete;
    ~SoundFile() { sf_close(file); }

    SF_INFO info{};
    SNDFILE* file;    // null: not readable

private:
    sf_count_t Seek(sf_count_t offset, int from) {
        sf_count_t size = sf_count_t(bytes.size());
        return at = std::clamp<sf_count_t>(offset + (from == SEEK_CUR ? at : from == SEEK_END ? size : 0), 0, size);
    }
    sf_count_t Read(void* to, sf_count_t count) {
        count = std::min(count, sf_count_t(bytes.size()) - at);
        std::memcpy(to, bytes.data() + at, size_t(count));
        at += count;
        return count;
    }

    const std::string& bytes;
    sf_count_t at = 0;
};

constexpr int Longest = 600, HighestRate = 192000;    // seconds, frames a second; files with more are refused
constexpr int Steps = 50;                             // loudness values a second

// Returns the loudness, smoothed over a tenth of a second: it shows each syllable, but not the single waves of a low voice.
std::vector<float> LoudnessOf(const std::vector<float>& samples, int samplesASecond) {
    constexpr float Weights[] = {1, 4, 6, 4, 1};
    const size_t step = size_t(std::max(samplesASecond / Steps, 1));
    std::vector<float> power(samples.size() / step + std::size(Weights)), loudness(samples.size() / step + 1);
    for (size_t i = 0; i < samples.size(); i++) power[i / step + std::size(Weights) / 2] += samples[i] * samples[i];
    for (size_t i = 0; i < loudness.size(); i++) {
        for (size_t near = 0; near < std::size(Weights); near++) loudness[i] += Weights[near] * power[i + near];
        loudness[i] = std::sqrt(loudness[i]);
    }
    const float loudest = std::ranges::max(loudness);
    if (loudest > 0)
        for (float& value : loudness) value /= loudest;
    return loudness;
}

}  // namespace

std::vector<float> AudioClip::Sound::Decode() const {
    if (bytes.empty()) return samples;
    SoundFile source(bytes);
    std::vector<float> decoded(size_t(source.info.frames * source.info.channels));
    sf_readf_float(source.file, decoded.data(), source.info.frames);
    return decoded;
}

AudioClip::AudioClip(int channels, int rate, std::vector<float> samples)
    : channels(channels), rate(rate), frames(int(samples.size()) / channels), sound(std::make_shared<Sound>()) {
    sound->samples = std::move(samples);
    Buffer();
}

std::shared_ptr<AudioClip> AudioClip::FromBytes(std::string bytes) {
    SF_INFO info;
    std::string speaker;
    {
        SoundFile file(bytes);
        info = file.info;
        if (const char* artist = file.file ? sf_get_string(file.file, SF_STR_ARTIST) : nullptr) speaker = artist;
    }
    if (info.frames <= 0 || info.frames > sf_count_t(Longest) * info.samplerate) return nullptr;
    if (info.samplerate > HighestRate || info.channels < 1 || info.channels > 2) return nullptr;
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->channels = info.channels;
    clip->rate = info.samplerate;
    clip->frames = int(info.frames);
    clip->speaker = std::move(speaker);
    clip->sound = std::make_shared<Sound>();
    clip->sound->bytes = std::move(bytes);
    clip->Buffer();
    return clip;
}

std::vector<float> AudioClip::Samples() const { return sound->Decode(); }

void AudioClip::SetSamples(const std::vector<float>& samples) {
    auto written = std::make_shared<Sound>();    // sources that play the old ones continue with them
    written->samples = Samples();
    std::copy_n(samples.begin(), std::min(samples.size(), written->samples.size()), written->samples.begin());
    sound = written;
    Buffer();
}

bool AudioClip::IsDecoded() { return !mixer.IsOpen() || Buffer(); }

float AudioClip::LoudnessAt(double seconds) {
    if (!sound->isMeasured) return Decode(), 0;
    const std::vector<float>& loudness = sound->loudness;
    const double at = std::clamp(seconds * Steps - 0.5, 0.0, double(loudness.size() - 1));
    const size_t before = size_t(at), after = std::min(before + 1, loudness.size() - 1);
    return Lerp(loudness[before], loudness[after], float(at - double(before)));
}

unsigned AudioClip::Buffer() {
    if (!sound->buffer && mixer.IsOpen()) Decode();
    return sound->buffer;
}

void AudioClip::Decode() {
    if (sound->inWork.exchange(true)) return;
    RunOnWorker([sound = sound, channels = channels, rate = rate] {
        std::vector<float> samples;
        try {
            samples = sound->Decode();
        } catch (const std::exception& exception) {    // the clip is silent, but counts as decoded
            engineLog.Fault("cannot decode a sound", exception);
        }
        if (!sound->isMeasured) {
            sound->loudness = LoudnessOf(samples, rate * channels);
            sound->isMeasured = true;
        }
        if (mixer.IsOpen()) sound->buffer = mixer.Keep(channels, rate, samples);
        sound->inWork = false;
    });
}

}  // namespace engine
