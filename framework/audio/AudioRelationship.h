#pragma once

#include <string>
#include <vector>

#include "audio/AudioData.h"
#include "core/TimerSystem.h"

namespace quillo {

struct AudioRelationship;

// What the start of a sound does to others.
class IAudioRelationHandler {
public:
    virtual ~IAudioRelationHandler() = default;
    virtual void Handle(const AudioRelationship& relationship, const AudioRecord& src,
                        const std::vector<AudioRecord>& targets) = 0;
};

// Whenever a sound of this key starts, the handler gets the sounds of the related keys that are there. Registered with
// the AudioMaster; every channel applies it to what it plays.
struct AudioRelationship {
    std::string Key;
    std::vector<std::string> RelatedKeys;
    std::vector<std::string> SourceChannels;    // that listen for the key; none: all
    std::vector<std::string> TargetChannels;    // in which the related ones are looked for; none: where the sound started
    bool CrossChannel = false;                  // all channels listen, and are looked through
    std::shared_ptr<IAudioRelationHandler> Handler;

    bool ListensTo(const AudioChannel& channel) const;
    static void Apply(AudioChannel& channel, const AudioRecord& started);
    std::vector<AudioRecord> FindTargets(const AudioChannel& started) const;
};

// Lowers sounds while another one speaks, however that ends, and lets them rise again. What is softer already stays as it
// is. It turns down what is heard, not the sounds' own volumes: these may fade or be set meanwhile.
class AudioRelationHanderDucking : public IAudioRelationHandler {
public:
    float duckingVolume = 0.4f;
    float fadeDuration = 0.5f;    // seconds; 0: at once
    void Handle(const AudioRelationship& relationship, const AudioRecord& src,
                const std::vector<AudioRecord>& targets) override;

private:
    // One that speaks, and those that are lowered for it. Where several speak, the lowest volume holds.
    struct Ducking {
        WaitForAudioComplete speaking;
        std::vector<AudioRecord> targets;
        float duckingVolume, fadeDuration;
        float depth = 0;          // 0: not lowered, 1: all the way
    };
    static void FadeStep();
    inline static std::vector<Ducking> duckings;
    inline static TimerSystem::Timer timer;    // while there are any
};

// Brings sounds to a volume, when the other one starts or when it has finished.
class AudioRelationHandlerChangeVolume : public IAudioRelationHandler, public Thing {
public:
    enum class ChangeMode { ChangeWhilePlay, ChangeWhileFinished };
    ChangeMode mode = ChangeMode::ChangeWhilePlay;
    float targetVolume = 0;
    float fadeDuration = 0;       // seconds
    void Handle(const AudioRelationship& relationship, const AudioRecord& src,
                const std::vector<AudioRecord>& targets) override;

private:
    void Change();
    std::vector<AudioRecord> targets;                   // of the latest start
    inline static std::vector<Tween> currentTweens;     // of the latest change, whoever made it
};

}  // namespace quillo
