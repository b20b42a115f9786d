#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "sound/AudioSource.h"

namespace engine {

// Mixes all sources through OpenAL's loopback device. The loudspeaker pulls the mix in real time; a play pulls it frame
// by frame, so that what was heard can be measured. Unopened, nothing sounds and everything else goes on.
class Mixer {
public:
    bool Open();
    bool IsOpen() const { return open; }
    void Close();

    // The next stretch of the mix: left, right, left, ... From any thread.
    static constexpr int Rate = 48000;
    void Render(float* to, int frames);
    std::vector<float> Render(int frames);

    float volume = 1;                            // of everything
    std::atomic<bool> suspended = false;         // the phone shows another program: nothing sounds, nothing moves on

    std::function<void(const AudioClip&)> onBegan;    // a clip begins to sound, or would with a loudspeaker
    std::vector<AudioSource*> sources;                // the active ones
    std::vector<AudioListener*> listeners;            // the last one hears

    // How loud a speaker's voice is at this moment, 0 to 1. Nothing if he is silent.
    std::optional<float> LoudnessOf(const std::string& speaker) const;

    void Advance();    // the sources go on to the frame's time; before its hooks, which see what has ended
    void Update();     // the mix follows the sources; after the frame's hooks

    Mixer();
    ~Mixer();

private:
    friend class AudioClip;
    friend class AudioSource;
    using Run = AudioSource::Run;
    struct Manner;
    struct Parts;

    unsigned Keep(int channels, int rate, const std::vector<float>& samples);    // gives a buffer; from any thread
    void Forget(unsigned buffer);
    void Follow(Run& run, const AudioSource& source, const Manner& manner);
    Manner MannerOf(AudioSource& source);
    void Release(unsigned& voice, bool hush);    // else it may ring out

    std::atomic<bool> open = false;
    std::unique_ptr<Parts> parts;
};

extern Mixer& mixer;    // it outlives every clip

}  // namespace engine
