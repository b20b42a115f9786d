#pragma once

#include <vector>

#include "sound/AudioSource.h"

namespace engine {

// Mixes all sources through OpenAL's loopback device. The device's loudspeaker pulls the mix in real time; a play pulls it
// frame by frame, so that what was heard can be measured.
class Mixer {
public:
    bool Open();
    void Advance(float seconds);                 // moves every source on; once a frame
    std::vector<float> Render(int frames);       // the next stretch of the mix, stereo, 48000 a second

    static constexpr int Rate = 48000;
    float volume = 1;                            // of everything
    bool suspended = false;                      // the phone shows another program: nothing sounds, nothing moves on

    Mixer();
    ~Mixer();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

extern Mixer mixer;

}  // namespace engine
