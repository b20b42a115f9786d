#pragma once

#include <string>
#include <vector>

#include "data/Asset.h"

namespace engine {

// A decoded sound.
class AudioClip : public Asset {
public:
    AudioClip(int channels, int rate, std::vector<float> samples);    // interleaved, -1 to 1
    static std::shared_ptr<AudioClip> FromFile(const std::string& path);       // WAV, OGG or MP3; null when it is none
    static std::shared_ptr<AudioClip> FromBytes(std::string_view bytes);

    int Channels() const { return channels; }
    int Rate() const { return rate; }                    // frames a second
    int Frames() const { return int(samples.size()) / channels; }
    double Length() const { return double(Frames()) / rate; }    // seconds, exact
    std::vector<float>& Samples() { return samples; }

private:
    int channels, rate;
    std::vector<float> samples;
};

}  // namespace engine
