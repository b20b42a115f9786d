#include "soundtrack/SoundManager.h"

#include <algorithm>

#include "core/BasicEntry.h"
#include "ui/Button.h"
#include "ui/Input.h"

namespace police {

SoundManager& SoundManager::Instance() {
    if (!instance) {
        instance = Object::Create("SoundManager")->Add<SoundManager>();
        instance->voice = &AudioChannelHelper::CreateAssetBundleChannel("voice", AudioPlayMode::IgnoreFromSameKey);
        instance->sfx = &AudioChannelHelper::CreateAssetBundleChannel("sfx", AudioPlayMode::Multiple);
        instance->object->KeepAcrossScenes();
    }
    return *instance;
}

void SoundManager::OnLateFrame() {
    constexpr float Down = 20, Up = 5;    // per second: fast enough for the first syllable
    const AudioRecord& said = voice->CurrentAudio();
    bool speaks = said && said->IsPlaying() && said->Source()->Time() > 0;    // it may still wait for its delay
    speaks |= guide && guide->IsPlaying();
    lowering = Clamp01(lowering + (speaks ? Down : -Up) * clocks.realFrame);
    auto soften = [this](const AudioChannel& channel, bool isMusic) {
        for (const AudioRecord& sound : channel.AudioDataList())
            if (sound->Source()) LowerForVoice(*sound->Source(), isMusic);
    };
    soften(*sfx, false);
    if (Ref<BGMPlayer> music = BGMPlayer::Ins(); music && music->Channel()) soften(*music->Channel(), true);
}

void SoundManager::LowerForVoice(AudioSource& sound, bool isMusic) const {
    constexpr float SoundBesideAVoice = 0.25f, MusicBesideAVoice = 0.45f;
    sound.presence = Lerp(1, isMusic ? MusicBesideAVoice : SoundBesideAVoice, lowering);
}

void SoundManager::OnDestroyed() {
    if (!voice) return;
    ClearSound();
    AudioMaster::Destroy(std::string(voice->ID));
    AudioMaster::Destroy(std::string(sfx->ID));
    instance = nullptr;
}

AudioRecord SoundManager::Play(AudioChannel& channel, const std::string& key, float delay, bool loop) {
    AudioPlayOptions options;
    options.Key = key;
    options.Loop = loop;
    options.PlayMode = channel.DefaultPlayMode;
    options.Delay = delay;
    return channel.Play(options);
}

AudioRecord SoundManager::PlaySceneSound(const std::string& fakeKey, float delay, bool loop) {
    return Play(*sfx, SceneSound::Val(fakeKey), delay, loop);
}

AudioRecord SoundManager::PlayVoice(const std::string& fakeKey, float delay, bool loop, Thing* owner, std::function<void()> onCompolete) {
    AudioRecord record = Play(*voice, Voice::Val(fakeKey), delay, loop);
    if (onCompolete) record->OnComplete(owner ? owner : this, std::move(onCompolete));
    return record;
}

AudioRecord SoundManager::Find(const std::string& fakeKey) const {
    DebugBuild::Log("fakeKey====>>>" + fakeKey);
    if (fakeKey.empty()) return nullptr;
    // A voice id has only digits and underscores; everything else is a scene sound.
    bool isVoice = fakeKey.find_first_not_of("0123456789_") == std::string::npos;
    if (fakeKey.starts_with("am://")) {
        AudioRecord record = sfx->GetAudio(fakeKey);
        return record ? record : voice->GetAudio(fakeKey);
    }
    return isVoice ? voice->GetAudio(Voice::Val(fakeKey)) : sfx->GetAudio(SceneSound::Val(fakeKey));
}

bool SoundManager::isPlay(const std::string& fakeKey) const {
    AudioRecord record = Find(fakeKey);
    return record && record->IsPlaying();
}

bool SoundManager::isPlay(const std::string& fakeKey, bool) const {
    AudioRecord record = voice->GetAudio(Voice::Val(fakeKey));
    return record && record->IsPlaying();
}

void SoundManager::PlayClip(std::shared_ptr<AudioClip> clip, bool isPlayOneShot) {
    if (!source) source = object->Add<AudioSource>();
    if (isPlayOneShot) return source->PlayOneShot(clip);
    source->clip = std::move(clip);
    source->Play();
}

void SoundManager::DestorySound(const std::string& audioDataKey, bool isCompete) {
    AudioRecord record = Find(audioDataKey);
    if (!record) return;
    if (isCompete) record->CompleteNow();
    record->ForgetListeners();
    record->Stop(false, true);
}

float SoundManager::GetClipLength(const std::string& key) const {
    for (const char* bundle : {"am://police/Voice/", "am://police/SceneSound/"})
        if (auto clip = voice->AudioLoader()->Load(bundle + key)) return float(clip->Length());
    return 0;
}

void SoundManager::StopAll() {
    voice->StopAll();
    sfx->StopAll();
}

void SoundManager::ClearSound() { StopAll(); }

void PlayBGM::Describe(Type<PlayBGM>& type) { type.Field("bgmName", &PlayBGM::bgmName).Names("sound"); }

void PlayBGM::OnCreated() {
    std::string name = bgmName.substr(bgmName.rfind('/') + 1);
    if (!name.empty()) BGMPlayer::Ins()->Play(BGM::Val(name), 1);
}

void PlayVictorySound::Describe(Type<PlayVictorySound>& type) { type.Field("delayTime", &PlayVictorySound::delayTime); }
void PlayVictorySound::OnFirstFrame() {
    After(GameSeconds(delayTime), [] { SoundManager::Instance().PlayVoice("07004"); });
}

void PlayIntervalSound::OnFrame() {
    if (m_audioSource->IsPlaying()) return;
    m_time += clocks.frame;
    if (m_time <= 3) return;
    m_time = 0;
    m_audioSource->Play();
}

void ClickUISound::Describe(Type<ClickUISound>& type) { type.Method<&ClickUISound::PlayClickSound>("PlayClickSound"); }
void ClickUISound::OnFirstFrame() {
    if (Ref<Button> button = Get<Button>()) button->click.Add<&ClickUISound::PlayClickSound>(this);
}
void ClickUISound::PlayClickSound() { SoundManager::Instance().PlaySceneSound("TY00_02点击或拖动某个物品"); }

void EnterNative::Describe(Type<EnterNative>& type) { type.Method<&EnterNative::OnNativePause>("OnNativePause"); }
void EnterNative::OnFrame() {
    if (!BasicEntry::IsDebugBuild()) return;
    if (input.KeyPressed("a")) OnNativePause(true);
    if (input.KeyPressed("d")) OnNativePause(false);
}
void EnterNative::OnNativePause(bool pause) {
    if (pause) BGMPlayer::Ins()->Stop(1);
    else BGMPlayer::Ins()->Play(1);
}

}  // namespace police
