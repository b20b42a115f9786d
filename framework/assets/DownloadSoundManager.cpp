/*
 * Loads the spoken messages on demand, gives the audio source the clip for the requested type and
 * restarts it, unless that same message is still playing.
 */
#include "assets/DownloadSoundManager.h"

#include "data/Resources.h"

namespace quillo {

void DownloadSoundManager::PlaySound(DownSoundType type) {
    std::string folder = "DownloadTipSound/" + (LanguageHelper ? LanguageHelper->GetLanguage() : "zh");
    // Loaded clips are kept even if the language changes later; a clip that is still null is tried
    // again at the next call.
    for (auto [clip, name] : {std::pair(&_noWifizh, "/nowifi"), {&_downingzh, "/downing"}, {&_unenoughzh, "/unenough"}})
        if (!*clip) *clip = resources.Load<AudioClip>(folder + name);
    if (type == _currentType && IsPlaying()) return;
    if (type == DownSoundType::无网络) _soundSource->clip = _noWifizh;
    if (type == DownSoundType::正在下载) _soundSource->clip = _downingzh;
    if (type == DownSoundType::空间不足) _soundSource->clip = _unenoughzh;
    _currentType = type;
    _soundSource->Stop();
    _soundSource->Play();
}

}  // namespace quillo
