#pragma once

#include <string>
#include <vector>

namespace content {

// A sound that is being edited: 48,000 samples a second for each channel. Stereo samples alternate between left and right.
class Recording {
public:
    static constexpr int Rate = 48000;

    explicit Recording(int channels = 1) : channels(channels) {}
    Recording(const std::vector<float>& samples, int channels, int rate);
    static Recording Read(const std::string& wav, int channels = 1);

    // Applies effects of the program sox, given as its arguments: {"gain", "-3"}. If there are no samples yet, the first effect
    // must be "synth", which generates a sound.
    void Apply(const std::vector<std::string>& effects);

    size_t Frames() const { return samples.size() / size_t(channels); }
    double Seconds() const { return double(Frames()) / Rate; }

    void Mix(const Recording& other, double at = 0);    // adds another sound to this one, from `at` seconds on
    void Pad(double seconds);                           // adds silence of this length at the end
    void TrimStart();                                   // removes the silence at the start, and adds a short fade there
    void TrimEnd(double silent = -46);                  // the same at the end; `silent` is in dB from the loudest sample
    void Trim() { TrimStart(), TrimEnd(); }
    void Fold(double seconds);                          // makes a loop: cuts to this length, and mixes the rest into the start
    void BeginSoftly();                                 // turns a loop by up to 1/20 s, so that it begins without a click
    double Level() const;                               // average loudness (RMS) without pauses, in dB
    double Loudest() const;                             // loudness (RMS) of the loudest twentieth of a second, in dB
    // Changes the volume so that Level() returns `decibels`. The result is quieter if samples would otherwise be clipped, or
    // Loudest() would exceed `loudest`.
    void SetLevel(double decibels, double loudest = 0);
    double Pitch() const;                               // median pitch of a voice in Hz; 0 if no voice is found

    std::string ToOgg(const std::string& speaker = "") const;    // returns an OGG file, with `speaker` in its metadata

private:
    std::vector<std::string> Format(int rate = Rate) const;    // the format of the samples, as arguments of sox
    std::string Bytes() const;
    void Take(const std::string& bytes);

    int channels;
    std::vector<float> samples;
};

// Loudness (RMS) of each kind of sound, in dB. Voices are loudest, so that they stay clear above all other sounds.
constexpr double VoiceLevel = -20, SoundLevel = -24, MusicLevel = -31;

// Highest value of Loudest() for music and effects, in dB: a louder moment would startle a small child.
constexpr double Startling = -18;

// Seconds of silence at the end of a sound that doesn't loop, because the game stops each sound a twentieth of a second early.
constexpr double Tail = 0.06;

std::vector<std::string> Words(const std::string& text);    // split at spaces

}  // namespace content
