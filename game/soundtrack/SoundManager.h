#pragma once

#include "audio/AudioChannel.h"
#include "audio/BGMPlayer.h"
#include "parts/Singleton.h"
#include "soundtrack/SoundTables.h"

namespace police {

// All sounds of the game, by the names of its tables. One voice speaks at a time; scene sounds overlap.
class SoundManager : public Component {
public:
    static SoundManager& Instance();

    AudioRecord PlaySceneSound(const std::string& fakeKey, float delay = 0, bool loop = false);
    // A voice that speaks already goes on undisturbed. onCompolete is for a sound that really plays.
    AudioRecord PlayVoice(const std::string& fakeKey, float delay = 0, bool loop = false, Thing* owner = nullptr,
                          std::function<void()> onCompolete = nullptr);
    bool isPlay(const std::string& fakeKey) const;
    void DestorySound(const std::string& audioDataKey, bool isCompete);    // runs its listeners first if asked to
    float GetClipLength(const std::string& key) const;                    // seconds; 0 for none
    bool isPlay(const std::string& fakeKey, bool) const;                  // a voice
    void DestorySoundNoAction(const std::string& name) { DestorySound(name, false); }
    void PlayClip(std::shared_ptr<AudioClip> clip, bool isPlayOneShot);   // past the channels
    void StopAll();
    void ClearSound();

    // Music and scene sounds are softer while a voice speaks. So is what is heard past the channels and asks for it each
    // frame.
    void StepBack(AudioSource& sound, bool isMusic) const;
    Ref<AudioSource> guide;         // a voice past the channels

    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    AudioRecord Find(const std::string& fakeKey) const;
    AudioRecord Play(AudioChannel& channel, const std::string& key, float delay, bool loop);

    AudioChannel* voice = nullptr;
    AudioChannel* sfx = nullptr;
    float attention = 0;                                                  // 1: all else steps back behind a voice
    Ref<AudioSource> source;
    inline static Ref<SoundManager> instance;
};
inline SoundManager& Sounds() { return SoundManager::Instance(); }

// The music of a scene.
class PlayBGM : public Component {
public:
    std::string bgmName;    // of the music table; a path before it does not count
    void OnCreated() override;
    static void Describe(Type<PlayBGM>& type);
};

// Praise, some time after the thing has come.
class PlayVictorySound : public Component {
public:
    float delayTime = 0;
    void OnFirstFrame() override;
    static void Describe(Type<PlayVictorySound>& type);
};
class PlaySoundOfEnd : public PlayVictorySound {
public:
    PlaySoundOfEnd() { delayTime = 2.5f; }
    static void Describe(Type<PlaySoundOfEnd>& type) { type.Base<PlayVictorySound>(); }
};

// Plays its object's sound again and again, with a rest of three seconds.
class PlayIntervalSound : public Component {
public:
    void OnCreated() override { m_audioSource = Get<AudioSource>(); }
    void OnFrame() override;

private:
    Ref<AudioSource> m_audioSource;
    float m_time = 0;
};

class ClickUISound : public Component {
public:
    void PlayClickSound();
    static void Describe(Type<ClickUISound>& type);
};

// Hears from the native side that the application is paused and goes on.
class EnterNative : public Component {
public:
    void OnCreated() override { object->KeepAcrossScenes(); }
    void OnFrame() override;    // keys for developers
    void OnNativePause(bool pause);
    static void Describe(Type<EnterNative>& type);
};
class AppContrplBgMusic : public IAppInitializer {
public:
    void Initialize() override { Object::Create("BgMusicControl")->Add<EnterNative>(); }
    static void Describe(Type<AppContrplBgMusic>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace police
