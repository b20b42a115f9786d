#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "sound/AudioSource.h"

namespace engine {

// Mixes all sources through OpenAL's loopback device. The audio device requests the mix in real time, a play frame by
// frame, so that it can measure what is heard. While closed, nothing is audible, but sounds advance and end as usual.
class Mixer {
public:
    bool Open();
    bool IsOpen() const { return open; }
    void Close();

    // Returns the next frames of the mix: left, right, left, ... May be called from any thread.
    static constexpr int Rate = 48000;
    void Render(float* to, int frames);
    std::vector<float> Render(int frames);

    float volume = 1;                            // of all sounds
    std::atomic<bool> suspended = false;         // in the background: sounds are silent and don't advance

    std::function<void(const AudioClip&)> onBegan;    // called when a clip starts, even while closed
    std::vector<AudioSource*> sources;                // the active ones
    std::vector<AudioListener*> listeners;            // only the last one counts

    // The current loudness of a speaker's voice, 0 to 1. Empty if the speaker is silent.
    std::optional<float> LoudnessOf(const std::string& speaker) const;

    void Advance();    // moves the sources to the frame's time; before the hooks, which see what has ended
    void Update();     // applies the sources' state to the mix; after the hooks

    Mixer();
    ~Mixer();

private:
    friend class AudioClip;
    friend class AudioSource;
    using Run = AudioSource::Run;
    struct Manner;
    struct Parts;

    unsigned Keep(int channels, int rate, const std::vector<float>& samples);    // returns an OpenAL buffer; from any thread
    void Forget(unsigned buffer);
    void Follow(Run& run, const AudioSource& source, const Manner& manner);
    Manner MannerOf(AudioSource& source);
    void Release(unsigned& voice, bool hush);    // hush false: it plays to its end

    std::atomic<bool> open = false;
    std::unique_ptr<Parts> parts;
};

extern Mixer& mixer;    // never destroyed, because clips use it until the end

}  // namespace engine
