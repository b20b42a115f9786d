#include "assets/DownloadSoundManager.h"

#include "data/Resources.h"

namespace quillo {

void DownloadSoundManager::PlaySound(DownSoundType type) {
    const char* names[] = {"/nowifi", "/downing", "/unenough"};
    std::string folder = "DownloadTipSound/" + (LanguageHelper ? LanguageHelper->GetLanguage() : "zh");
    for (int i = 0; i < 3; i++)
        if (!tips[i]) tips[i] = resources.Load<AudioClip>(folder + names[i]);
    if (type == _currentType && IsPlaying()) return;
    if (type != DownSoundType::NULL_) _soundSource->clip = tips[int(type) - 1];
    _currentType = type;
    _soundSource->Stop();
    _soundSource->Play();
}

}  // namespace quillo
