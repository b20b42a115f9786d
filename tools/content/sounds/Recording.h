#pragma once

#include <string>
#include <vector>

namespace content {

// Samples that are being edited: 48,000 frames a second, left and right alternating if stereo.
class Recording {
public:
    static constexpr int Rate = 48000;

    explicit Recording(int channels = 1) : channels(channels) {}
    Recording(const std::vector<float>& samples, int channels, int rate);
    static Recording Read(const std::string& wav, int channels = 1);

    // Applies effects of sox. "synth" needs no samples: it generates them.
    void Apply(const std::vector<std::string>& effects);

    size_t Frames() const { return samples.size() / size_t(channels); }
    double Seconds() const { return double(Frames()) / Rate; }

    void Mix(const Recording& other, double at = 0);    // adds the other's samples, starting at these seconds
    void Pad(double seconds);                           // adds silence at the end
    void Trim();                                        // removes the silence at both ends, with short fades
    void Fold(double seconds);                          // makes a loop of this length: mixes the rest into its start
    double Level() const;                               // RMS without pauses, in dB
    double Loudest() const;                             // RMS of the loudest twentieth of a second, in dB
    void SetLevel(double decibels, double loudest = 0); // lower if it would clip or be louder than `loudest`
    double Pitch() const;                               // median of a voice in Hz; 0 if there is none

    std::string ToOgg(const std::string& speaker = "") const;    // says in its comments whose voice it is

private:
    std::vector<std::string> Format(int rate = Rate) const;    // as arguments of sox
    std::string Bytes() const;
    void Take(const std::string& bytes);

    int channels;
    std::vector<float> samples;
};

// RMS levels in dB. Voices stay clear above all other sounds.
constexpr double VoiceLevel = -20, SoundLevel = -24, MusicLevel = -34;

// No moment of a sound is louder than this, in dB: it would startle a small child. Loud syllables are 2 dB above it.
constexpr double Startling = -18;

// Seconds of silence at the end of a sound that doesn't loop, because players stop a twentieth of a second early.
constexpr double Tail = 0.06;

std::vector<std::string> Words(const std::string& text);    // split at spaces

}  // namespace content
