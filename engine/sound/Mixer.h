#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "sound/AudioSource.h"

namespace engine {

// Mixes the sounds of all sources. The audio device requests the mix in real time. A play (a scripted test) requests it after
// each frame of the game, to record it. While the mixer is closed, nothing is audible, but sounds advance and end as usual.
class Mixer {
public:
    bool Open();                                 // false if OpenAL is missing
    bool IsOpen() const { return open; }
    void Close();

    static constexpr int Rate = 48000;           // pairs of samples a second
    // Mix the next `frames` pairs of samples (left, right, left, right, ...) into `to` or into a new list. Callable from any
    // thread.
    void Render(float* to, int frames);
    std::vector<float> Render(int frames);

    float volume = 1;                            // factor for all sounds, 0 to 1
    std::atomic<bool> suspended = false;         // true while the game is in the background: sounds are silent and stand still

    std::function<void(const AudioClip&)> onBegan;    // called when a clip starts, even while the mixer is closed
    std::vector<AudioSource*> sources;                // all active sources
    std::vector<AudioListener*> listeners;            // all active listeners; only the last one hears

    // The current loudness of a character's voice, 0 to 1, by the name in AudioClip::Speaker. Empty if the character is silent.
    std::optional<float> LoudnessOf(const std::string& speaker) const;

    void Advance();    // advances all sounds; call before the components' OnFrame, which may ask if a sound has ended
    void Update();     // call after the components' OnFrame: applies their changes to the mix

    Mixer();
    ~Mixer();

private:
    friend class AudioClip;
    friend class AudioSource;
    using Run = AudioSource::Run;
    struct Manner;
    struct Parts;

    unsigned Keep(int channels, int rate, const std::vector<float>& samples);    // returns a new OpenAL buffer; thread-safe
    void Forget(unsigned buffer);
    void Follow(Run& run, const AudioSource& source, const Manner& manner);
    Manner MannerOf(AudioSource& source);
    // `voice`: an OpenAL source; `hush`: silences it, in `fade` seconds.
    void Release(unsigned& voice, bool hush, float fade = 0);

    std::atomic<bool> open = false;
    std::unique_ptr<Parts> parts;
};

extern Mixer& mixer;    // never destroyed, because clips use it until the program ends

}  // namespace engine
