#pragma once

#include "audio/AudioChannel.h"
#include "audio/BGMPlayer.h"
#include "foundation/Singleton.h"
#include "foundation/SoundTables.h"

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
    void StopAll();
    void ClearSound();

    void OnDestroyed() override;

private:
    AudioRecord Find(const std::string& fakeKey) const;
    AudioRecord Play(AudioChannel& channel, const std::string& key, float delay, bool loop);

    AudioChannel* voice = nullptr;
    AudioChannel* sfx = nullptr;
    inline static Ref<SoundManager> instance;
};

// The music of a scene.
class PlayBGM : public Component {
public:
    std::string bgmName;    // of the music table; a path before it does not count
    void OnCreated() override;
    static void Describe(Type<PlayBGM>& type);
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
    void OnNativePause(bool pause);
    static void Describe(Type<EnterNative>& type);
};
class AppContrplBgMusic : public IAppInitializer {
public:
    void Initialize() override { Object::Create("BgMusicControl")->Add<EnterNative>(); }
    static void Describe(Type<AppContrplBgMusic>& type) { type.Base<IAppInitializer>(); }
};

}  // namespace police
