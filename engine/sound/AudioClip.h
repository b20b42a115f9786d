#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Asset.h"

namespace engine {

// A sound. Its length is known at once; a worker decodes it as soon as it is loaded, so that playing it costs nothing.
class AudioClip : public Asset {
public:
    AudioClip(int channels, int rate, std::vector<float> samples);    // 1 or 2 channels, interleaved, -1 to 1
    static std::shared_ptr<AudioClip> FromBytes(std::string bytes);   // WAV, OGG or MP3; null when it is none

    int Channels() const { return channels; }
    int Rate() const { return rate; }                          // frames a second
    int Frames() const { return frames; }
    double Length() const { return double(frames) / rate; }    // seconds, exact
    const std::string& Speaker() const { return speaker; }     // from the file: whose voice it is; "" if none
    float LoudnessAt(double seconds);                          // 0 to 1, the clip's loudest moment; 0 until decoded
    bool IsDecoded();                                          // it begins to sound at once; else a few frames late

    // Interleaved. Writing starts at the first frame and leaves the length as it is.
    std::vector<float> Samples() const;
    void SetSamples(const std::vector<float>& samples);

private:
    friend class Mixer;
    struct Sound;
    AudioClip() = default;
    unsigned Buffer();    // its name in the mixer; 0 while a worker is still at it
    void Decode();        // on a worker, unless one is at it

    int channels = 1, rate = 48000, frames = 0;
    std::string speaker;
    std::shared_ptr<Sound> sound;
};

}  // namespace engine
