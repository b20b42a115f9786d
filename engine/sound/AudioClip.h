#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Asset.h"

namespace engine {

// A sound. Its length is known at once; it is decoded on a worker, so that playing it for the first time costs nothing.
class AudioClip : public Asset {
public:
    AudioClip(int channels, int rate, std::vector<float> samples);    // interleaved, -1 to 1
    static std::shared_ptr<AudioClip> FromBytes(std::string bytes);   // WAV, OGG or MP3; null when it is none
    ~AudioClip() override;

    int Channels() const { return channels; }
    int Rate() const { return rate; }                    // frames a second
    int Frames() const { return frames; }
    double Length() const { return double(frames) / rate; }    // seconds, exact
    bool IsDecoded() const;
    const std::vector<float>& Samples() const;           // waits until they are there
    void SetSamples(std::vector<float> samples);

    unsigned Buffer();                                   // its name in the mixer; 0 while it is not decoded

private:
    struct Decoding;
    AudioClip() = default;
    int channels = 1, rate = 48000, frames = 0;
    std::shared_ptr<Decoding> decoding;
    unsigned buffer = 0;
};

}  // namespace engine
