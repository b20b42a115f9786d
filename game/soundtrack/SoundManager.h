#pragma once

#include "audio/AudioChannel.h"
#include "audio/BGMPlayer.h"
#include "parts/Singleton.h"
#include "soundtrack/SoundTables.h"

namespace police {

// Plays voices (spoken lines) and scene sounds (all other sounds except music). A `fakeKey` is a name from Voice::keys or
// SceneSound::keys. Only one voice plays at a time; scene sounds overlap.
class SoundManager : public Component {
public:
    static SoundManager& Instance();

    AudioRecord PlaySceneSound(const std::string& fakeKey, float delay = 0, bool loop = false);
    // Plays a voice and calls onCompolete at its end, unless `owner` has been destroyed. Another voice that is playing ends at
    // once, and its onCompolete is not called. If the same voice is already playing, does nothing and never calls onCompolete.
    AudioRecord PlayVoice(const std::string& fakeKey, float delay = 0, bool loop = false, Thing* owner = nullptr,
                          std::function<void()> onCompolete = nullptr);
    bool isPlay(const std::string& fakeKey) const;
    // Stops the voice or scene sound whose fakeKey is audioDataKey. If isCompete is true, first calls the functions that wait
    // for its end, such as onCompolete; if false, they are never called.
    void DestorySound(const std::string& audioDataKey, bool isCompete);
    float GetClipLength(const std::string& key) const;                    // the sound's length in seconds; 0 if not found
    bool isPlay(const std::string& fakeKey, bool) const;                  // for voices only, without a log line; ignores the bool
    void DestorySoundNoAction(const std::string& name) { DestorySound(name, false); }
    // Plays any clip, also one without a fakeKey. StopAll doesn't stop it. If isPlayOneShot is true, earlier clips play on.
    void PlayClip(std::shared_ptr<AudioClip> clip, bool isPlayOneShot = false);
    void StopAll();                                                       // stops voices and scene sounds; calls onCompolete
    void ClearSound();                                                    // does the same as StopAll

    // Makes a sound quieter while a voice speaks, but music (isMusic) less than other sounds. Call this every frame for sounds
    // that other classes play. Scene sounds of SoundManager and music of BGMPlayer get quieter without a call.
    void LowerForVoice(AudioSource& sound, bool isMusic) const;
    // A class that plays voices without SoundManager sets its source here. Other sounds get quieter while this source plays.
    Ref<AudioSource> guide;

    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    AudioRecord Find(const std::string& fakeKey) const;
    AudioRecord Play(AudioChannel& channel, const std::string& key, float delay, bool loop);

    AudioChannel* voice = nullptr;
    AudioChannel* sfx = nullptr;
    float lowering = 0;                                                   // 0 to 1: how much quieter other sounds are now
    Ref<AudioSource> source;
    inline static Ref<SoundManager> instance;
};
inline SoundManager& Sounds() { return SoundManager::Instance(); }

// Plays the music of its scene.
class PlayBGM : public Component {
public:
    std::string bgmName;    // one of BGM::keys; may start with a folder, which is ignored
    void OnCreated() override;
    static void Describe(Type<PlayBGM>& type);
};

// Plays a voice that praises the child, delayTime seconds after its object has appeared.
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

// Repeats its object's sound, with pauses of three seconds.
class PlayIntervalSound : public Component {
public:
    void OnCreated() override { m_audioSource = Get<AudioSource>(); }
    void OnFrame() override;

private:
    Ref<AudioSource> m_audioSource;
    float m_time = 0;
};

// On a button: plays the sound of a tap at each click.
class ClickUISound : public Component {
public:
    void PlayClickSound();
    void OnFirstFrame() override;
    static void Describe(Type<ClickUISound>& type);
};

// Stops and restarts the music when the phone's native code pauses and resumes the game. The native code calls OnNativePause.
class EnterNative : public Component {
public:
    void OnCreated() override { object->KeepAcrossScenes(); }
    void OnFrame() override;    // in debug builds, the A key stops the music and the D key restarts it
    void OnNativePause(bool pause);
    static void Describe(Type<EnterNative>& type);
};
// Creates EnterNative when the program starts.
class AppContrplBgMusic : public IAppInitializer {
public:
    void Initialize() override { Object::Create("BgMusicControl")->Add<EnterNative>(); }
    static void Describe(Type<AppContrplBgMusic>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace police
