#pragma once

#include "sound/AudioClip.h"
#include "world/Object.h"

namespace engine {

// Plays a clip. It keeps its own position on a clock of its own, so that it ends at the right moment with or without a
// loudspeaker, in real time or in a play's. Sound goes on while the game's time stands still.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    bool loop = false, mute = false;
    float volume = 1;                    // 0 to 1
    float pitch = 1;
    float spatialBlend = 0;              // 0 everywhere alike, 1 placed in space (mono clips)
    float doppler = 1, spread = 0;
    enum class Rolloff { Logarithmic, Linear, Custom } rolloff = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;

    // Goes on from the current position, which may have been set while it was stopped.
    void Play();
    void PlayDelayed(float seconds);     // real time; Pause halts the wait, Stop ends it
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volume = 1);    // beside the own clip
    void Pause();
    void UnPause();                      // only what is paused
    void Stop();

    bool IsPlaying() const;              // from the play call on, through a delay too; not while paused
    bool IsPaused() const;
    double Time() const;                 // seconds; exactly 0 once stopped or ended
    void SetTime(double seconds);

    static void Describe(Type<AudioSource>& type);

    AudioSource();
    ~AudioSource() override;
    void OnDisabled() override;

private:
    friend class Mixer;
    struct Playing;
    std::unique_ptr<Playing> playing;
};

// Hears what is placed in space. Without one, the main camera does.
class AudioListener : public Component {};

}  // namespace engine
