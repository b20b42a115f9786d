#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Asset.h"

namespace engine {

// A recorded sound. Once it is loaded, its length is known, and a worker thread decodes it for playback.
// A frame is one sample of each channel.
class AudioClip : public Asset {
public:
    AudioClip(int channels, int rate, std::vector<float> samples);    // 1 or 2 channels; samples from -1 to 1
    static std::shared_ptr<AudioClip> FromBytes(std::string bytes);   // a WAV, OGG or MP3 file; null if unreadable

    int Channels() const { return channels; }
    int Rate() const { return rate; }                          // frames a second
    int Frames() const { return frames; }
    double Length() const { return double(frames) / rate; }    // seconds
    const std::string& Speaker() const { return speaker; }     // name of the character who speaks, from the file; "" if none
    float LoudnessAt(double seconds);                          // 0 to 1, with 1 at the clip's loudest moment; 0 until decoded
    bool IsDecoded();                                          // false: playback would start slightly late

    // Samples() returns all samples, frame by frame; if the clip is not yet decoded, the call waits for that. SetSamples()
    // overwrites samples, beginning with the clip's first. The clip's length never changes.
    std::vector<float> Samples() const;
    void SetSamples(const std::vector<float>& samples);

private:
    friend class Mixer;
    struct Sound;
    AudioClip() = default;
    unsigned Buffer();    // the clip's OpenAL buffer; 0 until decoded
    void Decode();        // starts decoding on a worker thread, unless already begun

    int channels = 1, rate = 48000, frames = 0;
    std::string speaker;
    std::shared_ptr<Sound> sound;
};

}  // namespace engine
