#pragma once

#include <string>
#include <vector>

namespace content {

// A sound in the making: 48,000 frames a second, left and right in turn if it is stereo.
class Recording {
public:
    static constexpr int Rate = 48000;

    explicit Recording(int channels = 1) : channels(channels) {}
    Recording(const std::vector<float>& samples, int channels, int rate);
    static Recording Read(const std::string& wav, int channels = 1);

    // Sends it through sox's effects; "synth" makes a sound out of nothing.
    void Apply(const std::vector<std::string>& effects);

    size_t Frames() const { return samples.size() / size_t(channels); }
    double Seconds() const { return double(Frames()) / Rate; }

    void Mix(const Recording& other, double at = 0);    // lays it over, from so many seconds on
    void Pad(double seconds);                           // silence after its end
    void Trim();                                        // cuts the silence around it, without a click
    void Fold(double seconds);                          // a loop so long: what rings on lies under its beginning
    double Level() const;                               // loudness (RMS) where it sounds, in dB
    void SetLevel(double decibels);                     // less if it would distort
    double Pitch() const;                               // of a voice, its middle in Hz; 0 when nothing sings

    std::string ToOgg(const std::string& speaker = "") const;    // says in its comments whose voice it is

private:
    std::vector<std::string> Format(int rate = Rate) const;    // in sox's words
    std::string Bytes() const;
    void Take(const std::string& bytes);

    int channels;
    std::vector<float> samples;
};

// How loud the sounds of a kind are, in dB: what is said is understood, whatever else is heard.
constexpr double VoiceLevel = -20, SoundLevel = -24, MusicLevel = -34;

// Players take a sound for over a twentieth of a second before its end: what is not a loop ends with so much silence.
constexpr double Tail = 0.06;

std::vector<std::string> Words(const std::string& text);    // parted at spaces

}  // namespace content
