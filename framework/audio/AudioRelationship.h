#pragma once

#include <string>
#include <vector>

#include "audio/AudioData.h"
#include "core/TimerSystem.h"

namespace quillo {

struct AudioRelationship;

// Reacts to the start of a sound by changing other sounds.
class IAudioRelationHandler {
public:
    virtual ~IAudioRelationHandler() = default;
    virtual void Handle(const AudioRelationship& relationship, const AudioRecord& src,
                        const std::vector<AudioRecord>& targets) = 0;
};

// When a sound with the key `Key` starts, calls the handler with the current sounds whose keys are in `RelatedKeys`. Pass
// relationships to AudioMaster::AddRelationship.
struct AudioRelationship {
    std::string Key;
    std::vector<std::string> RelatedKeys;
    std::vector<std::string> SourceChannels;    // IDs of the channels in which Key is observed; empty: all
    std::vector<std::string> TargetChannels;    // IDs of the channels with related sounds; empty: the started sound's channel
    bool CrossChannel = false;                  // true: uses all channels and ignores the two lists above
    std::shared_ptr<IAudioRelationHandler> Handler;

    bool ListensTo(const AudioChannel& channel) const;
    // Calls the handlers of all relationships that apply to a sound which has just started.
    static void Apply(AudioChannel& channel, const AudioRecord& started);
    std::vector<AudioRecord> FindTargets(const AudioChannel& started) const;
};

// Lowers the volume of some sounds while another sound plays: for example, music is softer while a character speaks. Sounds
// that are softer already don't change. SetVolume and fades still work on lowered sounds.
class AudioRelationHanderDucking : public IAudioRelationHandler {
public:
    float duckingVolume = 0.4f;   // volume of the lowered sounds
    float fadeDuration = 0.5f;    // seconds; 0: at once
    void Handle(const AudioRelationship& relationship, const AudioRecord& src,
                const std::vector<AudioRecord>& targets) override;

private:
    // A playing sound and the sounds lowered for it. If two playing sounds lower the same one, the lower volume applies.
    struct Ducking {
        WaitForAudioComplete speaking;
        std::vector<AudioRecord> targets;
        float duckingVolume, fadeDuration;
        float depth = 0;          // 0: not lowered, 1: fully lowered
    };
    static void FadeStep();
    inline static std::vector<Ducking> duckings;
    inline static TimerSystem::Timer timer;    // runs while `duckings` has entries
};

// Fades sounds to a volume when another sound starts or has finished.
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
    std::vector<AudioRecord> targets;                   // the sounds to fade; each call of Handle replaces them
    inline static std::vector<Tween> currentTweens;     // the latest fades, shared by all handlers; new fades stop them
};

}  // namespace quillo
