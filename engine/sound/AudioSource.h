#pragma once

#include <set>
#include <vector>

#include "sound/AudioClip.h"
#include "world/Object.h"

namespace engine {

class AudioSource;

// For routines: co_await source->End() waits until the sound has ended or was stopped. It doesn't wait if nothing plays. A
// paused sound has not ended.
struct SoundEnd : Wait {
    explicit SoundEnd(AudioSource& source);
    bool Over() override;
    Ref<AudioSource> source;
    int ends;    // the source's count when the wait began
};

// Plays a clip. Its position follows the real clock, not the audio device: a sound also ends in time without a device or in
// a play. Sounds continue while game time stands still.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    bool loop = false, mute = false;
    bool playOnAwake = false;            // each time its object becomes active
    float volume = 1;                    // 0 to 1
    float presence = 1;                  // factor of the volume; lower while a voice speaks
    float ducked = 1;                    // another factor; lower while certain other sounds play
    std::set<const void*> silencers;     // silent while not empty; each owner removes its own entry

    // The sound in space. The listener is the AudioListener, or else the main camera.
    float spatialBlend = 0;              // 0: the same everywhere; 1: comes from its object
    float dopplerLevel = 1;
    float spread = 0;                    // width of the sound in degrees
    enum class Rolloff { Logarithmic, Linear, Custom } rolloffMode = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;    // metres; no louder when nearer, no softer when farther

    // Plays from the current position, which SetTime may have changed.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);     // real time; Pause halts the delay, Stop cancels it
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volume = 1);    // in addition to the source's clip
    void Pause();
    void UnPause();                      // continues after Pause
    void Stop();

    bool IsPlaying() const { return !paused && (own.clip || !shots.empty()); }    // true also during a delay
    bool IsPaused() const { return paused; }
    bool IsDelayed() const { return own.delay > 0; }
    SoundEnd End() { return SoundEnd(*this); }
    float Gain() const;                  // product of all volume factors, without the distance
    double Time() const { return own.position; }    // seconds; exactly 0 once stopped or ended
    void SetTime(double seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<AudioSource>& type);

private:
    friend class Mixer;
    friend struct SoundEnd;

    // One playback of a clip.
    struct Run {
        std::shared_ptr<AudioClip> clip;    // null: none
        double position = 0, delay = 0;
        float volume = 1;
        float share = 1;                    // factor, lower if the same clip starts many times at once
        bool told = false;                  // onBegan was called
        unsigned voice = 0;                 // its OpenAL source
        double unheard = 0;                 // seconds that it has played without a voice

        bool Advance(double seconds, bool loop);    // false: it has reached its end
    };

    void Advance();                         // moves all playbacks to the current time
    void Finish();                          // ends `own`

    Run own;
    std::vector<Run> shots;
    bool paused = false;
    double now = 0;                         // real time of the last Advance
    int ends = 0;
    float distance = -1;                    // to the listener, in the last frame
};

// The place from which sounds in space are heard.
class AudioListener : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
