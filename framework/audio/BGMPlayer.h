#pragma once

#include <array>

#include "audio/AudioMaster.h"
#include "core/Singletons.h"

namespace quillo {

// Plays one piece of background music at a time, with a cross-fade between pieces. The music continues when the scene
// changes.
class BGMPlayer : public LazyMonoSingleton<BGMPlayer> {
public:
    bool IsPlaying() const { return bgms[0] && bgms[0]->IsPlaying(); }
    float Volume() const { return volume; }
    void SetVolume(float volume);
    std::string CurrentBGMKey() const { return bgms[0] ? bgms[0]->Key() : ""; }
    AudioChannel* Channel() const { return ch.Get(); }
    std::shared_ptr<IAudioLoader> AudioLoader;    // used only if the channel was destroyed and Play creates a new one

    void Play(const std::string& key, float fadeInTime = 1);
    void Play(float fadeInTime = 1);    // continues the current piece
    void Stop(float fadeOutTime = 1);

    void OnFrame() override;
    static void Describe(Type<BGMPlayer>& type);

protected:
    void OnAwake() override;
    void OnDestroying() override;

private:
    static constexpr float ALMOST_ZERO = 0.0001f;
    void CheckAudioChannel();
    void StartFade(float seconds, bool stopping);
    void UpdateVolumes();

    Ref<AudioChannel> ch;
    std::array<AudioRecord, 2> bgms;    // the current piece, and the one before it; either may be null
    std::array<float, 2> from{};        // the volumes of `bgms` when the fade began
    float fadeTime = 1, currentFadeTime = 0, volume = 1;
    bool isStopping = false;
};

}  // namespace quillo
