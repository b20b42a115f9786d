#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Asset.h"

namespace engine {

// A sound. Its length is known at once. A worker thread decodes it after loading, so that it can start at once.
class AudioClip : public Asset {
public:
    AudioClip(int channels, int rate, std::vector<float> samples);    // 1 or 2 channels, interleaved, -1 to 1
    static std::shared_ptr<AudioClip> FromBytes(std::string bytes);   // WAV, OGG or MP3; null if it can't be played

    int Channels() const { return channels; }
    int Rate() const { return rate; }                          // frames a second
    int Frames() const { return frames; }
    double Length() const { return double(frames) / rate; }    // seconds, exact
    const std::string& Speaker() const { return speaker; }     // from the file: whose voice it is; "" if none
    float LoudnessAt(double seconds);                          // 0 to 1, relative to its loudest moment; 0 until decoded
    bool IsDecoded();                                          // false: it would start a few frames late

    // Interleaved. SetSamples writes from the first frame on, and doesn't change the length.
    std::vector<float> Samples() const;
    void SetSamples(const std::vector<float>& samples);

private:
    friend class Mixer;
    struct Sound;
    AudioClip() = default;
    unsigned Buffer();    // its OpenAL buffer; 0 until decoded
    void Decode();        // on a worker thread, unless already begun

    int channels = 1, rate = 48000, frames = 0;
    std::string speaker;
    std::shared_ptr<Sound> sound;
};

}  // namespace engine
