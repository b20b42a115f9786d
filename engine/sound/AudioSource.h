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
    int ends;    // how often the source's sound had ended when the wait began
};

// Plays a clip. The position in the clip follows the real clock, not the audio device, so sounds advance and end even if there
// is no device. Sounds continue while game time stands still.
class AudioSource : public Component {
public:
    std::shared_ptr<AudioClip> clip;
    bool loop = false, mute = false;
    bool playOnAwake = false;            // true: plays each time its object becomes active
    float volume = 1;                    // 0 to 1
    float presence = 1;                  // multiplies the volume; the game lowers `presence` while a voice speaks
    float ducked = 1;                    // multiplies the volume; the game lowers `ducked` while a more important sound plays
    std::set<const void*> silencers;     // objects that want silence; the source is heard only while this set is empty

    // How distance and direction change the sound. The listener is the AudioListener, or the main camera if there is none.
    float spatialBlend = 0;              // 0: equally loud everywhere; 1: heard from the object's position
    float dopplerLevel = 1;              // strength of the Doppler effect; 0: none
    float spread = 0;                    // how wide the sound seems to the listener, degrees; 0: a point; 360: all around
    // How the volume falls with the distance. Custom is the same as Logarithmic.
    enum class Rolloff { Logarithmic, Linear, Custom } rolloffMode = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;    // metres; the volume changes only between these distances

    // Plays `clip` from the start, or from the position given to SetTime. Resumes a paused sound, and does not restart a sound
    // that is already playing.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);     // plays after a delay in real time; Pause halts the delay, Stop cancels it
    void PlayOneShot(std::shared_ptr<AudioClip> clip, float volume = 1);    // plays in addition to the source's own clip
    void Pause();
    void UnPause();                      // continues after Pause
    void Stop() { FadeOut(0); }
    void FadeOut(float seconds);         // stops, too: IsPlaying is false at once, only what is heard fades out

    bool IsPlaying() const { return !paused && (own.clip || !shots.empty()); }    // true also during a delay
    bool IsPaused() const { return paused; }
    bool IsDelayed() const { return own.delay > 0; }
    SoundEnd End() { return SoundEnd(*this); }
    float Gain() const;                  // the volume with all its factors, but without the effect of distance
    double Time() const { return own.position; }    // position in the clip, seconds; 0 once stopped or ended
    void SetTime(double seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<AudioSource>& type);

private:
    friend class Mixer;
    friend struct SoundEnd;

    // One playback of a clip.
    struct Run {
        std::shared_ptr<AudioClip> clip;    // null: nothing plays
        double position = 0, delay = 0;
        float volume = 1;
        float share = 1;                    // multiplies the volume; lower if the same clip starts several times in one frame
        bool told = false;                  // Mixer::onBegan was called for this playback
        unsigned voice = 0;                 // the OpenAL source that plays the clip; 0: none
        double unheard = 0;                 // seconds played without an OpenAL source, and so without a sound

        bool Advance(double seconds, bool loop);    // false: the playback has reached the clip's end
    };

    void Advance();                         // moves all playbacks to the current time
    void Finish(float fade = 0);            // ends the playback of `clip`, which fades out in `fade` seconds

    Run own;                                // the playback of `clip`
    std::vector<Run> shots;                 // the playbacks that PlayOneShot started
    bool paused = false;
    double now = 0;                         // real time of the last Advance
    int ends = 0;
    float distance = -1;                    // metres to the listener in the last frame
};

// The player hears sounds as if standing at this component's object.
class AudioListener : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
