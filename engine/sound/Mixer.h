#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "sound/AudioSource.h"

namespace engine {

// Mixes all sources through OpenAL's loopback device. The device's loudspeaker pulls the mix in real time; a play pulls it
// frame by frame, so that what was heard can be measured. Unopened, nothing sounds and everything else goes on.
class Mixer {
public:
    bool Open();
    bool IsOpen() const { return parts != nullptr; }
    void Close();
    void Advance(float seconds);                 // moves every source on; once a frame
    std::vector<float> Render(int frames);       // the next stretch of the mix, stereo; from any thread
    void Render(float* to, int frames);

    static constexpr int Rate = 48000;
    float volume = 1;                            // of everything
    bool suspended = false;                      // the phone shows another program: nothing sounds, nothing moves on

    std::function<void(const AudioClip&)> onBegan;    // a sound begins to be heard
    std::vector<AudioSource*> sources;                  // active ones

    Mixer();
    ~Mixer();

private:
    friend class AudioSource;
    void Sound(AudioSource& source);
    unsigned Start(AudioClip& clip, double from, bool loop);
    void Silence(unsigned& voice);
    void Place(unsigned voice, const AudioSource& source, float loudness);

    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Mixer mixer;

}  // namespace engine
