#pragma once

#include "parts/Singleton.h"
#include "sound/AudioSource.h"
#include "town/GuideSounds.h"
#include "world/Scene.h"
#include "world/Tween.h"

namespace police::town {

// The table of the town's music, sound effects and voices. The functions find a clip by its name, where upper and lower case
// count as equal. They return null if the table has no such clip.
class AudioClipsConfigData : public Table {
public:
    std::shared_ptr<AudioClip> BackgroundAudioClip;
    std::vector<std::shared_ptr<AudioClip>> EffectSoundAudioClips, GuideSoundAudioClips;
    std::shared_ptr<AudioClip> GetGuideAudioClip(const std::string& audioName) const;
    std::shared_ptr<AudioClip> GetEffectAudioClip(const std::string& audioName) const;
    static void Describe(Type<AudioClipsConfigData>& type);
};

// Plays the town's music and its guide voices, which are spoken lines that tell the child what to do. A new guide voice ends
// the previous one. Call the static functions only in scenes that contain this component.
class SoundPlayManager : public Singleton<SoundPlayManager> {
public:
    std::shared_ptr<AudioClipsConfigData> AudioClips;

    static void PlayBackgroundSound();
    static void StopBackgroundSound();
    static void SetBackgroundSoundVolume(float volume);

    // Replaces the current voice and returns the length of the new one in seconds. If the new voice is missing or already
    // playing, changes nothing and returns 0.
    static float PlayGuideSound(GuideSoundEnum soundEnum);
    // Calls PlayGuideSound() with `tavikEnum` if the child plays officer Tavik, else with `nimsaEnum`.
    static float PlayGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    // Returns `tavikEnum` if the child plays officer Tavik, else `nimsaEnum`.
    static GuideSoundEnum GetGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    static float PlayLetter(const std::string& letter);    // says its name in the voice of the child's officer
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
