#pragma once

#include <set>
#include <vector>

#include "sound/AudioClip.h"
#include "world/Object.h"

namespace engine {

class AudioSource;

// For routines: co_await source->End(). Over once the sound has ended or was stopped, and at once if it never played; a
// paused sound has not ended.
struct SoundEnd : Wait {
    explicit SoundEnd(AudioSource& source);
    bool Over() override;
    Ref<AudioSource> source;
    int ends;    // how many it had had before
};

// Plays a clip. It keeps its own position on the real clock, so that it ends at the right moment with or without a
// loudspeaker, in real time or in a play's. Sound goes on while the game's time stands still.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    bool loop = false, mute = false;
    bool playOnAwake = false;            // each time its object is shown
    float volume = 1;                    // 0 to 1
    float presence = 1;                  // what is left of it while a voice speaks
    float ducked = 1;                    // and while a sound plays that lowers this one
    std::set<const void*> silencers;     // nothing, until each of those who have silenced it has had enough

    // In space. The listener is the AudioListener, or else the main camera.
    float spatialBlend = 0;              // 0 everywhere alike, 1 where the object is
    float dopplerLevel = 1;
    float spread = 0;                    // degrees that the sound is wide
    enum class Rolloff { Logarithmic, Linear, Custom } rolloffMode = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;    // metres: nearer it gets no louder, farther no softer

    // Goes on from the current position, which may have been set while it was stopped.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);     // real time; Pause halts the wait, Stop ends it
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volume = 1);    // beside the own clip
    void Pause();
    void UnPause();                      // only what is paused
    void Stop();

    bool IsPlaying() const { return !paused && (own.clip || !shots.empty()); }    // from the play call on
    bool IsPaused() const { return paused; }
    bool IsDelayed() const { return own.delay > 0; }
    SoundEnd End() { return SoundEnd(*this); }
    float Gain() const;                  // what all of this leaves of the clip's loudness, before the distance
    double Time() const { return own.position; }    // seconds; exactly 0 once stopped or ended
    void SetTime(double seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<AudioSource>& type);

private:
    friend class Mixer;
    friend struct SoundEnd;

    // A clip on its way from start to end.
    struct Run {
        std::shared_ptr<AudioClip> clip;    // null: none
        double position = 0, delay = 0;
        float volume = 1;
        float share = 1;                    // of its loudness, where the same clip begins many times at once
        bool told = false;                  // that it began
        unsigned voice = 0;                 // what plays it in the mixer
        double unheard = 0;                 // seconds that it has gone on without a voice

        bool Advance(double seconds, bool loop);    // false: it has reached its end
    };

    void Advance();                         // to where it stands now
    void Finish();                          // the own clip

    Run own;
    std::vector<Run> shots;
    bool paused = false;
    double now = 0;                         // on the real clock: the moment to which it has gone on
    int ends = 0;
    float distance = -1;                    // to the listener, in the last frame
};

// Hears what is placed in space.
class AudioListener : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
