#include "kit/AudioClipExtension.h"

#include <bit>
#include <cmath>
#include <cstdint>
#include <cstring>

#include "base/Error.h"

namespace quillo {
namespace {

static_assert(std::endian::native == std::endian::little);    // as in the file

template <class T> std::string Bytes(const std::vector<T>& numbers) {
    return {reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(T)};
}

}  // namespace

std::string AudioClipExtension::GetData(const engine::AudioClip& clip) { return Bytes(clip.Samples()); }

void AudioClipExtension::SetData(engine::AudioClip& clip, std::string_view bytes) {
    if (bytes.size() % sizeof(float)) throw engine::ArgumentException("the bytes must be whole 32-bit samples");
    std::vector<float> samples(bytes.size() / sizeof(float));
    if (!samples.empty()) std::memcpy(samples.data(), bytes.data(), bytes.size());
    clip.SetSamples(samples);
}

std::string AudioClipExtension::GetData16(const engine::AudioClip& clip) {
    std::vector<int16_t> samples;
    for (float sample : clip.Samples()) samples.push_back(int16_t(std::fmin(std::fmax(sample, -1.0f), 1.0f) * 32767.0f));
    return Bytes(samples);
}

std::string AudioClipExtension::EncodeToWAV(const engine::AudioClip& clip) {
    std::string data = GetData16(clip);
    auto size = uint32_t(data.size()), rate = uint32_t(clip.Rate()), frame = uint32_t(clip.Channels()) * 2;
    constexpr uint16_t pcm = 1, bits = 16;
    return "RIFF" + Bytes<uint32_t>({36 + size}) + "WAVE" +
           "fmt " + Bytes<uint32_t>({16}) + Bytes<uint16_t>({pcm, uint16_t(clip.Channels())}) +
           Bytes<uint32_t>({rate, rate * frame}) + Bytes<uint16_t>({uint16_t(frame), bits}) +
           "data" + Bytes<uint32_t>({size}) + data;
}

}  // namespace quillo
