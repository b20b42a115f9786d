#pragma once

#include "parts/Singleton.h"
#include "sound/AudioSource.h"
#include "town/GuideSounds.h"
#include "world/Scene.h"
#include "world/Tween.h"

namespace police::town {

// The table of the town's music and voices. The functions ignore the case of the clips' names.
class AudioClipsConfigData : public Table {
public:
    std::shared_ptr<AudioClip> BackgroundAudioClip;
    std::vector<std::shared_ptr<AudioClip>> EffectSoundAudioClips, GuideSoundAudioClips;
    std::shared_ptr<AudioClip> GetGuideAudioClip(const std::string& audioName) const;    // null if not found
    std::shared_ptr<AudioClip> GetEffectAudioClip(const std::string& audioName) const;
    static void Describe(Type<AudioClipsConfigData>& type);
};

// Plays the town's music, and one guide voice at a time.
class SoundPlayManager : public Singleton<SoundPlayManager> {
public:
    std::shared_ptr<AudioClipsConfigData> AudioClips;

    static void PlayBackgroundSound();
    static void StopBackgroundSound();
    static void SetBackgroundSoundVolume(float volume);

    // Stops the current voice, plays this one and returns its length in seconds. Returns 0 if it is missing or already playing.
    static float PlayGuideSound(GuideSoundEnum soundEnum);
    // Use tavikEnum if the child has chosen officer Tavik, else nimsaEnum.
    static float PlayGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    static GuideSoundEnum GetGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    static void PlayEffectSound() {}

    void OnCreated() override;
    void OnLateFrame() override;    // makes all other sounds quieter while a guide voice speaks
    static void Describe(Type<SoundPlayManager>& type) {
        type.FullName("Vurodu.VivEr.SoundPlayManager");
        type.Needs("AudioClips", &SoundPlayManager::AudioClips);
    }

private:
    Tween FadeBackground(float volume);
    Ref<AudioSource> backgroundAudioSource, effectAudioSource, guideAudioSource;
};

}  // namespace police::town
