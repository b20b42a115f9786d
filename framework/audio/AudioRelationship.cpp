/*
 * Changes other sounds when a sound starts. Apply asks AudioMaster for the matching relationships,
 * collects their targets and calls the handler if there are some. The ducking handler only adds an
 * entry to a list shared by all its instances; a frame timer then runs FadeStep, which sets the
 * factor `ducked` and leaves the sound's own volume alone. The other handler changes the volume
 * itself with tweens, at once or when the started sound has finished.
 */
#include "audio/AudioRelationship.h"

#include <algorithm>

#include "audio/AudioMaster.h"

namespace quillo {

bool AudioRelationship::ListensTo(const AudioChannel& channel) const {
    return CrossChannel || SourceChannels.empty() || std::ranges::find(SourceChannels, channel.ID) != SourceChannels.end();
}

std::vector<AudioRecord> AudioRelationship::FindTargets(const AudioChannel& started) const {
    std::vector<AudioRecord> found;
    auto look = [&](auto&& recordOf) {
        for (const std::string& key : RelatedKeys)
            if (AudioRecord record = recordOf(key)) found.push_back(record);
    };
    auto lookThrough = [&](const AudioChannel* channel) {
        if (channel) look([&](const std::string& key) { return channel->GetAudio(key); });
    };
    if (CrossChannel) look(&AudioMaster::GetAudioData);
    else if (TargetChannels.empty()) lookThrough(&started);
    else for (const std::string& id : TargetChannels) lookThrough(AudioMaster::Get(id));
    return found;
}

void AudioRelationship::Apply(AudioChannel& channel, const AudioRecord& started) {
    for (const auto& relationship : AudioMaster::GetRelationships(channel, started->Key())) {
        if (!relationship->Handler) continue;
        std::vector<AudioRecord> targets = relationship->FindTargets(channel);
        if (!targets.empty()) relationship->Handler->Handle(*relationship, started, targets);
    }
}

// --- Ducking ---

void AudioRelationHanderDucking::Handle(const AudioRelationship&, const AudioRecord& src,
                                        const std::vector<AudioRecord>& targets) {
    // Only the first entry starts the timer, since one FadeStep serves all entries.
    if (duckings.empty()) timer = TimerSystem::FrameLoop(&FadeStep);
    duckings.push_back({WaitForAudioComplete(src), targets, duckingVolume, fadeDuration});
}

void AudioRelationHanderDucking::FadeStep() {
    auto each = [](auto&& act) {
        for (const Ducking& ducking : duckings)
            for (const AudioRecord& target : ducking.targets)
                if (target->IsLoaded()) act(ducking, *target->Source());
    };
    for (Ducking& ducking : duckings) {
        float step = ducking.fadeDuration > 0 ? clocks.frame / ducking.fadeDuration : 1;
        // If the sound ends in the middle of the fade, the depth turns back from where it is, so
        // nothing jumps.
        ducking.depth = Clamp01(ducking.depth + (ducking.speaking.Over() ? -step : step));
    }
    // Starts again from 1 in each frame, because the next pass can only lower the factor.
    each([](const Ducking&, AudioSource& source) { source.ducked = 1; });
    each([](const Ducking& ducking, AudioSource& source) {
        if (source.volume <= ducking.duckingVolume) return;
        // For example, a sound at volume 0.8 with a ducking volume of 0.4 and a depth of 0.5 gets
        // the factor 0.75.
        source.ducked = std::min(source.ducked, Lerp(1, ducking.duckingVolume / source.volume, ducking.depth));
    });
    // At depth 0 the entry no longer lowers the factor set above, so removing it leaves no sound
    // lowered by it.
    std::erase_if(duckings, [](Ducking& ducking) { return ducking.depth == 0 && ducking.speaking.Over(); });
    if (duckings.empty()) TimerSystem::RemoveTimer(timer);
}

// --- Changing the volume ---

void AudioRelationHandlerChangeVolume::Handle(const AudioRelationship&, const AudioRecord& src,
                                              const std::vector<AudioRecord>& found) {
    targets = found;
    if (mode == ChangeMode::ChangeWhileFinished) src->OnComplete(this, [this] { Change(); });
    else Change();
}

void AudioRelationHandlerChangeVolume::Change() {
    for (Tween& tween : currentTweens) tween.Stop(true);
    currentTweens.clear();
    for (const AudioRecord& target : targets) {
        AudioData* sound = target.get();
        Tween fade = TweenTo(
            sound, [sound] { return sound->Volume(); }, [sound](float volume) { sound->SetVolume(volume); }, targetVolume,
            fadeDuration);
        currentTweens.push_back(fade.With(Ease::QuadOut));    // changes fastest at the beginning
    }
}

}  // namespace quillo
