#pragma once

#include <vector>

#include "sound/AudioClip.h"
#include "world/Object.h"

namespace engine {

class AudioSource;

// For routines: co_await source->End(). Over once the sound has ended or was stopped, and at once if it never played; a
// paused sound has not ended.
struct SoundEnd : Wait {
    explicit SoundEnd(Ref<AudioSource> source) : source(source) {}
    bool Over() override;
    Ref<AudioSource> source;
};

// Plays a clip. It keeps its own position on a clock of its own, so that it ends at the right moment with or without a
// loudspeaker, in real time or in a play's. Sound goes on while the game's time stands still.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    bool loop = false, mute = false;
    bool playOnAwake = false;
    float volume = 1;                    // 0 to 1
    float pitch = 1;
    float spatialBlend = 0;              // 0 everywhere alike, 1 placed in space (mono clips)
    float dopplerLevel = 1, spread = 0;
    enum class Rolloff { Logarithmic, Linear, Custom } rolloffMode = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;

    // Goes on from the current position, which may have been set while it was stopped.
    void Play();
    void PlayDelayed(float seconds);     // real time; Pause halts the wait, Stop ends it
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volume = 1);    // beside the own clip
    void Pause();
    void UnPause();                      // only what is paused
    void Stop();

    bool IsPlaying() const { return state == State::Playing; }    // from the play call on, through a delay too
    bool IsPaused() const { return state == State::Paused; }
    SoundEnd End() { return SoundEnd(this); }
    double Time() const { return position; }                      // seconds; exactly 0 once stopped or ended
    void SetTime(double seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<AudioSource>& type);

private:
    friend class Mixer;
    enum class State { Stopped, Playing, Paused };
    struct Shot { std::shared_ptr<AudioClip> clip; unsigned voice; float volume; double left; };

    State state = State::Stopped;
    double position = 0, delay = 0;
    unsigned voice = 0;                  // its source in the mixer, while it sounds
    std::vector<Shot> shots;
    bool told = false;                   // that it began
};

inline void Describe(EnumType<AudioSource::Rolloff>& type) {
    type.Value("Logarithmic", AudioSource::Rolloff::Logarithmic);
    type.Value("Linear", AudioSource::Rolloff::Linear);
    type.Value("Custom", AudioSource::Rolloff::Custom);
}

// Hears what is placed in space. Without one, the main camera does.
class AudioListener : public Component {};

}  // namespace engine
