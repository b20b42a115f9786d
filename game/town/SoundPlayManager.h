#pragma once

#include "parts/Singleton.h"
#include "sound/AudioSource.h"
#include "town/GuideSounds.h"
#include "world/Scene.h"
#include "world/Tween.h"

namespace police::town {

// The town's music and voices. A clip is known by its name, in any case of its letters.
class AudioClipsConfigData : public Table {
public:
    std::shared_ptr<AudioClip> BackgroundAudioClip;
    std::vector<std::shared_ptr<AudioClip>> EffectSoundAudioClips, GuideSoundAudioClips;
    std::shared_ptr<AudioClip> GetGuideAudioClip(const std::string& audioName) const;    // null: none
    std::shared_ptr<AudioClip> GetEffectAudioClip(const std::string& audioName) const;
    static void Describe(Type<AudioClipsConfigData>& type);
};

// What is heard at home: the music, and one guide voice at a time.
class SoundPlayManager : public Singleton<SoundPlayManager> {
public:
    std::shared_ptr<AudioClipsConfigData> AudioClips;

    static void PlayBackgroundSound();
    static void StopBackgroundSound();
    static void SetBackgroundSoundVolume(float volume);

    // How long it will speak, in seconds: 0 for a voice that is missing or speaks already. Another one falls silent.
    static float PlayGuideSound(GuideSoundEnum soundEnum);
    // The line of the officer whom the child has chosen; before that, Nisha's.
    static float PlayGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    static GuideSoundEnum GetGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum);
    static void PlayEffectSound() {}

    void OnCreated() override;
    void OnLateFrame() override;    // all else is softer while the guide speaks
    static void Describe(Type<SoundPlayManager>& type) {
        type.FullName("Vurodu.VivEr.SoundPlayManager");
        type.Needs("AudioClips", &SoundPlayManager::AudioClips);
    }

private:
    Tween FadeBackground(float volume);
    Ref<AudioSource> backgroundAudioSource, effectAudioSource, guideAudioSource;
};

}  // namespace police::town
