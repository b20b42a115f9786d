#include "town/SoundPlayManager.h"

#include <algorithm>

#include "base/Text.h"
#include "parts/Utility.h"
#include "sound/Mixer.h"
#include "soundtrack/SoundManager.h"
#include "town/PlayerStorageData.h"

namespace police::town {
namespace {

std::shared_ptr<AudioClip> Named(const std::vector<std::shared_ptr<AudioClip>>& clips, const std::string& name) {
    auto found = std::ranges::find_if(clips, [wanted = Lower(name)](const auto& clip) { return Lower(clip->name) == wanted; });
    return found == clips.end() ? nullptr : *found;
}

}  // namespace

void AudioClipsConfigData::Describe(Type<AudioClipsConfigData>& type) {
    type.Base<Table>();
    type.Field("BackgroundAudioClip", &AudioClipsConfigData::BackgroundAudioClip);
    type.Field("EffectSoundAudioClips", &AudioClipsConfigData::EffectSoundAudioClips);
    type.Field("GuideSoundAudioClips", &AudioClipsConfigData::GuideSoundAudioClips);
}

std::shared_ptr<AudioClip> AudioClipsConfigData::GetGuideAudioClip(const std::string& audioName) const {
    return Named(GuideSoundAudioClips, audioName);
}
std::shared_ptr<AudioClip> AudioClipsConfigData::GetEffectAudioClip(const std::string& audioName) const {
    return Named(EffectSoundAudioClips, audioName);
}

void SoundPlayManager::OnCreated() {
    Singleton::OnCreated();
    for (auto source : {&backgroundAudioSource, &effectAudioSource, &guideAudioSource}) *source = object->Add<AudioSource>();
    Sounds().guide = guideAudioSource;
}

void SoundPlayManager::OnLateFrame() {
    for (AudioSource* source : mixer.sources)
        if (source != guideAudioSource.Get()) Sounds().LowerForVoice(*source, source == backgroundAudioSource.Get());
}

Tween SoundPlayManager::FadeBackground(float volume) {
    StopTweens(this);    // else the end of an earlier fade-out would stop the new music
    return TweenTo(backgroundAudioSource.Get(), backgroundAudioSource->volume, volume, 0.2f).For(this);
}

void SoundPlayManager::PlayBackgroundSound() {
    Ref<SoundPlayManager> player = Instance();
    Ref<AudioSource> source = player->backgroundAudioSource;
    source->clip = player->AudioClips->BackgroundAudioClip;
    source->loop = true;
    source->Play();
    player->FadeBackground(1);
}

void SoundPlayManager::StopBackgroundSound() {
    AudioSource* source = Instance()->backgroundAudioSource.Get();
    Instance()->FadeBackground(0).OnComplete(source, [source] { source->Stop(); });
}

void SoundPlayManager::SetBackgroundSoundVolume(float volume) { Instance()->FadeBackground(volume); }

float SoundPlayManager::PlayGuideSound(GuideSoundEnum soundEnum) {
    Ref<SoundPlayManager> player = Instance();
    Ref<AudioSource> source = player->guideAudioSource;
    auto clip = player->AudioClips->GetGuideAudioClip(Utility::GetEnumDescription(soundEnum));
    if (!clip) {
        DebugBuild::Log(InfoOf<GuideSoundEnum>().NameOf(int(soundEnum)) + " is  null");
        return 0;
    }
    if (source->IsPlaying() && source->clip == clip) return 0;
    source->Stop();
    source->clip = clip;
    source->volume = 1;
    source->Play();
    return float(clip->Length());
}

GuideSoundEnum SoundPlayManager::GetGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum) {
    return PlayerStorageData::SelectCharacter == SelectCharacterEnum::塔维 ? tavikEnum : nimsaEnum;
}
float SoundPlayManager::PlayGuideSoundByPlayer(GuideSoundEnum tavikEnum, GuideSoundEnum nimsaEnum) {
    return PlayGuideSound(GetGuideSoundByPlayer(tavikEnum, nimsaEnum));
}
float SoundPlayManager::PlayLetter(const std::string& letter) {
    const int tavik = int(GuideSoundEnum::A塔维) + 2 * (Lower(letter).at(0) - 'a');
    return PlayGuideSoundByPlayer(GuideSoundEnum(tavik), GuideSoundEnum(tavik + 1));
}

}  // namespace police::town
