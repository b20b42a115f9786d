#pragma once

#include "core/Singletons.h"
#include "sound/AudioSource.h"

namespace quillo {

enum class DownSoundType { NULL_, 无网络, 正在下载, 空间不足 };

// Selects the language of DownloadSoundManager's messages. GetLanguage returns a folder name, such as "zh".
class LanguageHelper {
public:
    virtual ~LanguageHelper() = default;
    virtual std::string GetLanguage() = 0;
};

// Plays the spoken messages about downloads. A message that is already playing does not restart.
class DownloadSoundManager : public LazyMonoSingleton<DownloadSoundManager> {
public:
    inline static std::shared_ptr<quillo::LanguageHelper> LanguageHelper;    // set by the app; null: Chinese messages

    void PlaySound(DownSoundType downSoundType);
    bool IsPlaying() const { return _soundSource->IsPlaying(); }
    void StopPlay() { _soundSource->Stop(); }

protected:
    void OnAwake() override { _soundSource = object->Add<AudioSource>(); }

private:
    Ref<AudioSource> _soundSource;
    std::shared_ptr<AudioClip> _noWifizh, _downingzh, _unenoughzh;    // loaded by the first PlaySound(), in the app's language
    DownSoundType _currentType = DownSoundType::NULL_;
};

}  // namespace quillo
